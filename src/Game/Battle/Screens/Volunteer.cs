namespace Brindlefog;

/// <summary>Beside a lost fight stands a minion that could help the next time, says how, and shows the way.</summary>
public sealed class Volunteer : View<Volunteer.VM>
{
    const float Breadth = 300;

    readonly SpeechBubble words = new() { MaxSize = new(Breadth, float.PositiveInfinity), TailAt = .5f };
    readonly Node place = new() { Size = new(Breadth, 250) };

    public Volunteer()
    {
        PinnedTo = Anchors.BottomRight;
        Position = new(-12, 62);
        Children =
        [
            new Column(12)
            {
                Width = Breadth,
                Children = [words, place, new PillowButton(PillowColor.Green, LC.RAID_REWARDS_NOTIFICATION_GOTO, () => ViewModel.ShowMe()) { Sound = ButtonSFX.SoundType.Open }],
            },
        ];
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        words.Text = Localizer.L(viewModel.Words);
        var figure = new FigureNode(Figures.Find(viewModel.Minion.Name, viewModel.Minion.EvolutionLevel)) { PinnedTo = Anchors.Fill };
        figure.Figure.Mirrored = true;
        place.Children = [figure];
    }

    /// <param name="minion">Who speaks.</param>
    /// <param name="words">A key of the texts.</param>
    /// <param name="showMe">Goes to where it can be done.</param>
    public sealed class VM(IAvatar minion, string words, Action showMe) : ViewModel
    {
        public IAvatar Minion => minion;

        public string Words => words;

        public void ShowMe() => showMe();
    }
}

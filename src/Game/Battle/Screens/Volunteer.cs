namespace Brindlefog;

/// <summary>Beside a lost fight stands a minion that could help the next time, says how, and shows the way.</summary>
sealed class Volunteer : Node
{
    const float Breadth = 300;

    readonly SpeechBubble words = new() { MaxSize = new(Breadth, float.PositiveInfinity), TailAt = .5f };
    readonly Node place = new() { Size = new(Breadth, 250) };

    /// <param name="clicked">Goes where it points.</param>
    public Volunteer(Action clicked)
    {
        PinnedTo = Anchors.BottomRight;
        Position = new(-12, 62);
        Children =
        [
            // When the result has been seen.
            new AlphaViewTransition { EnterDelay = .45, EnterDuration = .2, ExitDuration = .15 },
            new Column(12)
            {
                Width = Breadth,
                Children = [words, place, new PillowButton(PillowColor.Green, LC.RAID_REWARDS_NOTIFICATION_GOTO, clicked) { Sound = ButtonSFX.SoundType.Open }],
            },
        ];
    }

    public void Speak(Advice advice)
    {
        words.Text = Localizer.L(advice.Words);
        var figure = new FigureNode(Figures.Find(advice.Minion.Name, advice.Minion.EvolutionLevel)) { PinnedTo = Anchors.Fill };
        figure.Figure.Mirrored = true;
        place.Children = [figure];
    }
}

/// <summary>How the next fight could go better.</summary>
/// <param name="Minion">Who says it.</param>
/// <param name="Words">A key of the texts.</param>
/// <param name="ShowMe">Goes to where it can be done.</param>
public sealed record Advice(IAvatar Minion, string Words, Action ShowMe);

namespace Brindlefog;

/// <summary>
/// A note on the board. What holds it says how hard the mission is: a pin, a fork or a cleaver. Whoever is away is chained to it.
/// </summary>
public sealed partial class TavernMissionItemUI : View<TavernMissionItemUI.VM>
{
    public static readonly Vector2 Paper = new(640, 320);

    const float CardScale = .585f;
    const float Cards = 128;
    const int MostCardsApart = 3;
    const float Closer = 86;

    readonly Image paper = new Image { LetsPointerThrough = true }.At(0, -60);
    readonly DynamicFont title;
    readonly Node face = new() { Size = Paper };
    ProgressBar? time;

    public TavernMissionItemUI()
    {
        Size = Paper;
        Children =
        [
            paper,
            (title = Ink(38).At(34, 25)),
            face.At(0, 0),
        ];
        (title.Size, title.Shrinks) = (new(390, 52), true);
        Follow(vm => Show(vm.Face));
        Follow(vm => time?.Fraction = vm.Face == Face.Active ? vm.SliderValue : 1);
        Follow(vm =>
        {
            if (vm.Face == Face.Active)
                time?.Text = vm.TimerText;
        });
    }

    public override void Setup(VM viewModel)
    {
        paper.Picture = Pictures.Get("tavern/note-" + NameOf(viewModel.Mission.Difficulty));
        title.SetLocalizationKey(viewModel.Mission.Title);
        base.Setup(viewModel);
    }

    /// <summary>In the names of drawings.</summary>
    public static string NameOf(MissionDifficulty difficulty) => difficulty switch
    {
        MissionDifficulty.Easy => "easy",
        MissionDifficulty.Medium => "middling",
        _ => "hard",
    };

    protected override bool TakesAllRoom => false;

    static DynamicFont Ink(float size, string key = "") => new(FontStyle.Title3, key)
    {
        FontSize = size, Color = Palette.Ink, HasOutline = false, Horizontal = HorizontalAlignment.Left,
    };

    void Show(Face state)
    {
        time = null;
        var mission = ViewModel.Mission;
        face.Children =
        [
            .. mission.Rewards.Select((reward, line) => new MissionRewardUI(reward).At(446, 76 + 54 * line)),
            .. state == Face.Available ? Offer(mission) : Party(mission, state),
        ];
    }

    IEnumerable<Node> Offer(TavernMission mission) =>
    [
        Ink(28, LC.TAVERN_MISSION_MINIONS_REQUIRED).At(34, 78),
        .. mission.Slots.Select((slot, place) => new MissionRequirementUI(slot.Requirement, 100).At(30 + 102 * place, 122)),
        new Icon("clock", 52).At(36, 240),
        Clock(ViewModel.DurationText),
        new PillowButton(PillowColor.Blue, LC.TAVERN_MISSION_BUTTON_DETAILS, () => ViewModel.ShowDetails()) { Size = new(192, 92), Sound = ButtonSFX.SoundType.Open }.At(418, 206),
    ];

    static DynamicFont Clock(string duration)
    {
        var text = Ink(34).At(100, 244);
        text.Text = duration;
        return text;
    }

    IEnumerable<Node> Party(TavernMission mission, Face state)
    {
        IAvatar[] party = [.. mission.Party];
        var isDone = state == Face.Finished;
        var apart = party.Length > MostCardsApart ? Closer : Cards;
        foreach (var (place, minion) in party.Index())
            yield return new MissionAvatarCardUI(minion) { ShownAt = CardScale }.At(32 + apart * place, 80);
        if (party.Length > 0)
            yield return new Image($"tavern/chain-{Math.Min(party.Length, 4)}{(isDone ? "-open" : "")}") { LetsPointerThrough = true }.At(party.Length == 1 ? 12 : 28, 78);
        yield return time = new ProgressBar(isDone ? 1 : ViewModel.SliderValue, isDone ? Localizer.L(LC.TAVERN_MISSION_FINISHED) : ViewModel.TimerText) { Size = new(376, 46) }.At(32, 259);
        yield return isDone
            ? new PillowButton(PillowColor.Gold, LC.TAVERN_MISSION_BUTTON_COLLECT, () => ViewModel.Claim()) { Size = new(204, 100) }.At(414, 200)
            : new PillowButton(PillowColor.Green, LC.TAVERN_MISSION_FINISH_NOW, () => ViewModel.Finish()) { Size = new(200, 120), Price = ViewModel.FinishText, TextSize = 30, Sound = ButtonSFX.SoundType.Purchase }.At(418, 184);
    }
}

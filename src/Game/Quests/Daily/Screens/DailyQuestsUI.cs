/*
 * Builds the whole screen once in the constructor, then fills it from the view model through four
 * Observe callbacks, for the timer, the quests, the days and the theme. Notes and lanterns are
 * matched to the view model's lists by index, and those without an entry are hidden. Clicks only
 * send claims to ViewModel; a changed reward state reaches the nodes through ShowQuests and
 * ShowDays. Arrange chooses between the wide layout with sidePanel and the narrow one with
 * smallTheme, and depends on what ShowTheme has set.
 */
namespace Brindlefog;

/// <summary>The quest board: six notes for the quests, and seven lanterns for the days in a row.</summary>
public sealed partial class DailyQuestsUI : View<DailyQuestsUI.VM>
{
    /// <summary>The background. The game renders it in advance.</summary>
    public const string Background = "quests/green";

    /// <summary>A narrower window shows only the board.</summary>
    const float MinWidthWithQuillian = 1860;

    /// <summary>
    /// Relative to the upper left corner of the design area. Position.Y grows upwards, so Arrange
    /// negates BoardTop to move the board down.
    /// </summary>
    const float BoardLeft = 56, BoardTop = 112, BoardWidth = 1412;

    /// <summary>
    /// The length of this table sets the number of notes, and the order ties each style to the
    /// quest with the same index. PinPosition is measured from the note's upper left corner with y
    /// downwards, so -4 puts the pin slightly above the paper.
    /// </summary>
    static readonly (string Pin, Vector2 PinPosition, float Rotation)[] noteStyles =
    [
        ("fork", new(213, -4), -1), ("quill", new(216, -4), .3f), ("carrot", new(213, -4), 1.1f),
        ("bone", new(332, 6), .4f), ("needle", new(332, 6), .6f), ("icicle", new(330, 6), -.8f),
    ];

    /// <summary>
    /// Laid out in rows of three: note 4 is in column 1 of row 1, so its corner is at 88 + 408 =
    /// 496, 92 + 270 = 362. The steps are smaller than a note (420 x 280), so neighbours overlap by
    /// 12 and 10.
    /// </summary>
    readonly QuestNote[] notes;
    readonly DayLantern[] lanterns;
    /// <summary>
    /// One label per lantern, with the same index. They are children of the board and not of the
    /// lanterns, so a lantern's LayoutScale doesn't resize them. Each is 170 wide and starts 85
    /// left of its lantern's hook, which centres it.
    /// </summary>
    readonly DynamicFont[] days;
    readonly DynamicFont themeText, smallThemeText;
    readonly TimePlate timer;
    readonly Image pennant = new() { Size = new(230, 361), Pivot = new(.5f, 1), IgnoresPointer = true };
    readonly Image smallPennant = new() { Size = new(46, 72), IgnoresPointer = true };
    readonly Image rope = new("quests/rope") { IgnoresPointer = true };
    readonly Node board, sidePanel, smallTheme;
    double swingTime;

    public DailyQuestsUI()
    {
        // The index captured here is the one ShowQuests uses for the list, so a click claims the
        // quest shown on that note. ViewModel is only read when the click happens.
        notes =
        [
            .. noteStyles.Select((style, index) =>
                new QuestNote(style.Pin, style.PinPosition, () => ViewModel.ClaimQuestReward(index)) { Rotation = style.Rotation }),
        ];
        // The claim carries no tier; a lantern only offers its button while its own reward is
        // available.
        lanterns = [.. Enumerable.Range(0, DailyQuests.Tiers).Select(_ => new DayLantern(() => ViewModel.ClaimCompletionReward()))];
        days = [.. Enumerable.Range(0, DailyQuests.Tiers).Select(_ => new DynamicFont(FontStyle.Button)
        {
            FontSize = 32, Shrinks = true, Size = new(170, 44), Horizontal = HorizontalAlignment.Center,
        })];
        Children =
        [
            new Backdrop(Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff7d5f9e) },
            (sidePanel = new Node
            {
                PinnedTo = Anchors.TopLeft,
                Size = FixedLayout.DesignSize,
                IgnoresPointer = true,
                Children =
                [
                    rope.At(1414, 140),
                    pennant.At(1655, 166),
                    (themeText = new DynamicFont(FontStyle.Title3)
                    {
                        FontSize = 36, Color = Palette.Gold, Shrinks = true, Size = new(430, 50), Horizontal = HorizontalAlignment.Center,
                    }.At(1440, 520)),
                    new FigureNode(Figures.Find("Quillian")) { Size = new(250, 250), Pivot = new(.5f, 1), Scale = new(-1, 1), IgnoresPointer = true }.At(1575, 806),
                    new SpeechBubble(LC.DAILYQUEST_DESCRIPTION)
                    {
                        MaxSize = new(424, float.PositiveInfinity), PinnedTo = Anchors.BottomLeft, Position = new(1466, 258),
                    },
                ],
            }),
            (board = new Node
            {
                PinnedTo = Anchors.TopLeft,
                Size = new(BoardWidth, 970),
                Children =
                [
                    new Image("quests/board") { IgnoresPointer = true }.At(-20, -20),
                    (timer = new TimePlate().At(382, 8)),
                    (smallTheme = new Plate(padding: 4)
                    {
                        Size = new(356, 76),
                        Children =
                        [
                            new Row(14)
                            {
                                Children =
                                [
                                    smallPennant,
                                    (smallThemeText = new DynamicFont(FontStyle.Title3)
                                    {
                                        FontSize = 34, Color = Palette.Gold, Shrinks = true, Wrap = true, Size = new(274, 76),
                                        Vertical = VerticalAlignment.Middle,
                                    }),
                                ],
                            },
                        ],
                    }.At(738, 8)),
                    .. notes.Select((note, index) => PositionNote(note, 88 + 408 * (index % 3), 92 + 270 * (index / 3))),
                    .. days.Select((day, tier) => day.At(160 + 180 * tier - 85, 642)),
                    .. lanterns.Select((lantern, tier) => lantern.At(160 + 180 * tier, 690)),
                ],
            }),
            new TopBar(LC.DAILYQUEST_TITLE, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, HasLantern = false, PinnedTo = Anchors.TopEdge },
        ];
        // These callbacks write to nodes that the initializer of Children assigns, such as timer
        // and themeText, so they are registered after it.
        Observe(vm => timer.Text = vm.TimerText);
        Observe(vm => ShowQuests(vm.QuestRewardParameters));
        Observe(vm => ShowDays(vm.CompletionRewardParameters));
        Observe(vm => ShowTheme(vm.Theme));
    }

    protected override void OnShown()
    {
        foreach (var note in notes)
            note.Flutter();
    }

    /// <summary>
    /// In a wide window the design area is centred, in a narrow one the board alone. With a width
    /// of 1600, left is (1600 - 1412) / 2 - 56 = 38, and the board starts at 38 + 56 = 94, with 94
    /// free on both sides.
    /// </summary>
    protected override void Arrange(Vector2 space)
    {
        // Set first, because the next two lines choose by it.
        sidePanel.Active = space.X >= MinWidthWithQuillian;
        // The small plate replaces the pennant of the hidden side panel, but only if there is a
        // theme to show. ShowTheme sets pennant.Active, which is the pennant's own flag and is
        // kept while its parent is inactive.
        smallTheme.Active = !sidePanel.Active && pennant.Active;
        var left = sidePanel.Active ? (space.X - FixedLayout.DesignSize.X) / 2 : (space.X - BoardWidth) / 2 - BoardLeft;
        sidePanel.Position = new(left, 0);
        board.Position = new(left + BoardLeft, -BoardTop);
        base.Arrange(space);
    }

    protected override void OnUpdate()
    {
        swingTime += Stage!.Loop.DeltaTime;
        // Swings between -3 and 3 around the top centre, which is the pennant's pivot. A full
        // swing takes 2π / 1.4, about 4.5 in the unit of DeltaTime.
        pennant.Rotation = 3 * (float)Math.Sin(swingTime * 1.4);
    }

    /// <summary>Positions a note by its upper left corner. Its pivot is the pin, around which it swings.</summary>
    static QuestNote PositionNote(QuestNote note, float left, float top) => note.At(left + note.Pivot.X * note.Width, top + (1 - note.Pivot.Y) * note.Height);

    void ShowQuests(IReadOnlyList<DailyQuestRewardParameters> quests)
    {
        foreach (var (index, note) in notes.Index())
        {
            // The list may be shorter than the board: with four quests, notes 4 and 5 are hidden
            // and quests[index] isn't read for them. Quests beyond the last note aren't shown.
            note.Active = index < quests.Count;
            if (note.Active)
                note.Show(quests[index], ViewModel.Avatars);
        }
    }

    void ShowDays(IReadOnlyList<DailyQuestRewardParameters> rewards)
    {
        // Counted from the quests and not from the rewards of the days; the lanterns need it for
        // their marks.
        var takenCount = ViewModel.QuestRewardParameters.Count(quest => quest.RewardState == DailyQuestRewardState.Taken);
        foreach (var (tier, lantern) in lanterns.Index())
        {
            lantern.Active = tier < rewards.Count;
            if (!lantern.Active)
                continue;
            lantern.Show(rewards[tier], takenCount, ViewModel.Avatars);
            // Tiers count from 0, days from 1.
            days[tier].SetLocalizationKey(LC.DAILYQUEST_DAY, tier + 1);
            days[tier].Color = rewards[tier].IsToday ? Palette.Gold : Palette.Text;
        }
    }

    void ShowTheme(DailyQuestTag theme)
    {
        var (name, text) = theme switch
        {
            DailyQuestTag.Battle => ("battle", LC.DAILYQUEST_THEMEDAY_BATTLE_DESCRIPTION),
            DailyQuestTag.Collect => ("collect", LC.DAILYQUEST_THEMEDAY_COLLECT_DESCRIPTION),
            DailyQuestTag.Grind => ("grind", LC.DAILYQUEST_THEMEDAY_GRIND_DESCRIPTION),
            DailyQuestTag.Minion => ("minion", LC.DAILYQUEST_THEMEDAY_MINION_DESCRIPTION),
            DailyQuestTag.Usage => ("usage", LC.DAILYQUEST_THEMEDAY_USAGE_DESCRIPTION),
            _ => ("none", ""),
        };
        // Rope, pennant and heading belong together and are only shown for a theme with a text.
        rope.Active = pennant.Active = themeText.Active = text.Length > 0;
        pennant.Picture = smallPennant.Picture = Pictures.Get("quests/pennant-" + name);
        themeText.SetLocalizationKey(text);
        smallThemeText.SetLocalizationKey(text);
        // Arrange derives smallTheme.Active from pennant.Active, so the layout has to be renewed
        // after a change of theme.
        InvalidateMeasure();
    }
}

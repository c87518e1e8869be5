/*
 * Shows the guild's quest as a board of tasks beside a prize, or a ladder scene with a countdown
 * in place of the tasks while the player is too new to take part. The constructor builds both
 * versions, and UpdateOverlay switches between them. ShowQuest fills the tasks and rewards and
 * moves the glass and the thief when the reward becomes collectable or stops being so. Arrange
 * depends on UpdateOverlay too, since the height of the board follows from which version is
 * active.
 */
namespace Brindlefog;

/// <summary>The office: a board with the tasks, and the main reward under a glass.</summary>
public sealed partial class MyGuildQuestUI : View<MyGuildQuestUI.VM>
{
    /// <summary>
    /// LadderWidth is the width before scaling. LowBoardHeight applies when the ladder stands
    /// beside the explanation.
    /// </summary>
    const float SideWidth = 460, LadderWidth = 480, LowBoardHeight = 634;

    /// <summary>
    /// Measured inside the prize node, from its top left corner. GlassLift and ThiefRetreat are the
    /// distances moved, up and to the right, when the reward can be taken.
    /// </summary>
    const float PrizeWidth = 420, PrizeTop = 110, GlassLift = 200, ThiefLeft = 394, ThiefTop = 336, ThiefRetreat = 86;

    /// <summary>On a narrower board the ladder is below the explanation for new members, not beside it.</summary>
    const float MinWidthWithLadder = 800;

    /// <summary>Left and right together, and top and bottom together.</summary>
    static readonly Vector2 boardPadding = new(88, 90);

    /// <summary>
    /// Used for the description that is written straight on the green board.
    /// </summary>
    static readonly SKColor chalk = new(0xffd5efe4);

    readonly NineSlicePanel board;
    readonly ListView<GuildQuestTaskUI, GuildQuestTaskUI.VM> taskList;
    readonly Node questContainer;
    readonly Node newMemberContainer, ladder;
    readonly NineSlicePanel explanation;
    readonly DynamicFont cooldownText = new(FontStyle.Value) { FontSize = 50, Color = Palette.Ink };
    readonly Image emblem = new() { Size = new(132) };
    readonly DynamicFont nameText = new(FontStyle.Value) { FontSize = 36, Markup = false, Shrinks = true, MaxSize = new(300, 60) };
    readonly DynamicFont levelText = new(FontStyle.Value) { FontSize = 30, Color = Palette.Gold };
    readonly ProgressBar xpSlider = new() { Size = new(300, 52), TextSize = 28 };
    readonly Column guildProfile;
    readonly Node prize;
    readonly Node glass;
    readonly Node thief;
    readonly Image covered = new("guild/prize_covered");
    readonly Row rewards = new(12) { Size = new(260, 190) };
    readonly Plate rewardRow;
    readonly DynamicFont rewardXpDisplay = new(FontStyle.Value) { FontSize = 34 };
    readonly Row xp;
    readonly Icon xpCheckmark = new("check");
    readonly TextButton collectButton;
    /// <summary>
    /// Kept in a field because UpdateOverlay gives it the look of one of the player's minions.
    /// </summary>
    readonly FigureNode helper = new(Figures.Find("Nibknuckle")) { Size = new(250) };
    bool? couldCollect;

    public MyGuildQuestUI()
    {
        this.Fill();
        // Created here because a field initializer cannot use ViewModel. The lambda reads it when
        // an entry is made, so that must not happen before Setup.
        taskList = new(() => new(ViewModel.Avatars));
        var list = new ScrollArea
        {
            Content = new Column(14)
            {
                Padding = new(0, 6, 0, 24),
                Children =
                [
                    new DynamicFont(FontStyle.Description, LC.GUILD_QUEST_DESCRIPTION) { Color = chalk, Horizontal = HorizontalAlignment.Center },
                    new WrappingRow(14) { LineGap = 18, Padding = new(0, 22, 0, 0), Children = [taskList] },
                ],
            },
        };
        list.Add(new ScrollBars());
        explanation = new NineSlicePanel("guild/note", new(40), new(40, 56, 40, 40))
        {
            Children =
            [
                new Column(30)
                {
                    Children =
                    [
                        new DynamicFont(FontStyle.Description, LC.GUILD_QUEST__NEW_MEMBER_LOCKED)
                        {
                            Color = Palette.Ink, Width = 316, Horizontal = HorizontalAlignment.Center,
                        },
                        new Row(14) { Children = [new Icon("clock", 72), cooldownText] },
                    ],
                },
                new Image("guild/pin_gold") { PinnedTo = Anchors.Top, Pivot = new(.5f) },
            ],
        };
        board = new NineSlicePanel("guild/board_green", new(70), new(44, 46, 44, 44))
        {
            Children =
            [
                (questContainer = new Stack { Align = Alignment.Stretch, Children = [list] }),
                (newMemberContainer = new Node { Children = [ladder = CreateLadder(helper), explanation] }),
            ],
        };
        Children =
        [
            board,
            (guildProfile = new Column(0)
            {
                Size = new(SideWidth, 150),
                Children =
                [
                    new Row(16)
                    {
                        Justify = Alignment.Start,
                        Children = [emblem, new Column(4) { Align = Alignment.Start, Children = [nameText, levelText, xpSlider] }],
                    },
                ],
            }),
            (prize = new Node
            {
                Size = new(PrizeWidth, 640),
                Children =
                [
                    (thief = new FigureNode(Figures.Find("Filchfur")) { Size = new(230), Scale = new(-1, 1), Pivot = new(.5f) }.At(ThiefLeft, ThiefTop)),
                    new Image("guild/prize").At(0, PrizeTop),
                    rewards.At(80, 190),
                    (glass = new Image("guild/prize_glass").At(0, PrizeTop)),
                    covered.At(0, PrizeTop),
                    new Ribbon(LC.GUILD_QUEST_MAIN_REWARD, 42) { PinnedTo = Anchors.Top, Tail = 40, MinSize = new(300, 0) },
                    (rewardRow = new Plate(10)
                    {
                        Size = new(PrizeWidth, 92),
                        Children = [(xp = new Row(10) { Children = [new Icon("guildxp", 60), rewardXpDisplay, xpCheckmark] })],
                    }.At(0, 546)),
                    (collectButton = new TextButton(ButtonColor.Gold, LC.POPUP_BUTTON_TAKE, () => ViewModel.CompleteQuest())
                    {
                        Size = new(PrizeWidth, 116), TextSize = 50,
                    }.At(0, 534)),
                ],
            }),
        ];
        Observe(vm => ShowGuild(vm.Guild));
        // The view model replaces TaskVMs at each change of the quest, so this also refreshes the
        // rewards, the XP and the button, which ShowQuest reads from ViewModel. The flag for new
        // members is set before the tasks there, so ShowQuest finds it up to date.
        Observe(vm => ShowQuest(vm.TaskVMs));
        Observe(vm => UpdateOverlay(vm.ShowNewMemberOverlay));
        Observe(vm => cooldownText.Text = vm.CooldownTimerText);
    }

    protected override void Arrange(Vector2 space)
    {
        // A space of 1524 by 1080 gives a board of 1020 by 930, and 932 by 840 inside its padding.
        // That is wide. A space of 1300 leaves 708 inside, which is not; the limit lies at a space
        // of 1392.
        board.Size = new(space.X - SideWidth - 44, space.Y - 150);
        board.At(0, 132);
        // boardPadding must match the insets given to the board in the constructor, 44 + 44 across
        // and 46 + 44 down, or the ladder and the note are misplaced.
        var inside = board.Size - boardPadding;
        var isWide = inside.X >= MinWidthWithLadder;
        // A lower board, because the ladder stands on the floor in front of it.
        if (isWide && newMemberContainer.Active)
            (board.Height, inside.Y) = (LowBoardHeight, LowBoardHeight - boardPadding.Y);
        // Set after the board may have been lowered, so that it gets the reduced height of 634 -
        // 90 = 544.
        newMemberContainer.Size = inside;
        ladder.LayoutScale = isWide ? 1 : .5f;
        // At half scale the ladder is 240 wide. With 708 inside it is centred at (708 - 240) / 2 =
        // 234.
        ladder.At(isWide ? 0 : (inside.X - LadderWidth / 2) / 2, isWide ? 0 : inside.Y - 410);
        // The note is 396 wide: 316 of text and 40 of padding on either side. On a wide board, 420
        // therefore leaves 24 free at the right.
        explanation.At(isWide ? inside.X - 420 : (inside.X - 396) / 2, isWide ? 90 : 20);
        guildProfile.At(space.X - SideWidth, 140);
        prize.At(space.X - SideWidth + (SideWidth - PrizeWidth) / 2, 420);
        base.Arrange(space);
    }

    /// <summary>Shown to new members: one minion hangs up the notes, another one holds the ladder.</summary>
    static Node CreateLadder(Node helper)
    {
        EdgeInsets slices = new(40);
        // The parts have fixed places in a box of 480 by 840, with the helper's feet at 590 + 250
        // = 840. Arrange can therefore shrink the scene as a whole through LayoutScale.
        return new Node
        {
            Size = new(LadderWidth, 840),
            Children =
            [
                CreateNote(30, 30, 2), CreateNote(40, 300, -2), CreateNote(270, 304, 2),
                new Image("guild/ladder") { Size = new(220, 568) }.At(252, 262),
                new FigureNode(Figures.Find("Owlbert")) { Size = new(250) }.At(236, 36),
                helper.At(64, 590),
            ],
        };

        Node CreateNote(float left, float top, float tilt) => new Image("guild/note")
        {
            Slices = slices, Size = new(196, 212), Rotation = tilt,
            Children = [new Image("guild/scribble") { PinnedTo = Anchors.Center }, new Image("guild/pin") { PinnedTo = Anchors.Top, Pivot = new(.5f) }],
        }.At(left, top);
    }

    void ShowGuild(Guild? guild)
    {
        if (guild is null)
            return;
        // Read once, because the property makes a new GuildLevelText at each access.
        var level = ViewModel.Level;
        (emblem.Picture, nameText.Text, levelText.Text) = (ViewModel.Emblem, ViewModel.GuildName, level.Level);
        (xpSlider.Fraction, xpSlider.Text) = (level.Progress, level.XP);
    }

    void UpdateOverlay(bool isNewMember)
    {
        (questContainer.Active, newMemberContainer.Active) = (!isNewMember, isNewMember);
        (covered.Active, glass.Active, rewards.Active, thief.Active) = (isNewMember, !isNewMember, !isNewMember, !isNewMember);
        // Without a raid avatar the helper keeps the figure it has.
        if (isNewMember && ViewModel.Avatars.RaidAvatars.FirstOrDefault() is { } minion)
            helper.Figure.ChangeLook(Figures.Find(minion.Name, minion.EvolutionLevel));
    }

    /// <summary>
    /// Runs for an empty list as well, so a missing quest clears the tasks and rewards.
    /// </summary>
    void ShowQuest(IReadOnlyList<GuildQuestTaskUI.VM> tasks)
    {
        taskList.Setup(tasks);
        var (isCompleted, canCollect) = (ViewModel.IsCompleted, ViewModel.ShowCollectQuestRewardButton);
        // The displays are built anew each time; without this step the rewards of the previous run
        // would remain beside the new ones.
        rewards.DestroyChildren();
        foreach (var reward in ViewModel.Rewards)
        {
            var display = new RewardDisplay { AmountAt = Anchors.Bottom, LayoutScale = 1.7f };
            // The modifier goes along with the unscaled reward, whereas ViewModel.XP already
            // includes it: 250 with a factor of 1.2 reads +300.
            display.Setup(reward, ViewModel.Avatars, ViewModel.GuildQuestRewardModifier);
            rewards.Add(display);
        }
        rewardXpDisplay.Text = ViewModel.XP;
        xp.Alpha = isCompleted ? .6f : 1;
        xpCheckmark.Active = isCompleted;
        // The button covers the same place as this row, so they must not be active together. New
        // members see neither the guild's XP nor its check mark.
        rewardRow.Active = !canCollect && !ViewModel.ShowNewMemberOverlay;
        collectButton.Active = canCollect;
        // On the first run couldCollect is null and equals neither value, so the glass and the
        // thief are placed at least once. Later runs with the same answer leave them alone.
        if (couldCollect == canCollect)
            return;
        // The first placement, and a change while the view is out of sight, happen at once.
        var seconds = couldCollect is not null && IsActiveInTree ? .5 : 0;
        // At counts Y downwards but MoveTo upwards, hence the minus signs. The closed glass rests
        // at -110, and the lifted one at 200 - 110 = 90.
        glass.MoveTo(new(0, canCollect ? GlassLift - PrizeTop : -PrizeTop), seconds, Ease.OutBack);
        glass.FadeTo(canCollect ? .5f : 1, seconds);
        thief.MoveTo(new(canCollect ? ThiefLeft + ThiefRetreat : ThiefLeft, -ThiefTop), seconds, Ease.OutQuad);
        couldCollect = canCollect;
    }
}

/*
 * Lays out the guild boss screen and keeps it in step with its view model. The constructor builds
 * three alternative roots, unlocked, locked and unknown, and registers observers that copy view
 * model values into the controls; clicks go the other way, as calls on the view model. Show
 * chooses the visible root and side panel from the boss and its state, while ShowProgress alone
 * refreshes the progress bar when the number of won fights changes. Arrange places the roots and
 * the parts of the unlocked one by hand, with a tighter variant for narrow windows.
 */
namespace Brindlefog;

/// <summary>The vault: the guild's boss, the buttons to fight it, and the ranking.</summary>
public sealed partial class MyGuildBossUI : View<MyGuildBossUI.VM>
{
    /// <summary>Distance of the floor under the boss from the upper edge.</summary>
    const float FloorTop = 866;

    /// <summary>
    /// Narrow is the window width below which Arrange switches to NarrowSideWidth. GateWidth is the
    /// gate's width at scale 1, the base for fitting it into the space left of the side column.
    /// </summary>
    const float SideWidth = 600, NarrowSideWidth = 430, GateWidth = 980, SquadButtonSize = 108, Narrow = 1300;

    readonly Node unlocked = new();
    readonly Node locked;
    readonly LoadingSpinner unknown = new() { PinnedTo = Anchors.Center };
    readonly BossGate gate = new();
    readonly Node bench;
    readonly BossMemberListUI members;
    readonly Column side;
    readonly Column wantedPoster, waiting;
    readonly DynamicFont bossName = new(FontStyle.Value) { FontSize = 42, Color = new(0xffb02a35), Shrinks = true };
    readonly ProgressBar progress = new() { Grow = 1, TextSize = 30 };
    readonly DynamicFont reward = new(FontStyle.Value) { FontSize = 36, Color = Palette.Ink };
    readonly Icon defeated = new("check", 64);
    readonly DynamicFont waitText = new(FontStyle.Value) { FontSize = 56, Color = Palette.Ink };
    readonly DynamicFont skipDescription = new(FontStyle.Description) { FontSize = 26, Color = Palette.PanelBottom, Grow = 1 };
    readonly DynamicFont waitDescription = CreateNoteText("");
    readonly RoundButton squad;
    readonly TextButton skipButton, donateButton, fight, improvementsButton;
    readonly Icon ticket = new(Currency.GuildBossTicket, 78);
    readonly DynamicFont ticketText = new(FontStyle.Value) { FontSize = 48 };
    readonly DynamicFont ticketDescription = new(FontStyle.DescriptionLight) { FontSize = 26 };

    public MyGuildBossUI()
    {
        this.Fill();
        // The view model is read inside the lambda, when the list asks for an update, because none
        // is set yet while the constructor runs. The button callbacks below rely on the same
        // delay.
        members = new(showTotal => ViewModel.UpdateMembers(showTotal)) { Grow = 1 };
        wantedPoster = new Column(8)
        {
            Align = Alignment.Stretch,
            Children =
            [
                new DynamicFont(FontStyle.Value, LC.GUILD_BOSS_UI_WANTED) { FontSize = 58, Shrinks = true, Color = Palette.PanelBottom },
                bossName,
                CreateNoteText(LC.GUILD_BOSS_UI_BOSS_DESCRIPTION),
                new DynamicFont(FontStyle.Description, LC.GUILD_BOSS_UI_FIGHT_PROGRESS) { FontSize = 28, Color = Palette.Ink },
                new Row(8) { Children = [progress, defeated, new Icon("guildxp", 64), reward] },
            ],
        };
        waiting = new Column(16)
        {
            Align = Alignment.Stretch,
            Children =
            [
                waitDescription,
                new Row(16) { Children = [new Icon("clock", 80), waitText] },
                new Row(16)
                {
                    Children =
                    [
                        skipDescription,
                        (skipButton = new TextButton(ButtonColor.Green, clicked: () => ViewModel.SkipWaitingTime())
                        {
                            Size = new(250, 100), TextSize = 34, IsPurchase = true,
                        }),
                        (donateButton = new TextButton(ButtonColor.Green, clicked: () => ViewModel.Donate())
                        {
                            Size = new(250, 100), TextSize = 34, IsPurchase = true,
                        }),
                    ],
                },
            ],
        };
        // The poster and the waiting panel share one place in the stack. Show activates one of
        // them and deactivates the other, so they don't cover each other.
        var note = new NineSlicePanel("guild/note", new(40), new(40, 28, 40, 30))
        {
            Children =
            [
                new Stack { Children = [wantedPoster, waiting] },
                new Image("guild/pin") { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(24, -14) },
                new Image("guild/pin") { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-24, -14) },
            ],
        };
        bench = new NineSlicePanel("guild/bench", new(60, 0), new(22, 30, 20, 14))
        {
            Children =
            [
                new Row(16)
                {
                    Children =
                    [
                        new Plate(14)
                        {
                            Grow = 1,
                            Children =
                            [
                                new Column(-2)
                                {
                                    Align = Alignment.Start,
                                    Children = [new Row(12) { Justify = Alignment.Start, Children = [ticket, ticketText] }, ticketDescription],
                                },
                            ],
                        },
                        (squad = new RoundButton(ButtonColor.Blue, "squad", () => ViewModel.SetupMinions(), SquadButtonSize)),
                        (fight = new TextButton(ButtonColor.Gold, LC.GUILD_BOSS_UI_START_FIGHT_BUTTON, () => ViewModel.TryFight()) { Height = 134, TextSize = 54 }),
                    ],
                },
            ],
        };
        // The note takes the height it needs and the member list grows into the rest of the
        // column, so a change between poster and waiting panel also resizes the list.
        unlocked.Children = [gate, bench, side = new Column(24) { Align = Alignment.Stretch, Children = [note, members] }];
        locked = new Node
        {
            Size = new(960, 900),
            Children =
            [
                new SmallDoor().At(60, 120),
                new SpeechBubble(LC.GUILD_BOSS_UI_TO_IMPORVEMENTS_DESCRIPTON)
                {
                    MaxSize = new(500, float.PositiveInfinity), TailPosition = .1f, PinnedTo = Anchors.BottomLeft, Position = new(460, 670),
                },
                (improvementsButton = new TextButton(ButtonColor.Gold, LC.GUILD_BOSS_UI_TO_IMPORVEMENTS_BUTTON, () => ViewModel.GoToImprovements())
                {
                    Icon = "biggerdoor", Size = new(420, 126), TextSize = 52,
                }.At(510, 470)),
            ],
        };
        // The three roots stay in the tree for good; Show only switches their Active flags. A new
        // root needs a place in that method too.
        Children = [unlocked, locked, unknown];
        Observe(vm => Show(vm.State, vm.Boss));
        // Registered by property name because ShowProgress takes no argument: WonFights is only
        // the trigger, and the shown values are read from NormalizedProgress and ProgressText.
        Binding.Register(nameof(VM.WonFights), ShowProgress);
        Observe(vm => waitText.Text = vm.WaitText);
        Observe(vm => (skipButton.Text, donateButton.Text) = (vm.SkipCostText, vm.DonateCostText));
        Observe(vm => (skipButton.Active, donateButton.Active) = (vm.CanSkip, vm.CanDonate));
        // This value is a localization key, unlike WaitText and SkipDescription, which arrive as
        // finished text and are assigned directly.
        Observe(vm => waitDescription.SetLocalizationKey(vm.WaitDescription));
        Observe(vm => skipDescription.Text = vm.SkipDescription);
        Observe(vm => donateButton.IsTooExpensive = vm.IsTooExpensive);
        // With 3 tickets this reads "× 3". With none left, the count gives way to the text about
        // the next ticket.
        Observe(vm => ticketText.Text = vm.Tickets > 0 ? $"× {vm.Tickets}" : vm.NextTicketText);
        Observe(vm => improvementsButton.Active = vm.CanGoToImprovements);
        Observe(vm => members.Show(vm.Members, vm.ShowsTotal));
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // Read once for each view model rather than observed, so the text stays the same until the
        // next Setup. It must follow the base call, which takes over the view model first.
        ticketDescription.Text = viewModel.TicketDescriptionText;
    }

    protected override void Arrange(Vector2 space)
    {
        unlocked.Size = space;
        unlocked.At(0, 0);
        var isNarrow = space.X < Narrow;
        var sideWidth = isNarrow ? NarrowSideWidth : SideWidth;
        // The two long descriptions are dropped in a narrow window to leave room for the buttons
        // and the ticket count beside them.
        skipDescription.Active = ticketDescription.Active = !isNarrow;
        fight.Width = isNarrow ? 186 : 236;
        squad.LayoutScale = isNarrow ? .8f : 1;
        // What remains left of the side column after a gap of 24. A width of 1600 gives 1600 − 600
        // − 24 = 976; a width of 1200 is narrow and gives 1200 − 430 − 24 = 746.
        var gateSpace = space.X - sideWidth - 24;
        // Shrinks the gate to fit, but never above .95. A space of 976 would allow .996 and is
        // capped; 746 gives about .76, which fills the space exactly.
        gate.LayoutScale = MathF.Min(.95f, gateSpace / GateWidth);
        // Centres the gate horizontally. Subtracting the scaled FeetTop keeps the feet on FloorTop
        // at every scale, so the boss doesn't float or sink when the window is resized.
        gate.At((gateSpace - gate.LayoutScale * GateWidth) / 2, FloorTop - gate.LayoutScale * BossGate.FeetTop);
        bench.Size = new(gateSpace, 208);
        bench.At(0, space.Y - 208);
        // The column starts at 148 and is 168 shorter than the window, which leaves a margin of 20
        // at the bottom. Change both numbers together.
        side.Size = new(sideWidth, space.Y - 168);
        side.At(space.X - sideWidth, 148);
        // Centres a width of 1000, so a window of 1600 gives an offset of 300. Below 1000 the
        // offset stays at 0 rather than pushing the left part out of view.
        locked.At(MathF.Max(0, (space.X - 1000) / 2), 140);
        base.Arrange(space);
    }

    static DynamicFont CreateNoteText(string key) =>
        new(FontStyle.Description, key) { FontSize = 28, Color = Palette.PanelBottom, Horizontal = HorizontalAlignment.Center };

    /// <summary>
    /// Switches roots and panels first and fills in the boss afterwards. Without a boss it returns
    /// early and leaves the old name, reward and gate as they are, which doesn't show because the
    /// unlocked root is inactive then.
    /// </summary>
    void Show(BossState state, BossConfig<ActionConfig>? boss)
    {
        (unlocked.Active, locked.Active, unknown.Active) = (boss is not null, state == BossState.Locked, state == BossState.Unknown);
        (waiting.Active, wantedPoster.Active) = (state == BossState.Waiting, state != BossState.Waiting);
        fight.IsEnabled = ViewModel.CanStart;
        defeated.Active = state == BossState.Beaten;
        if (boss is null)
            return;
        (bossName.Text, reward.Text) = (ViewModel.BossNameText, ViewModel.RewardText);
        gate.Show(boss.Name, state);
        // A new boss can arrive without a change of WonFights, so the progress has to be refreshed
        // here as well.
        ShowProgress();
    }

    void ShowProgress() => (progress.Fraction, progress.Text) = (ViewModel.NormalizedProgress, ViewModel.ProgressText);
}

/*
 * Builds the arena screen and binds it to the view model, which decides what is shown while the
 * buttons call back into it. OnUpdate sets positions and sizes when the window width changes; the
 * Show methods set contents and visibility. Both paths meet in ShowPrizeText, whose wording
 * depends on the width and the league. A paid fight arrives here as IsMatchmaking, which blocks
 * input and moves the spotlight until the view model starts the battle.
 */
namespace Brindlefog;

/// <summary>The arena: the crowd, the gates, and the controls that start a fight.</summary>
public sealed partial class ArenaUI : View<ArenaUI.VM>
{
    /// <summary>The pictures behind and in front of the crowd; the map loads them in advance.</summary>
    public const string Stands = "arena/place-back", Gates = "arena/place", Box = "arena/box";

    /// <summary>The scenery is moved up by this much.</summary>
    const float SceneryOffset = 16;

    /// <summary>A narrower window scales the screen down.</summary>
    const float MinWidth = 1440;

    /// <summary>From this window width on, the signs fit next to the gates.</summary>
    const float WideLayoutWidth = 1760;

    const double ShockTime = 1.2, MessageDelay = 1.5;

    readonly ArenaCrowd crowd = new(SceneryOffset);
    readonly ArenaGates gates = new();
    readonly Image leagueImage = new() { Fit = PictureFit.Within, IgnoresPointer = true }, rewardImage = new() { Fit = PictureFit.Within, IgnoresPointer = true };
    readonly WoodSign leagueText = new() { Pivot = new(.5f) }, rewardText = new() { Pivot = new(.5f) };
    readonly TimePlate seasonTime;
    readonly LeagueChangeSliderUI leagueChangeSlider = new() { Active = false };
    readonly LeaderboardEntryUI ownEntry;
    readonly TextButton ranking, squad, fight;
    readonly ArenaTicket ticket = new();
    readonly SpeechBubble noOpponents;

    /// <summary>Blocks all input, also above this screen, because a paid fight is about to begin.</summary>
    readonly Node inputBlocker = new() { PinnedTo = Anchors.Fill, ZIndex = Layers.Popups, BlocksPointer = true, Active = false };

    /// <summary>
    /// The window width of the last layout; 0 before the first, which makes the first update
    /// arrange everything.
    /// </summary>
    float fittedWidth;

    public ArenaUI()
    {
        // The order is from back to front: the crowd stands between the two scenery pictures, and
        // the controls lie above them.
        Children =
        [
            new Backdrop(Stands) { ColorAbove = Palette.Night, Position = new(0, SceneryOffset) },
            crowd,
            new Backdrop(Gates) { Position = new(0, SceneryOffset) },
            new Backdrop(Box) { ColorBelow = new(0xff2f2152), Position = new(0, -772) },
            new FixedLayout(MinWidth)
            {
                Children =
                [
                    gates,
                    leagueImage,
                    rewardImage,
                    leagueText,
                    rewardText,
                    leagueChangeSlider,
                    ownEntry = new LeaderboardEntryUI { IsCompact = true, Clicked = row => ViewModel.ShowPlayer(row.UserId) },
                    ranking = new TextButton(ButtonColor.Grey, LC.ARENA_RANKING, () => ViewModel.GoToLeaderboard()),
                    squad = new TextButton(ButtonColor.Grey, LC.RAID_STAGE_SQUAD, () => ViewModel.GoToSetup()),
                    fight = new TextButton(ButtonColor.Gold, LC.ARENA_BUTTON_FIGHT, () => ViewModel.Fight()) { TextSize = 78 },
                    ticket,
                    noOpponents = new SpeechBubble(LC.ARENA_NOBODY) { Pivot = new(.75f, 0), TailPosition = .75f }.At(1226, 252),
                ],
            },
            new TopBar(LC.ARENA_TITLE, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, HasLantern = false, PinnedTo = Anchors.TopEdge },
            (seasonTime = new TimePlate { PinnedTo = Anchors.TopRight, Position = new(-40, -122) }),
            inputBlocker,
        ];
        // So that two lines fit below the currency bar.
        noOpponents.Label.FontSize = 30;
        Observe(vm => ticket.Description = vm.TicketDescriptionText);
        // The count, the time and the flag are passed together because the ticket shows either the
        // count or the time, depending on the flag.
        Observe(vm => ticket.Show(vm.TicketText, vm.TicketTimerText, vm.ShouldShowTicketTimer));
        Observe(vm => seasonTime.Text = vm.SeasonTimerText);
        Observe(vm => seasonTime.IsUrgent = vm.IsSeasonEnding);
        Observe(vm => ownEntry.Setup(vm.OwnEntryUIVM));
        Observe(vm => ShowLeague(vm.League));
        Observe(vm => ShowLeagueChange(vm.LeagueChangeSliderVM));
        Observe(vm => gates.ShowMinions(vm.GateMinions, vm.HasOpponents));
        // Without a squad the button stays enabled, since CanFight is then true and the click
        // leads to the request for a squad.
        Observe(vm => fight.IsEnabled = vm.CanFight && !vm.IsMatchmaking);
        Observe(vm => ShowNoOpponents(vm.CanFight));
        Observe(vm => ShowMatchmaking(vm.IsMatchmaking));
    }

    /// <summary>The crowd still reacts to the last fight.</summary>
    protected override void OnShown()
    {
        // HasWon doesn't notify observers, so it is read each time the screen is shown. Null,
        // before the first fight or after an abandoned one, leaves the mood as it is.
        if (ViewModel.HasWon is { } hasWon)
            crowd.SetMood(hasWon ? ArenaCrowd.Mood.Left : ArenaCrowd.Mood.Right);
    }

    /// <summary>Arranges everything around the middle. In a narrow window the signs move to the top.</summary>
    protected override void OnUpdate()
    {
        // The layout depends on nothing but the width, so an unchanged width needs no work.
        if (fittedWidth == Size.X)
            return;
        fittedWidth = Size.X;
        // Clamped so that the controls neither get closer together than in the narrowest layout
        // nor spread beyond the design width.
        var halfWidth = Math.Clamp(fittedWidth, MinWidth, FixedLayout.DesignSize.X) / 2;
        var isNarrow = fittedWidth < WideLayoutWidth;
        // The outer edges of the controls, 40 inside the visible area. At the minimum width,
        // halfWidth is 720, so they are 680 to either side of the middle and the slider is 1360
        // wide.
        var (left, right) = (FixedLayout.DesignSize.X / 2 - halfWidth + 40, FixedLayout.DesignSize.X / 2 + halfWidth - 40);
        // 0 for the narrowest layout, 1 for the widest.
        var wideness = (2 * halfWidth - MinWidth) / (FixedLayout.DesignSize.X - MinWidth);
        // The side columns grow from 460 to 650 and the fight button from 374 to 450. At 650 the
        // ticket has exactly its design width.
        var (sideWidth, fightWidth) = (460 + 190 * wideness, 374 + 76 * wideness);

        leagueChangeSlider.Size = new(right - left, 56);
        leagueChangeSlider.At(left, 782);
        ownEntry.Size = new(sideWidth, 104);
        ownEntry.At(left, 870);
        // Two buttons share the column with a gap of 16: at a width of 460 each is 222 wide.
        ranking.Size = squad.Size = new(sideWidth / 2 - 8, 92);
        ranking.At(left, 980);
        squad.At(left + sideWidth / 2 + 8, 980);
        fight.Size = new(fightWidth, 172);
        fight.At(FixedLayout.DesignSize.X / 2 - fightWidth / 2, 884);
        ticket.LayoutScale = sideWidth / ArenaTicket.DesignSize.X;
        // Moves the ticket down by half the height it loses to scaling, to keep its middle at the
        // same height. At a column width of 460 it loses about 60 and moves down by 30.
        ticket.At(right - sideWidth, 870 + ArenaTicket.DesignSize.Y * (1 - ticket.LayoutScale) / 2);

        if (isNarrow)
        {
            (leagueImage.Size, rewardImage.Size) = (new(116), new(104));
            leagueImage.At(left, 118);
            leagueText.At(left + 200, 176);
            rewardImage.At(right - 370, 120);
            rewardText.At(right - 480, 176);
        }
        else
        {
            (leagueImage.Size, rewardImage.Size) = (new(216), new(190));
            // The signs are positioned by their middle, so left + 108 and right - 95 centre them
            // on pictures that are 216 and 190 wide.
            leagueImage.At(left, 562);
            leagueText.At(left + 108, 530);
            rewardImage.At(right - 190, 588);
            rewardText.At(right - 95, 545);
        }
        // Needed here as well as in ShowLeague, because a resize can change the wording while the
        // league stays the same.
        ShowPrizeText(isNarrow);
    }

    /// <summary>
    /// Hides the pictures and signs while the league is -1, so nothing is looked up for a league
    /// that isn't known yet.
    /// </summary>
    void ShowLeague(int league)
    {
        leagueImage.Active = rewardImage.Active = leagueText.Active = rewardText.Active = league >= 0;
        if (league < 0)
            return;
        leagueImage.Picture = LeagueDisplaySettings.Get(league).Icon;
        rewardImage.Picture = Pictures.Get($"arena/prize-{league}");
        leagueText.Text = ViewModel.LeagueText;
        // Before the first layout fittedWidth is 0 and counts as narrow; OnUpdate then writes the
        // text again for the real width.
        ShowPrizeText(fittedWidth < WideLayoutWidth);
    }

    /// <summary>Names the league only if its sign isn't right next to it.</summary>
    void ShowPrizeText(bool isNarrow) =>
        rewardText.Text = isNarrow ? Localizer.L(LC.ARENA_REWARD) : $"{Localizer.L(LC.ARENA_REWARD)}\n{ViewModel.LeagueText}";

    /// <summary>
    /// The view model replaces OwnEntryUIVM before it sets the slider's data, so the profile read
    /// here belongs to the same update.
    /// </summary>
    void ShowLeagueChange(LeagueChangeSliderUI.VM? change)
    {
        leagueChangeSlider.Active = change is not null;
        if (change is null)
            return;
        leagueChangeSlider.Owner = ViewModel.OwnEntryUIVM.Profile;
        leagueChangeSlider.Setup(change);
    }

    /// <summary>Waits before it says that there are no opponents, so that the server has time to answer.</summary>
    void ShowNoOpponents(bool canFight)
    {
        // Hides the bubble at once on each change. The delayed action asks the view model again
        // instead of using canFight, since opponents may have arrived in the meantime.
        noOpponents.Active = false;
        if (!canFight)
            this.After(MessageDelay, () => noOpponents.Active = !ViewModel.CanFight);
    }

    /// <summary>
    /// Runs with true once the ticket is spent and with false when the battle starts; the latter
    /// only has to release the input.
    /// </summary>
    void ShowMatchmaking(bool isMatchmaking)
    {
        inputBlocker.Active = isMatchmaking;
        if (!isMatchmaking)
            return;
        crowd.SetMood(ArenaCrowd.Mood.Shocked, ShockTime);
        // The constant is in milliseconds and the spotlight takes seconds: 900 becomes 0.9, so the
        // sweep lasts as long as the search.
        gates.SweepSpotlight(VM.MatchmakingTime / 1000);
    }
}

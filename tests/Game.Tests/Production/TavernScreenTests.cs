/*
 * Plays the tavern screen on a test stage: minions are dragged from the list onto the slots of a
 * mission, buttons are pressed by their text, and the result is read from the mission, the
 * currencies and the views. The constructor builds the features on a manual clock and navigates to
 * the screen; a test then calls Open before it uses Details, Chairs or DragMinion, which need an
 * open mission. The helpers let time pass on the stage after each input, so that views have caught
 * up before the next step looks at them.
 */
namespace Brindlefog.Tests;

/// <summary>The tavern, used only with the mouse.</summary>
public sealed class TavernScreenTests : IDisposable
{
    /// <summary>
    /// The stage runs without drawing; the tests only look at the view tree and its positions.
    /// </summary>
    readonly TestStage stage = new() { DrawsFrames = false };
    readonly ManualClock clock = new();
    readonly Views views;
    readonly Features features;
    readonly TavernUI.VM screen;

    public TavernScreenTests()
    {
        views = stage.Show(new Views());
        // One slot asks for a tank, the other accepts any minion.
        var config = ShippedConfiguration.Load(config =>
        {
            foreach (var mission in config["missions"]!["missions"]!.AsArray())
                mission!["requirements"] = System.Text.Json.Nodes.JsonNode.Parse("""[{"type":4,"faction":0},{"type":0,"faction":0}]""");
        });
        // Now is a function that reads the clock on each call, so a later Advance is seen by the
        // features.
        features = new(config, new SaveData { Currency = { Diamonds = 100 } }, FeatureDependencies.Offline(views) with { Now = () => clock.Now });
        for (var shard = 0; shard < 30; shard++)
            features.Avatars.GainSpecificShard(shard, 100);
        // Starting a mission with squad members opens a question, so the tests begin with empty
        // squads and add a member only where they want that question.
        features.Avatars.RemoveFromAllSquads(features.Avatars.AllAvatars);
        screen = new(
            features.Tavern, features.Avatars, features.Currencies,
            avatar => new(features.Avatars, avatar, features.Artefacts, new(features.Artefacts, features.Currencies, views), features.Currencies, views), views);
        views.NavigateTo(screen);
        stage.Wait(.3);
    }

    /// <summary>
    /// Looks up the first place on the board each time. After a claim or a renewal it yields the
    /// new mission, so a test that needs the old one must keep it in a variable.
    /// </summary>
    TavernMission Mission => features.Tavern.Missions[0];

    /// <summary>
    /// Set only once a mission has been opened through NavigateToSlot.
    /// </summary>
    TavernDetailsUI.VM Details => screen.DetailsUivm!;

    MissionRequirementSlotUI[] Chairs => [.. stage.Root.FindDescendants<MissionRequirementSlotUI>(onlyActive: true)];

    /// <summary>
    /// Goes from the user to the used: the screen works with the features, and the features with
    /// views shown on the stage.
    /// </summary>
    public void Dispose()
    {
        screen.Dispose();
        features.Dispose();
        stage.Dispose();
    }

    /// <param name="chair">The slot on which the minion is dropped; -1 for a position below them.</param>
    /// <param name="expectedSlot">The slot that it takes; -1 for none.</param>
    [Theory]
    [InlineData(AvatarType.Tank, 0, 0)]
    [InlineData(AvatarType.Melee, 1, 1)]
    [InlineData(AvatarType.Melee, 0, 1)]
    [InlineData(AvatarType.Tank, -1, -1)]
    public void A_minion_takes_the_slot_it_is_dropped_on_or_another_one_that_accepts_it(AvatarType type, int chair, int expectedSlot)
    {
        Open();
        // The point (960, 1040) lies below the slots. A melee minion dropped on slot 0, which
        // wants a tank, ends up in slot 1.
        var minion = DragMinion(type, chair < 0 ? new(960, 1040) : Chairs[chair].CanvasCenter);
        Assert.Equal(expectedSlot < 0 ? [] : [minion], Mission.Party);
        // With two slots, the party together with the state of slot 0 tells which slot was taken.
        Assert.Equal(expectedSlot == 0, !Mission.Slots[0].IsEmpty);
        // The picture that follows the pointer must be gone, also after a drop that missed.
        Assert.Empty(stage.Root.FindDescendants<DragPreview>());
    }

    /// <summary>
    /// Follows one tank from the list to slot 0, on to slot 1, and out again when a second tank is
    /// dropped on it.
    /// </summary>
    [Fact]
    public void Minions_can_be_moved_replaced_and_removed_by_dragging()
    {
        Open();
        var first = DragMinion(AvatarType.Tank, Chairs[0].CanvasCenter);
        Assert.DoesNotContain(Details.FilteredMinionsVMs, card => card.Avatar == first);
        Drag(Chairs[0].CanvasCenter, Chairs[1].CanvasCenter);
        Assert.Equal((null, first), (Mission.Slots[0].Avatar, Mission.Slots[1].Avatar));
        // The first tank has left the list, so this picks a different one. The first is then sent
        // away, not moved to slot 0, although that slot is empty and would accept it.
        var second = DragMinion(AvatarType.Tank, Chairs[1].CanvasCenter);
        Assert.Equal([second], Mission.Party);
        // Dropping a minion away from the slots takes it off the mission and puts it back in the
        // list.
        Drag(Chairs[1].CanvasCenter, new(300, 200));
        Assert.Empty(Mission.Party);
        Assert.Contains(Details.FilteredMinionsVMs, card => card.Avatar == second);
    }

    [Fact]
    public void A_mission_asks_only_before_it_takes_squad_members_and_pays_its_reward_when_collected()
    {
        Open();
        var tank = DragMinion(AvatarType.Tank, Chairs[0].CanvasCenter);
        // Joins the squad only after it was placed, so the check has to happen when the mission is
        // started.
        features.Avatars.AddToActiveSquad(tank);
        DragMinion(AvatarType.Melee, Chairs[1].CanvasCenter);
        Press<TavernDetailsUI>(LC.TAVERN_MISSION_BUTTON_START);
        // Declining keeps the party in its slots, so the start button can be pressed again without
        // choosing anew.
        Press<TavernRemoveFromSquadDialog>(LC.POPUP_BUTTON_NO);
        Assert.Equal((false, true), (Mission.IsStarted, Mission.HasAllRequirementsFulfilled));
        Press<TavernDetailsUI>(LC.TAVERN_MISSION_BUTTON_START);
        Press<TavernRemoveFromSquadDialog>(LC.POPUP_BUTTON_YES);
        Assert.True(Mission.IsStarted);
        Assert.True(views.IsTop(screen));
        // Accepting takes the tank out of the squad, which had no other member.
        Assert.Empty(features.Avatars.ActiveAvatars);

        var diamonds = features.Currencies.Diamonds;
        Press<TavernUI>(LC.TAVERN_MISSION_FINISH_NOW);
        // FinishCost is read after the payment and must still be the price that was paid.
        Assert.Equal(diamonds - Mission.FinishCost, features.Currencies.Diamonds);
        Press<TavernUI>(LC.TAVERN_MISSION_BUTTON_COLLECT);
        // Mission is now the successor at the same place, while the tank of the collected one is
        // free again.
        Assert.Equal((false, true), (Mission.IsStarted, tank.IsAvailable));
        Assert.Single(features.Save.Rewards.CurrencyRewards);

        // The next mission takes no minion out of a squad.
        Open();
        // The tank lost its squad place through the first mission, so the start button must now
        // work without a question.
        DragMinion(AvatarType.Tank, Chairs[0].CanvasCenter);
        DragMinion(AvatarType.Melee, Chairs[1].CanvasCenter);
        Press<TavernDetailsUI>(LC.TAVERN_MISSION_BUTTON_START);
        Assert.True(Mission.IsStarted);
    }

    /// <param name="inFront">What is open in front of the mission when new ones arrive.</param>
    /// <param name="isByKey">Whether the player closes the message with the Escape key.</param>
    [Theory]
    [InlineData("nothing", false)]
    [InlineData("a minion", false)]
    [InlineData("a question", false)]
    [InlineData("nothing", true)]
    public void A_mission_replaced_while_it_is_open_cannot_start_and_leads_back_to_the_tavern(string inFront, bool isByKey)
    {
        Open();
        // Kept because Mission will return the replacement once the board has changed.
        var replaced = Mission;
        var tank = DragMinion(AvatarType.Tank, Chairs[0].CanvasCenter);
        DragMinion(AvatarType.Melee, Chairs[1].CanvasCenter);
        // Shows a minion from the list, or the one in the first slot if the list is empty.
        if (inFront == "a minion")
            Details.ShowDetails(Details.FilteredMinionsVMs.FirstOrDefault() ?? Details.SlotVMs[0].AvatarVM!);
        if (inFront == "a question")
        {
            // A squad member in the party makes TryStartMission ask instead of starting at once.
            features.Avatars.AddToActiveSquad(tank);
            Details.TryStartMission();
        }
        // The clock and the elapsed seconds passed to Update have to agree: 86400 seconds are one
        // day.
        clock.Advance(TimeSpan.FromDays(1));
        features.Update(86400);
        // Stands for a start that comes too late, after the mission has left the board.
        Details.StartMission();
        Assert.False(replaced.IsStarted);
        // The view of the minion was opened on top, so it is closed before the message is looked
        // for.
        if (inFront == "a minion")
            views.CloseTop();
        stage.Wait(.5);

        // Single also checks that exactly one popup is open and that it offers one button, so
        // there is no choice but to go back.
        var answer = stage.Root.FindDescendants<PopupUI>(onlyActive: true).Single().FindDescendants<TextButton>().Single();
        if (isByKey)
            stage.PressKey(Key.Escape);
        else
            stage.Click(answer);
        stage.Wait(.5);
        Assert.True(views.IsTop(screen));
        Assert.True(tank.IsAvailable);
    }

    [Fact]
    public void Leaving_a_mission_without_starting_it_empties_its_slots()
    {
        Open();
        DragMinion(AvatarType.Tank, Chairs[0].CanvasCenter);
        Details.Close();
        Assert.Empty(Mission.Party);

        // The game was closed while minions were being chosen.
        var minion = features.Avatars.AllAvatars.First(minion => Mission.Slots[1].Accepts(minion));
        // Fills the slot directly, without the screen, so that opening the mission finds a
        // leftover party and has to clear it.
        Mission.Slots[1].AddAvatar(minion);
        Open();
        Assert.Empty(Mission.Party);
    }

    /// <summary>Also after the player has looked through the whole row.</summary>
    [Fact]
    public void Available_minions_are_listed_first()
    {
        // Makes all but the last eight minions unavailable, so the free ones come last in
        // AllAvatars and must be moved forward by the list.
        foreach (var minion in features.Avatars.AllAvatars.SkipLast(8))
            minion.IsInDungeonBuilding = true;
        for (var visit = 0; visit < 2; visit++)
        {
            Open();
            stage.Wait(1);
            var first = stage.Root.FindDescendants<AvatarTrainerSmallListItemView>(onlyActive: true).Single(card => card.ViewModel == Details.FilteredMinionsVMs[0]);
            Assert.True(first.ViewModel.CanDrag);
            // The card must also be in view at the left edge. On the second visit this fails if
            // the row keeps the offset set below.
            Assert.InRange(first.CanvasCenter.X, 0, 200);
            var row = first.FindAncestor<ScrollArea>()!;
            row.Offset = row.LargestOffset;
            Details.Close();
            stage.Wait(.5);
        }
    }

    [Fact]
    public void The_board_shows_the_stars_that_a_minion_gets_during_its_mission()
    {
        Open();
        var tank = DragMinion(AvatarType.Tank, Chairs[0].CanvasCenter);
        DragMinion(AvatarType.Melee, Chairs[1].CanvasCenter);
        Details.StartMission();
        // Another mission covers the board while the tank evolves, so the board has to pick up the
        // new star on return.
        screen.NavigateToSlot(1);
        stage.Wait(.5);
        tank.Evolve(1);
        Details.Close();
        Assert.Equal([1, 0], stage.Root.FindDescendants<MissionAvatarCardUI>(onlyActive: true).Select(card => card.Stars));
    }

    [Fact]
    public void New_missions_cannot_be_bought_while_all_missions_are_running()
    {
        var initialDiamonds = features.Currencies.Diamonds;
        screen.TryRenewMissions();
        Assert.Equal(initialDiamonds - features.Tavern.MissionRerollCosts, features.Currencies.Diamonds);
        // Read after the first renewal, which replaced the missions. Each one starts before the
        // next is filled, so IsAvailable rules out minions already sent away, and the Party check
        // keeps one minion from taking both slots.
        foreach (var mission in features.Tavern.Missions)
        {
            foreach (var chair in mission.Slots)
                chair.AddAvatar(features.Avatars.AllAvatars.First(minion => minion.IsAvailable && chair.Accepts(minion) && !mission.Party.Contains(minion)));
            mission.Start();
        }
        screen.TryRenewMissions();
        // Still only one payment: the second attempt must cost nothing.
        Assert.Equal(initialDiamonds - features.Tavern.MissionRerollCosts, features.Currencies.Diamonds);
    }

    void Open()
    {
        screen.NavigateToSlot(0);
        stage.Wait(.5);
    }

    /// <summary>Drags the first minion of this type.</summary>
    IAvatar DragMinion(AvatarType type, Vector2 target)
    {
        // Keeps cards from the minion list that lie far enough left to be grabbed, then takes the
        // first draggable one of the type. First throws if there is none, so a test fails here and
        // not later.
        var card = stage.Root.FindDescendants<AvatarTrainerSmallListItemView>(onlyActive: true)
            .Where(card => Details.FilteredMinionsVMs.Contains(card.ViewModel) && card.CanvasCenter.X < 1850)
            .First(card => card.ViewModel.Avatar.Type == type && card.ViewModel.CanDrag);
        // Read before the drag, because the card leaves the list once its minion is placed.
        var minion = card.ViewModel.Avatar;
        Drag(card.CanvasCenter, target);
        return minion;
    }

    void Drag(Vector2 from, Vector2 to)
    {
        // The pointer passes a point a fifth of the way along before it reaches the target: from
        // (100, 900) to (600, 400) it goes through (200, 800).
        stage.Drag(from, from + .2f * (to - from), to);
        stage.Release();
        stage.Wait(.5);
    }

    /// <summary>
    /// Clicks the button with the localised text of the key inside the one active view of type T.
    /// Fails if that view is missing or open twice, so it also proves which view is showing.
    /// </summary>
    void Press<T>(string key) where T : View
    {
        var buttons = stage.Root.FindDescendants<T>(onlyActive: true).Single().FindDescendants<TextButton>(onlyActive: true);
        stage.Click(buttons.First(button => button.Text == Localizer.L(key)));
        stage.Wait(.6);
    }
}

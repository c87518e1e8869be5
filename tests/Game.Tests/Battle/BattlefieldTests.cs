/*
 * Plays the screen of a fight with mouse and keyboard on a TestStage and checks both the view
 * model and what is shown. The constructor puts a Raid at the bottom of the navigation and opens a
 * sample fight on top of it. Tests that need another type, duration or waiting time call Open
 * again, which replaces the fight. Results arrive in a list through the callback that Open passes
 * in. The point helpers convert places to canvas coordinates at the time of the call, so points
 * taken before a resize no longer fit.
 */
using Gallery;

namespace Brindlefog.Tests;

/// <summary>The screen of a fight, used with mouse and keyboard.</summary>
public sealed class BattlefieldTests : IDisposable
{
    const int Snapjaw = 0;

    readonly TestStage stage = new() { DrawsFrames = false };
    readonly Views views;
    readonly Raid raid = new();
    readonly Traps traps = new(new TrapsData(), new(ShippedConfiguration.Shared.Traps, new RandomGenerator(1)));
    readonly List<Battle.Result> results = [];
    Battlefield.VM fight = null!;

    public BattlefieldTests()
    {
        views = stage.Show(new Views());
        views.NavigateTo(raid);
        // Two traps in stock are the basis of the expected counts: a fight that uses one leaves 1,
        // and leaving without a fight keeps 2.
        traps.Data.AddTrap(Snapjaw, 2);
        Open();
    }

    /// <summary>
    /// The screen of a previous fight can stay in the tree for a moment, so the last world is
    /// taken, which is the newest.
    /// </summary>
    BattleWorld World => stage.Root.FindDescendants<BattleWorld>().Last();

    /// <summary>
    /// Looks the unit up by its place at every call. Tests that may move it keep it in a variable
    /// first, since afterwards place 3 can be empty.
    /// </summary>
    ISquadMember Unit => fight.FindUnit(3, isPlayer: true)!;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Place 10 is free, 2 is taken and 3 is the unit's own. Null drops it at a point away from the
    /// places.
    /// </summary>
    [Theory]
    [InlineData(10, 10)]
    [InlineData(2, 3)]
    [InlineData(3, 3)]
    [InlineData(null, 3)]
    public void A_dragged_unit_moves_to_a_free_place_and_returns_from_anywhere_else(int? to, int expected)
    {
        var unit = Unit;
        stage.Drag(GetUnitPoint(3), to is { } placement ? GetPlacePoint(placement) : new Vector2(960, 300));
        // The figure in the world is hidden during the drag and has to come back after the
        // release.
        Assert.False(World.Find(unit)!.IsVisible);
        stage.Release();
        stage.Wait(.5);
        Assert.Equal((expected, true), (unit.Placement, World.Find(unit)!.IsVisible));
        Assert.Equal(Battleground.GetUnitPosition(expected, isPlayer: true), unit.Position);
        Assert.Equal(0, Vector2.Distance(GetPlacePoint(expected), World.Find(unit)!.CanvasPosition), 1f);
    }

    /// <summary>The minions stand in their default places, six of them one behind the other.</summary>
    [Fact]
    public void Clicking_the_face_of_a_minion_selects_it_even_in_a_crowd()
    {
        var placementCrowd = new PlacementCrowd();
        stage.Show(placementCrowd.Create());
        stage.Wait(1);
        foreach (var unit in World.Units)
        {
            var minion = (IBattleAvatar)unit.Source;
            var figure = new Figure(Figures.Find(minion.Name, minion.EvolutionLevel)) { Mirrored = !minion.IsPlayer };
            // The figure's y axis points down, so its top is negative and the minus makes the
            // scale positive. The scale turns the figure's units into world units, and as y points
            // up there, the sign of y is flipped below.
            var scale = unit.Top / -figure.Look.Bounds.Top / WorldCanvas.UnitsPerWorldUnit;
            foreach (var part in (string[])["eyes", "mouth"])
            {
                stage.Click(World.WorldToCanvas(unit.Position + figure.GetSlotPosition(part) * new Vector2(scale, -scale)));
                // The part is on both sides only so that a failure names it.
                Assert.Equal((minion.Name, part), (placementCrowd.Fight.CurrentOpenAvatarInfoView?.Name, part));
                // Each click has to open the panel anew, so it is closed in between.
                placementCrowd.Fight.CloseInfo();
                stage.Wait(.3);
            }
        }
    }

    [Fact]
    public void Traps_can_be_dragged_from_the_shelf_to_the_ground_moved_there_and_put_back()
    {
        DragAndDrop(GetNichePoint(Snapjaw), GetTrapPoint(44));
        Assert.Equal("44", ListPlacedTraps());
        // This point is outside the places for traps, so nothing is placed.
        DragAndDrop(GetNichePoint(Snapjaw), ToCanvas(new(0, 5, 0)));
        Assert.Equal("44", ListPlacedTraps());

        // A trap and a unit can share a place, which stays taken when one of them leaves.
        DragAndDrop(GetTrapPoint(44), GetTrapPoint(3));
        DragAndDrop(GetNichePoint(Snapjaw), GetTrapPoint(30));
        // Both traps are on the ground by now, so a third one can't be placed and 31 stays empty.
        DragAndDrop(GetNichePoint(Snapjaw), GetTrapPoint(31));
        Assert.Equal("3, 30", ListPlacedTraps());
        // The trap leaves place 3 to the unit that stands there, so another unit must still be
        // refused.
        fight.TryMove(fight.FindTrap(3)!, 45);
        Assert.False(fight.TryMove(fight.FindUnit(2, isPlayer: true)!, 3));

        DragAndDrop(GetTrapPoint(45), GetNichePoint(Snapjaw));
        // One trap is still on the ground, yet the stock is 2: placing a trap doesn't use it up.
        // Only the start of the fight takes it, which leaves 1.
        Assert.Equal(("30", 2), (ListPlacedTraps(), traps.Data.GetAmountOfTrapType(Snapjaw)));
        stage.PressKey(Key.Space);
        Assert.Equal((1, 1), (traps.Data.GetAmountOfTrapType(Snapjaw), fight.Battle.BattleResult.TrapUses));
    }

    /// <summary>Covers drops on a taken place, between two places and between four.</summary>
    [Fact]
    public void A_trap_dropped_on_or_beside_a_taken_place_goes_to_the_nearest_free_one()
    {
        fight.TryPlaceTrap(Snapjaw, 24);
        // The drops cover the area between place 24 and its neighbours in steps of .25 by .2,
        // borders included.
        for (var x = 0f; x <= Battleground.ColumnSpacing; x += .25f)
        {
            for (var y = 0f; y <= Battleground.RowSpacing; y += .2f)
            {
                var drop = Battleground.GetTrapPosition(24) + new Vector3(x, y, 0);
                DragAndDrop(GetNichePoint(Snapjaw), ToCanvas(drop));
                var placed = Assert.Single(fight.PlacedTraps, trap => trap.Placement != 24);
                var nearest = Enumerable.Range(0, Battleground.TrapPlaceCount).Where(placement => placement != 24).Min(Distance);
                // Distances are compared instead of places because two free places can be equally
                // near. The tolerance allows for rounding on the way to the canvas and back.
                Assert.Equal(nearest, Distance(placed.Placement), .02f);
                // Without this the next drop would find two places taken and the stock used up.
                fight.TrapShelf.TakeBack(placed);

                float Distance(int placement) => Vector3.Distance(Battleground.GetTrapPosition(placement), drop);
            }
        }
    }

    [Fact]
    public void The_trap_shelf_returns_to_its_position_after_it_was_hidden_while_sliding_in()
    {
        var position = GetNichePoint(Snapjaw);
        // After .1 s the shelf is still on its way in, so hiding it interrupts the movement. The
        // position to return to was read above, when it stood still.
        Open(wait: .1);
        fight.ToggleTrapShelf();
        stage.Wait(1);
        // Canvas y grows downwards, so the hidden shelf is more than 200 units higher up.
        Assert.True(GetNichePoint(Snapjaw).Y < position.Y - 200);

        fight.ToggleTrapShelf();
        stage.Wait(1);
        Assert.Equal(position, GetNichePoint(Snapjaw));
    }

    /// <summary>In a narrow window the shelf is smaller, but the button that starts the fight keeps its size.</summary>
    [Fact]
    public void The_hidden_trap_shelf_can_be_opened_again_in_a_narrow_window()
    {
        stage.Window.Resize(960, 720);
        fight.ToggleTrapShelf();
        stage.Wait(1);
        stage.Click(Find("TrapShelfView").Last().FindDescendants<RoundButton>().Single().CanvasCenter);
        // The second value shows that the click didn't hit the button that starts the fight.
        Assert.Equal((true, false), (fight.IsTrapShelfVisible, fight.IsBattleStarted));
    }

    [Fact]
    public void Lowering_the_trap_shelf_closes_the_information_about_a_trap_on_it()
    {
        fight.ToggleInfo(Snapjaw);
        fight.ToggleTrapShelf();
        Assert.Null(fight.CurrentOpenTrapInfoView);
    }

    [Fact]
    public void The_info_panel_of_a_unit_follows_it_when_the_window_is_resized()
    {
        stage.Click(GetUnitPoint(3));
        stage.Wait(.5);
        var previousCenter = Find("AvatarInfoView").Single().CanvasCenter;
        stage.Window.Resize(960, 720);
        stage.Wait(.5);
        var movedCenter = Find("AvatarInfoView").Single().CanvasCenter;
        // Closing and reopening the panel gives the position it should have in the new window, and
        // the panel that stayed open must have reached the same one.
        fight.CloseInfo();
        stage.Wait(.5);
        stage.Click(GetUnitPoint(3));
        stage.Wait(.5);
        Assert.Equal(Find("AvatarInfoView").Single().CanvasCenter, movedCenter);
        // If the resize moved nothing, the comparison above would prove nothing.
        Assert.NotEqual(previousCenter, movedCenter);
    }

    [Fact]
    public void Starting_the_fight_cancels_a_drag()
    {
        var unit = Unit;
        stage.Drag(GetUnitPoint(3), GetPlacePoint(10));
        // The fight starts while the mouse button is still down. The figure must reappear at once,
        // and the later release must not move the unit to place 10.
        stage.PressKey(Key.Space);
        stage.Wait(.3);
        Assert.True(World.Find(unit)!.IsVisible);
        stage.Release();
        Assert.True(fight.IsBattleStarted);
        Assert.Equal((3, true), (unit.Placement, World.Find(unit)!.IsVisible));

        Open();
        stage.Drag(GetNichePoint(Snapjaw), GetTrapPoint(44));
        stage.PressKey(Key.Space);
        stage.Release();
        // The trap was dragged but never placed, so none is used and both stay in stock.
        Assert.Equal((0, 2), (fight.Battle.BattleResult.TrapUses, traps.Data.GetAmountOfTrapType(Snapjaw)));
    }

    [Fact]
    public void Escape_leaves_at_no_cost_before_the_fight_starts_and_does_nothing_afterwards()
    {
        // A placed trap costs nothing until the fight starts, so both are still there after
        // leaving.
        fight.TryPlaceTrap(Snapjaw, 44);
        stage.PressKey(Key.Escape);
        Assert.True(views.IsTop(raid));
        stage.Wait(1);
        Assert.Equal((2, true), (traps.Data.GetAmountOfTrapType(Snapjaw), fight.IsDisposed));

        Open();
        stage.PressKey(Key.Space);
        stage.PressKey(Key.Escape);
        Assert.True(views.IsTop(fight));
        // Escape during the fight must not count as a defeat or report any result.
        Assert.Empty(results);
    }

    [Fact]
    public void Leaving_an_arena_fight_needs_confirmation_and_the_popup_blocks_the_start_key()
    {
        // The first Escape opens the popup, the second closes only the popup, and the third opens
        // it again so that its last button can confirm.
        Open(BattleType.Arena);
        stage.PressKey(Key.Escape);
        Assert.IsType<PopupUI.VM>(views.GetTop());
        stage.PressKey(Key.Space);
        Assert.False(fight.IsBattleStarted);
        stage.PressKey(Key.Escape);
        Assert.True(views.IsTop(fight));
        stage.PressKey(Key.Escape);
        stage.Wait(.5);
        stage.Click(stage.Root.FindDescendants<PopupButtonUI>().Last());
        Assert.True(views.IsTop(raid));
    }

    [Fact]
    public void Only_one_info_panel_is_open_at_a_time_and_it_can_change_the_units_behaviour()
    {
        stage.Click(GetUnitPoint(3));
        Assert.Equal((Unit, true), (fight.CurrentOpenAvatarInfoView, fight.IsBehaviourSelectorVisible));
        stage.Wait(.5);
        stage.Click(Find("AvatarBehaviourSelector").Single().FindDescendants<TextButton>().Last());
        Assert.Equal(3, Unit.SelectedBehaviourId);

        // Opening the information about a trap has to close that about the unit.
        fight.ToggleInfo(Snapjaw);
        Assert.Null(fight.CurrentOpenAvatarInfoView);
        Assert.Equal((0, 1), (Find("AvatarInfoView").Count(), Find("TrapInfoView").Count()));
        // With a panel open, Escape closes the panel and doesn't leave the fight.
        stage.PressKey(Key.Escape);
        Assert.Empty(Find("TrapInfoView"));
        Assert.True(views.IsTop(fight));
    }

    [Fact]
    public void A_fight_has_the_same_hits_with_and_without_the_battlefield_screen()
    {
        var hits = new List<string>();
        RecordHits(fight.Battle);
        fight.TryPlaceTrap(Snapjaw, 44);
        stage.PressKey(Key.Space);
        stage.WaitUntil(() => fight.IsBattleOver, 100);

        // The list is copied because the second fight records into the same one.
        var hitsWithScreen = hits.ToArray();
        hits.Clear();
        // The number 7 is the one that Open uses, so both fights have the same squads.
        var fightWithoutScreen = SampleFight.Create(7);
        RecordHits(fightWithoutScreen);
        // Does by hand what the screen does on start: place the trap, use it on the fight and only
        // then start.
        var shelf = new TrapShelf(fightWithoutScreen.OwnSquad.Members[0].Ground, traps, 0);
        shelf.Place(Snapjaw, 44);
        shelf.Use(fightWithoutScreen);
        fightWithoutScreen.Start();
        while (!fightWithoutScreen.IsOver)
            fightWithoutScreen.Update((float)TestStage.FrameTime);
        // Makes sure that enough hits were recorded, since two empty lists would be equal too.
        Assert.InRange(hitsWithScreen.Length, 50, 5000);
        Assert.Equal(hits, hitsWithScreen);

        void RecordHits(Battle battle)
        {
            // Own units are numbered before enemies in both fights. Each entry holds the remaining
            // time, this number and the damage, so a different order or moment shows up as a
            // difference.
            foreach (var (index, unit) in battle.OwnSquad.Members.Concat(battle.EnemySquad.Members).Index())
                unit.PropertyChanged += (_, change) =>
                {
                    if (change.PropertyName == "ReceiveDamage")
                        hits.Add($"{battle.Duration:0.000} {index} {((VMPropertyChangedEventArgs)change).Get<DamageTakenNotification>(1)}");
                };
        }
    }

    [Fact]
    public void The_result_is_reported_once_when_time_runs_out_and_shown_after_the_alarm_animation()
    {
        Open(seconds: 2);
        stage.PressKey(Key.Space);
        Assert.Equal("1", fight.TimerText);
        // Pausing the views stops the fight as well: 5 s pass, more than its 2 s, and it still
        // isn't over.
        views.IsPaused = true;
        stage.Wait(5);
        views.IsPaused = false;
        Assert.False(fight.IsBattleOver);

        stage.WaitUntil(() => fight.IsBattleOver);
        Assert.True(Assert.Single(results).IsTimeout);
        // The result is already reported while the fight is still on top. The way back to the raid
        // is taken only after the alarm, within the next 2.1 s.
        Assert.True(views.IsTop(fight));
        stage.Wait(2.1);
        Assert.True(views.IsTop(raid));
        Assert.Single(results);
    }

    [Fact]
    public void The_alarm_does_not_ring_again_when_the_player_returns_to_the_result_from_another_screen()
    {
        Open(seconds: 1);
        stage.PressKey(Key.Space);
        stage.WaitUntil(() => fight.IsTimesUp);
        // The popup covers the fight and another screen covers both. Going back shows the
        // battlefield again, and its only direct Image must stay inactive.
        views.NavigateTo(new PopupUI.VM("Defeat", "", []));
        var shop = new Raid();
        views.NavigateTo(shop);
        stage.Wait(1);
        views.NavigateBack(shop);
        Assert.False(stage.Root.FindDescendants<Battlefield>().Single().Children.OfType<Image>().Single().Active);
    }

    [Fact]
    public void In_the_last_seconds_the_edges_of_the_window_glow_without_going_dark_in_between()
    {
        Open(seconds: 9);
        stage.PressKey(Key.Space);
        var glow = Find("HasteGlow").Last();
        stage.Wait(1);
        // 40 samples at intervals of .1 s cover 4 s of the countdown, long enough to catch the
        // glow at its weakest and strongest.
        for (var i = 0; i < 40; i++)
        {
            Assert.InRange(glow.Alpha, .45f, .85f);
            stage.Wait(.1);
        }
    }

    [Fact]
    public void Finished_fights_and_their_screens_are_garbage_collected()
    {
        // Weak references let the test ask about the objects without keeping them alive.
        var references = new List<WeakReference>();
        for (var i = 0; i < 10; i++)
            FightOnce();
        // The field still holds the last of the ten fights, so a new one has to take its place
        // before collecting.
        Open();
        stage.Wait(1);
        Assert.Single(stage.Root.FindDescendants<Battlefield>());
        GC.Collect();
        GC.WaitForPendingFinalizers();
        // Objects with finalizers survive the first collection, and only a second one after these
        // have run can free them and what they refer to.
        GC.Collect();
        Assert.Equal(0, references.Count(fight => fight.IsAlive));

        // In a function of its own, the temporary references are gone from the stack when it
        // returns and can't keep a fight alive.
        void FightOnce()
        {
            Open(seconds: 1);
            references.AddRange([new(fight), new(World), new(fight.Battle)]);
            stage.PressKey(Key.Space);
            // Enough for the 1 s of the fight, the alarm animation and the return to the raid.
            stage.Wait(3.5);
        }
    }

    void Open(BattleType type = BattleType.Campaign, long seconds = 90, double wait = .5)
    {
        var squads = SampleFight.Create(7);
        var settings = new BattleSettings(squads.OwnSquad, squads.EnemySquad, traps, Backgrounds.FOREST, seconds) { Type = type };
        // Goes back to the raid first, so that fights don't pile up on each other.
        views.NavigateBack(typeof(Raid));
        fight = new(settings, squads.OwnSquad.Members[0].Ground, views, result =>
        {
            results.Add(result);
            // The screen runs this step after the alarm. It reads the field only then, so it
            // leaves the fight that is open at that time.
            return () => views.NavigateBack(fight);
        });
        views.NavigateTo(fight);
        stage.Wait(wait);
    }

    void DragAndDrop(Vector2 from, Vector2 to)
    {
        stage.Drag(from, to);
        stage.Release();
        // Lets the dropped object settle before the next drag begins.
        stage.Wait(.3);
    }

    string ListPlacedTraps() => string.Join(", ", fight.PlacedTraps.Select(trap => trap.Placement));

    Vector2 GetPlacePoint(int placement) => ToCanvas(Battleground.GetUnitPosition(placement, isPlayer: true));

    Vector2 GetUnitPoint(int placement) => GetPlacePoint(placement) + new Vector2(0, 60);

    Vector2 GetTrapPoint(int placement) => ToCanvas(Battleground.GetTrapPosition(placement));

    /// <summary>
    /// The last match belongs to the newest shelf, as with World.
    /// </summary>
    Vector2 GetNichePoint(int id) => Find($"Niche {id}").Last().CanvasCenter;

    IEnumerable<Node> Find(string name) => stage.Root.FindDescendants<Node>().Where(node => node.Name == name);

    Vector2 ToCanvas(Vector3 position) => World.WorldToCanvas(new(position.X, position.Y));

    /// <summary>
    /// An empty screen beneath the fight. Tests recognise that the fight was left by this one being
    /// on top.
    /// </summary>
    [VMView<Screen>]
    sealed class Raid : ViewModel;

    sealed class Screen : View<Raid>;
}

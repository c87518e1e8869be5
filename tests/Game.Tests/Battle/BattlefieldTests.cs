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
        traps.Data.AddTrap(Snapjaw, 2);
        Open();
    }

    BattleWorld World => stage.Root.FindDescendants<BattleWorld>().Last();

    ISquadMember Unit => fight.FindUnit(3, isPlayer: true)!;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(10, 10)]
    [InlineData(2, 3)]
    [InlineData(3, 3)]
    [InlineData(null, 3)]
    public void A_dragged_unit_moves_to_a_free_place_and_returns_from_anywhere_else(int? to, int stands)
    {
        var unit = Unit;
        stage.Drag(Body(3), to is { } place ? Ground(place) : new Vector2(960, 300));
        Assert.False(World.Find(unit)!.IsVisible);
        stage.Release();
        stage.Wait(.5);
        Assert.Equal((stands, true), (unit.Placement, World.Find(unit)!.IsVisible));
        Assert.Equal(Battleground.GetUnitPosition(stands, isPlayer: true), unit.Position);
        Assert.Equal(0, Vector2.Distance(Ground(stands), World.Find(unit)!.CanvasPosition), 1f);
    }

    /// <summary>The minions stand in their default places, six of them one behind the other.</summary>
    [Fact]
    public void Clicking_the_face_of_a_minion_selects_it_even_in_a_crowd()
    {
        var crowd = new PlacementCrowd();
        stage.Show(crowd.Create());
        stage.Wait(1);
        foreach (var unit in World.Units)
        {
            var minion = (IBattleAvatar)unit.Source;
            var figure = new Figure(Figures.Find(minion.Name, minion.EvolutionLevel)) { Mirrored = !minion.IsPlayer };
            var scale = unit.Top / -figure.Look.Bounds.Top / WorldCanvas.UnitsPerWorldUnit;
            foreach (var part in (string[])["eyes", "mouth"])
            {
                stage.Click(World.WorldToCanvas(unit.Position + figure.GetSlotPosition(part) * new Vector2(scale, -scale)));
                Assert.Equal((minion.Name, part), (crowd.Fight.CurrentOpenAvatarInfoView?.Name, part));
                crowd.Fight.CloseInfo();
                stage.Wait(.3);
            }
        }
    }

    [Fact]
    public void Traps_can_be_dragged_from_the_shelf_to_the_ground_moved_there_and_put_back()
    {
        Carry(Niche(Snapjaw), TrapPlace(44));
        Assert.Equal("44", Laid());
        Carry(Niche(Snapjaw), At(new(0, 5, 0)));
        Assert.Equal("44", Laid());

        // A trap and a unit can share a place, which stays taken when one of them leaves.
        Carry(TrapPlace(44), TrapPlace(3));
        Carry(Niche(Snapjaw), TrapPlace(30));
        Carry(Niche(Snapjaw), TrapPlace(31));
        Assert.Equal("3, 30", Laid());
        fight.TryMove(fight.FindTrap(3)!, 45);
        Assert.False(fight.TryMove(fight.FindUnit(2, isPlayer: true)!, 3));

        Carry(TrapPlace(45), Niche(Snapjaw));
        Assert.Equal(("30", 2), (Laid(), traps.Data.GetAmountOfTrapType(Snapjaw)));
        stage.PressKey(Key.Space);
        Assert.Equal((1, 1), (traps.Data.GetAmountOfTrapType(Snapjaw), fight.Battle.BattleResult.TrapUses));
    }

    /// <summary>Covers drops on a taken place, between two places and between four.</summary>
    [Fact]
    public void A_trap_dropped_on_or_beside_a_taken_place_goes_to_the_nearest_free_one()
    {
        fight.TryPlaceTrap(Snapjaw, 24);
        for (var x = 0f; x <= Battleground.ColumnSpacing; x += .25f)
        {
            for (var y = 0f; y <= Battleground.RowSpacing; y += .2f)
            {
                var drop = Battleground.GetTrapPosition(24) + new Vector3(x, y, 0);
                Carry(Niche(Snapjaw), At(drop));
                var laid = Assert.Single(fight.PlacedTraps, trap => trap.Placement != 24);
                var nearest = Enumerable.Range(0, Battleground.TrapPlaceCount).Where(place => place != 24).Min(Distance);
                Assert.Equal(nearest, Distance(laid.Placement), .02f);
                fight.TrapShelf.TakeBack(laid);

                float Distance(int place) => Vector3.Distance(Battleground.GetTrapPosition(place), drop);
            }
        }
    }

    [Fact]
    public void The_trap_shelf_returns_to_its_position_after_it_was_hidden_while_sliding_in()
    {
        var place = Niche(Snapjaw);
        Open(wait: .1);
        fight.ToggleTrapShelf();
        stage.Wait(1);
        Assert.True(Niche(Snapjaw).Y < place.Y - 200);

        fight.ToggleTrapShelf();
        stage.Wait(1);
        Assert.Equal(place, Niche(Snapjaw));
    }

    /// <summary>The cupboard is smaller there, but the button that starts the fight keeps its size.</summary>
    [Fact]
    public void The_hidden_trap_shelf_can_be_opened_again_in_a_narrow_window()
    {
        stage.Window.Resize(960, 720);
        fight.ToggleTrapShelf();
        stage.Wait(1);
        stage.Click(Find("TrapShelfView").Last().FindDescendants<RoundButton>().Single().CanvasCenter);
        Assert.Equal((true, false), (fight.IsTrapShelfVisible, fight.IsBattleStarted));
    }

    [Fact]
    public void The_info_panel_of_a_unit_follows_it_when_the_window_is_resized()
    {
        stage.Click(Body(3));
        stage.Wait(.5);
        var before = Find("AvatarInfoView").Single().CanvasCenter;
        stage.Window.Resize(960, 720);
        stage.Wait(.5);
        var moved = Find("AvatarInfoView").Single().CanvasCenter;
        fight.CloseInfo();
        stage.Wait(.5);
        stage.Click(Body(3));
        stage.Wait(.5);
        Assert.Equal(Find("AvatarInfoView").Single().CanvasCenter, moved);
        Assert.NotEqual(before, moved);
    }

    [Fact]
    public void Starting_the_fight_cancels_a_drag()
    {
        var unit = Unit;
        stage.Drag(Body(3), Ground(10));
        stage.PressKey(Key.Space);
        stage.Wait(.3);
        Assert.True(World.Find(unit)!.IsVisible);
        stage.Release();
        Assert.True(fight.IsBattleStarted);
        Assert.Equal((3, true), (unit.Placement, World.Find(unit)!.IsVisible));

        Open();
        stage.Drag(Niche(Snapjaw), TrapPlace(44));
        stage.PressKey(Key.Space);
        stage.Release();
        Assert.Equal((0, 2), (fight.Battle.BattleResult.TrapUses, traps.Data.GetAmountOfTrapType(Snapjaw)));
    }

    [Fact]
    public void Escape_leaves_at_no_cost_before_the_fight_starts_and_does_nothing_afterwards()
    {
        fight.TryPlaceTrap(Snapjaw, 44);
        stage.PressKey(Key.Escape);
        Assert.True(views.IsTop(raid));
        stage.Wait(1);
        Assert.Equal((2, true), (traps.Data.GetAmountOfTrapType(Snapjaw), fight.IsDisposed));

        Open();
        stage.PressKey(Key.Space);
        stage.PressKey(Key.Escape);
        Assert.True(views.IsTop(fight));
        Assert.Empty(results);
    }

    [Fact]
    public void Leaving_an_arena_fight_needs_confirmation_and_the_popup_blocks_the_start_key()
    {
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
        stage.Click(Body(3));
        Assert.Equal((Unit, true), (fight.CurrentOpenAvatarInfoView, fight.IsBehaviourSelectorVisible));
        stage.Wait(.5);
        stage.Click(Find("AvatarBehaviourSelector").Single().FindDescendants<TextButton>().Last());
        Assert.Equal(3, Unit.SelectedBehaviourId);

        fight.ToggleInfo(Snapjaw);
        Assert.Null(fight.CurrentOpenAvatarInfoView);
        Assert.Equal((0, 1), (Find("AvatarInfoView").Count(), Find("TrapInfoView").Count()));
        stage.PressKey(Key.Escape);
        Assert.Empty(Find("TrapInfoView"));
        Assert.True(views.IsTop(fight));
    }

    [Fact]
    public void A_fight_has_the_same_hits_with_and_without_the_battlefield_screen()
    {
        var blows = new List<string>();
        Listen(fight.Battle);
        fight.TryPlaceTrap(Snapjaw, 44);
        stage.PressKey(Key.Space);
        stage.WaitUntil(() => fight.IsBattleOver, 100);

        var seen = blows.ToArray();
        blows.Clear();
        var alone = SampleFight.Create(7);
        Listen(alone);
        var shelf = new TrapShelf(alone.OwnSquad.Members[0].Ground, traps, 0);
        shelf.Place(Snapjaw, 44);
        shelf.Use(alone);
        alone.Start();
        while (!alone.IsOver)
            alone.Update((float)TestStage.FrameTime);
        Assert.InRange(seen.Length, 50, 5000);
        Assert.Equal(blows, seen);

        void Listen(Battle battle)
        {
            foreach (var (index, unit) in battle.OwnSquad.Members.Concat(battle.EnemySquad.Members).Index())
                unit.PropertyChanged += (_, change) =>
                {
                    if (change.PropertyName == "ReceiveDamage")
                        blows.Add($"{battle.Duration:0.000} {index} {((VMPropertyChangedEventArgs)change).Get<DamageTakenNotification>(1)}");
                };
        }
    }

    [Fact]
    public void The_result_is_reported_once_when_time_runs_out_and_shown_after_the_alarm_animation()
    {
        Open(seconds: 2);
        stage.PressKey(Key.Space);
        Assert.Equal("1", fight.TimerText);
        views.IsPaused = true;
        stage.Wait(5);
        views.IsPaused = false;
        Assert.False(fight.IsBattleOver);

        stage.WaitUntil(() => fight.IsBattleOver);
        Assert.True(Assert.Single(results).IsTimeout);
        Assert.True(views.IsTop(fight));
        stage.Wait(2.1);
        Assert.True(views.IsTop(raid));
        Assert.Single(results);
    }

    [Fact]
    public void Finished_fights_and_their_screens_are_garbage_collected()
    {
        var gone = new List<WeakReference>();
        for (var i = 0; i < 10; i++)
            FightOnce();
        Open();
        stage.Wait(1);
        Assert.Single(stage.Root.FindDescendants<Battlefield>());
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.Equal(0, gone.Count(fight => fight.IsAlive));

        void FightOnce()
        {
            Open(seconds: 1);
            gone.AddRange([new(fight), new(World), new(fight.Battle)]);
            stage.PressKey(Key.Space);
            stage.Wait(3.5);
        }
    }

    void Open(BattleType type = BattleType.Campaign, long seconds = 90, double wait = .5)
    {
        var squads = SampleFight.Create(7);
        var settings = new BattleSettings(squads.OwnSquad, squads.EnemySquad, traps, Backgrounds.FOREST, seconds) { Type = type };
        views.NavigateBack(typeof(Raid));
        fight = new(settings, squads.OwnSquad.Members[0].Ground, views, result =>
        {
            results.Add(result);
            return () => views.NavigateBack(fight);
        });
        views.NavigateTo(fight);
        stage.Wait(wait);
    }

    void Carry(Vector2 from, Vector2 to)
    {
        stage.Drag(from, to);
        stage.Release();
        stage.Wait(.3);
    }

    string Laid() => string.Join(", ", fight.PlacedTraps.Select(trap => trap.Placement));

    Vector2 Ground(int placement) => At(Battleground.GetUnitPosition(placement, isPlayer: true));

    Vector2 Body(int placement) => Ground(placement) + new Vector2(0, 60);

    Vector2 TrapPlace(int placement) => At(Battleground.GetTrapPosition(placement));

    Vector2 Niche(int id) => Find($"Niche {id}").Last().CanvasCenter;

    IEnumerable<Node> Find(string name) => stage.Root.FindDescendants<Node>().Where(node => node.Name == name);

    Vector2 At(Vector3 place) => World.WorldToCanvas(new(place.X, place.Y));

    [VMView<Screen>]
    sealed class Raid : ViewModel;

    sealed class Screen : View<Raid>;
}

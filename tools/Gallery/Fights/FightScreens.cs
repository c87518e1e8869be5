namespace Gallery;

/// <summary>The screen of a fight, with two placed squads and a few traps in the cupboard.</summary>
abstract class FightScreen(Backgrounds background, float seconds = 60) : Entry("Fights")
{
    public Battlefield.VM Fight { get; private set; } = null!;

    public override Node Create()
    {
        var shell = new SampleShell();
        var traps = shell.Features.Traps;
        foreach (var (id, amount) in (ReadOnlySpan<(int, int)>)[(0, 3), (1, 1), (2, 2)])
            traps.Data.AddTrap(id, amount);
        var squads = CreateSquads();
        var ground = squads.OwnSquad.Members[0].Ground;
        Fight = new(new BattleSettings(squads.OwnSquad, squads.EnemySquad, traps, background, (long)seconds)
        {
            Profiles = background == Backgrounds.COLOSSEUM ? new(new() { Name = "Soggy Turnip", ProfilePicture = 12 }, new() { Name = "Lady Mildew", ProfilePicture = 33 }) : null,
        }, ground, shell.Views)
        {
            CanChangeSpeed = true,
        };
        return shell.Show(Fight);
    }

    protected virtual Battle CreateSquads() => SampleFight.Create(7, Spread(SampleFight.Own), Spread(SampleFight.Enemies), level: 3);

    /// <summary>With space around every minion.</summary>
    static (string, int, int)[] Spread((string Name, int Step, int Place)[] squad)
    {
        int[] places = [1, 3, 13, 19, 16, 5];
        return [.. squad.Zip(places, (member, place) => (member.Name, 1, place))];
    }

    protected static Vector2 PlaceOf(Node shown, int placement, bool isPlayer = true)
    {
        var place = Battleground.GetUnitPosition(placement, isPlayer);
        return shown.FindDescendants<BattleWorld>().First().WorldToCanvas(new(place.X, place.Y));
    }
}

sealed class Placement() : FightScreen(Backgrounds.SWAMP)
{
    public override void Use(TestStage stage, Node shown) => stage.MovePointer(PlaceOf(shown, 3) + new Vector2(0, 60));
}

/// <summary>Nine fully evolved minions on each side, in their default places.</summary>
abstract class Crowd(Backgrounds background) : FightScreen(background)
{
    protected override Battle CreateSquads() => SampleFight.Create(7, Grown("Gerkin", "Splashington", "Clawdette", "Snuffwick", "Duskworth", "Hopsnipe", "Mossback", "Boohilda", "Granny Gnash"),
        Grown("Chipfrost", "Winkwick", "Furnagut", "Slabbert", "Toastfang", "Filchfur", "Owlbert", "Nibknuckle", "Bob"), level: 60);

    static (string, int, int)[] Grown(params string[] names) => [.. names.Select((name, place) => (name, 2, place))];
}

/// <summary>No minion may hide the face of another.</summary>
sealed class PlacementCrowd() : Crowd(Backgrounds.SWAMP);

sealed class FightCrowd() : Crowd(Backgrounds.COLOSSEUM)
{
    public override void Use(TestStage stage, Node shown)
    {
        Fight.StartBattle();
        stage.Wait(3);
    }
}

/// <summary>With the information about one of the player's minions.</summary>
sealed class PlacementUnit() : FightScreen(Backgrounds.CASTLE)
{
    public override void Use(TestStage stage, Node shown) => stage.Click(PlaceOf(shown, 3) + new Vector2(0, 60));
}

/// <summary>With the information about an enemy.</summary>
sealed class PlacementEnemy() : FightScreen(Backgrounds.GLACIER)
{
    public override void Use(TestStage stage, Node shown) => stage.Click(PlaceOf(shown, 3, isPlayer: false) + new Vector2(0, 60));
}

/// <summary>A minion is dragged to another place.</summary>
sealed class PlacementDrag() : FightScreen(Backgrounds.DESERT)
{
    public override void Use(TestStage stage, Node shown) => stage.Drag(PlaceOf(shown, 3) + new Vector2(0, 60), PlaceOf(shown, 10));
}

/// <summary>One trap is laid, the next one is being dragged.</summary>
sealed class PlacementTrapDrag() : FightScreen(Backgrounds.LAVA)
{
    public override void Use(TestStage stage, Node shown)
    {
        Fight.TryPlaceTrap(0, 44);
        Fight.TryPlaceTrap(1, 30);
        stage.Step();
        var place = Battleground.GetTrapPosition(45);
        var niche = shown.FindDescendants<Node>().First(node => node.Name == "Niche 2");
        stage.Drag(niche.CanvasCenter, shown.FindDescendants<BattleWorld>().First().WorldToCanvas(new(place.X, place.Y)));
    }
}

/// <summary>With the information about a laid trap.</summary>
sealed class PlacementTrap() : FightScreen(Backgrounds.CAVE)
{
    public override void Use(TestStage stage, Node shown)
    {
        Fight.TryPlaceTrap(1, 46);
        stage.Step();
        Fight.ToggleInfo(Fight.PlacedTraps[0]);
        stage.Wait(.4);
    }
}

sealed class LastSeconds() : FightScreen(Backgrounds.LAVA, 16)
{
    public override void Use(TestStage stage, Node shown)
    {
        Fight.StartBattle();
        Fight.ToggleSpeed();
        stage.Wait(5);
    }
}

sealed class TimesUp() : FightScreen(Backgrounds.SWAMP, 4)
{
    public override void Use(TestStage stage, Node shown)
    {
        Fight.StartBattle();
        stage.Wait(4.6);
    }
}

sealed class ArenaFight() : FightScreen(Backgrounds.COLOSSEUM)
{
    public override void Use(TestStage stage, Node shown)
    {
        Fight.StartBattle();
        stage.Wait(3);
    }
}

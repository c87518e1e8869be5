/*
 * Prepares a complete fight screen from sample squads, traps and a background, and leaves it
 * before the start of the battle. Derived classes choose the background and the time limit, may
 * replace the squads, and act in Use through the fight or the pointer. Use relies on Create, which
 * stores the fight and shows it. Positions on the ground are turned into canvas positions by the
 * world that is shown, so pointer actions need the finished screen.
 */
namespace Gallery;

/// <summary>The screen of a fight, with two placed squads and a few traps on the shelf.</summary>
abstract class FightScreen(Backgrounds background, int seconds = 60) : Entry("Fights")
{
    /// <summary>
    /// Null until Create has run. Derived classes use it to start the battle or to place traps
    /// without the pointer.
    /// </summary>
    public Battlefield.VM Fight { get; private set; } = null!;

    public override Node Create()
    {
        var shell = new SampleShell();
        var traps = shell.Features.Traps;
        // Pairs of a trap's id and its amount: three of trap 0, one of trap 1, two of trap 2. The
        // classes below place traps with these ids.
        foreach (var (id, amount) in (ReadOnlySpan<(int, int)>)[(0, 3), (1, 1), (2, 2)])
            traps.Data.AddTrap(id, amount);
        var squads = CreateSquads();
        // Taken from the first member, so the player's squad must not be empty.
        var ground = squads.OwnSquad.Members[0].Ground;
        // Only the Colosseum gets the two profiles; on other backgrounds they are null.
        var settings = new BattleSettings(squads.OwnSquad, squads.EnemySquad, traps, background, seconds)
        {
            Profiles = background == Backgrounds.COLOSSEUM
                ? new(new() { Name = "Soggy Turnip", ProfilePicture = 12 }, new() { Name = "Lady Mildew", ProfilePicture = 33 })
                : null,
        };
        Fight = new(settings, ground, shell.Views) { CanChangeSpeed = true };
        return shell.Show(Fight);
    }

    /// <summary>
    /// Supplies both squads. An override must return at least one minion for the player, because
    /// Create reads the ground from it.
    /// </summary>
    protected virtual Battle CreateSquads() => SampleFight.Create(7, SpreadOut(SampleFight.Own), SpreadOut(SampleFight.Enemies), level: 3);

    /// <summary>Places the minions so that there is space around each.</summary>
    static (string, int, int)[] SpreadOut((string Name, int Step, int Place)[] squad)
    {
        // Zip stops at the shorter list, so a seventh minion would be dropped. Name is all that is
        // kept of a member: its step becomes 1 and its place the next number here, so the second
        // member stands at 3.
        int[] placements = [1, 3, 13, 19, 16, 5];
        return [.. squad.Zip(placements, (member, placement) => (member.Name, 1, placement))];
    }

    /// <summary>Where a minion with this placement stands, in canvas units.</summary>
    protected static Vector2 GetUnitPosition(Node shown, int placement, bool isPlayer = true)
    {
        // Goes from the placement to a position in the world and from there to the canvas. The
        // first world found below the shown node is used.
        var position = Battleground.GetUnitPosition(placement, isPlayer);
        return shown.FindDescendants<BattleWorld>().First().WorldToCanvas(new(position.X, position.Y));
    }
}

sealed class Placement() : FightScreen(Backgrounds.SWAMP)
{
    /// <summary>
    /// Placement 3 is taken by the second minion of the squad. The 60 units move the pointer from
    /// the spot where it stands up to its body.
    /// </summary>
    public override void Use(TestStage stage, Node shown) => stage.MovePointer(GetUnitPosition(shown, 3) + new Vector2(0, 60));
}

/// <summary>Nine fully evolved minions on each side, with the first nine placements.</summary>
abstract class Crowd(Backgrounds background) : FightScreen(background)
{
    /// <summary>
    /// Replaces the spread-out squads, since six placements aren't enough for nine minions.
    /// </summary>
    protected override Battle CreateSquads() => SampleFight.Create(
        seed: 7,
        CreateSquad("Gerkin", "Splashington", "Clawdette", "Snuffwick", "Duskworth", "Hopsnipe", "Mossback", "Boohilda", "Granny Gnash"),
        CreateSquad("Chipfrost", "Winkwick", "Furnagut", "Slabbert", "Toastfang", "Filchfur", "Owlbert", "Nibknuckle", "Bob"),
        level: 60);

    /// <summary>
    /// The index of a name is its placement, so nine names take 0 to 8, and each minion gets step
    /// 2.
    /// </summary>
    static (string, int, int)[] CreateSquad(params string[] names) => [.. names.Select((name, placement) => (name, 2, placement))];
}

/// <summary>No minion may hide the face of another.</summary>
sealed class PlacementCrowd() : Crowd(Backgrounds.SWAMP);

/// <summary>
/// The same crowd as in PlacementCrowd, but three seconds into the battle and in the Colosseum, so
/// with profiles.
/// </summary>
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
    public override void Use(TestStage stage, Node shown) => stage.Click(GetUnitPosition(shown, 3) + new Vector2(0, 60));
}

/// <summary>With the information about an enemy.</summary>
sealed class PlacementEnemy() : FightScreen(Backgrounds.GLACIER)
{
    /// <summary>
    /// The enemies are spread out over the same placements, so 3 is taken on their side too.
    /// </summary>
    public override void Use(TestStage stage, Node shown) => stage.Click(GetUnitPosition(shown, 3, isPlayer: false) + new Vector2(0, 60));
}

/// <summary>A minion is dragged to another place.</summary>
sealed class PlacementDrag() : FightScreen(Backgrounds.DESERT)
{
    /// <summary>
    /// Placement 10 is not among those of SpreadOut, so the minion is dragged to a free place. No
    /// release follows, and the picture shows it on its way.
    /// </summary>
    public override void Use(TestStage stage, Node shown) => stage.Drag(GetUnitPosition(shown, 3) + new Vector2(0, 60), GetUnitPosition(shown, 10));
}

/// <summary>Two traps are placed, and another is being dragged.</summary>
sealed class PlacementTrapDrag() : FightScreen(Backgrounds.LAVA)
{
    public override void Use(TestStage stage, Node shown)
    {
        // These two are placed through the fight and not by dragging, which leaves the pointer
        // free for the third.
        Fight.TryPlaceTrap(0, 44);
        Fight.TryPlaceTrap(1, 30);
        // Runs the stage on once, so that the shelf can follow the two placed traps before a niche
        // is looked up.
        stage.Step();
        var position = Battleground.GetTrapPosition(45);
        // Found by the name of its node, so First throws if the shelf names its niches
        // differently.
        var niche = shown.FindDescendants<Node>().First(node => node.Name == "Niche 2");
        // Position 45 is neither of the two used above, so the dragged trap doesn't land on
        // another.
        stage.Drag(niche.CanvasCenter, shown.FindDescendants<BattleWorld>().First().WorldToCanvas(new(position.X, position.Y)));
    }
}

/// <summary>With the information about a placed trap.</summary>
sealed class PlacementTrap() : FightScreen(Backgrounds.CAVE)
{
    public override void Use(TestStage stage, Node shown)
    {
        Fight.TryPlaceTrap(1, 46);
        stage.Step();
        // The trap placed above is the only one, so it has index 0. If it couldn't be placed, the
        // list would be empty and this would throw.
        Fight.ToggleInfo(Fight.PlacedTraps[0]);
        // Gives the information time to appear.
        stage.Wait(.4);
    }
}

/// <summary>
/// The limit is 16 seconds and not the default 60, so a short wait after the change of speed is
/// enough to come much closer to the end.
/// </summary>
sealed class LastSeconds() : FightScreen(Backgrounds.LAVA, 16)
{
    public override void Use(TestStage stage, Node shown)
    {
        Fight.StartBattle();
        Fight.ToggleSpeed();
        stage.Wait(5);
    }
}

/// <summary>
/// Waits .6 seconds longer than the limit of 4, so the picture shows what follows when the time is
/// over.
/// </summary>
sealed class TimesUp() : FightScreen(Backgrounds.SWAMP, 4)
{
    public override void Use(TestStage stage, Node shown)
    {
        Fight.StartBattle();
        stage.Wait(4.6);
    }
}

/// <summary>
/// The Colosseum is what brings in the two profiles. Unlike FightCrowd, it keeps the small squads
/// that are spread out.
/// </summary>
sealed class ArenaFight() : FightScreen(Backgrounds.COLOSSEUM)
{
    public override void Use(TestStage stage, Node shown)
    {
        Fight.StartBattle();
        stage.Wait(3);
    }
}

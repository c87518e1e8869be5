/*
 * Sets up a seeded fight with the configured traps in a column between the squads, and hands it to
 * a BattleNode to play.
 */
namespace Gallery;

/// <summary>Minions walk into all four kinds of traps.</summary>
sealed class TrapYard() : Entry("Fights")
{
    public override double ScreenshotDelay => 2.4;

    public override Node Create()
    {
        var battle = SampleFight.Create(3, [("Bob", 2, 17), ("Bob", 2, 18), ("Bob", 2, 20), ("Bob", 2, 21)],
            [("Nibknuckle", 1, 0), ("Snuffwick", 1, 2), ("Toastfang", 1, 3), ("Chipfrost", 1, 5), ("Filchfur", 1, 7), ("Clatterby", 1, 9)]);
        // The traps must be on the same ground as the fighters.
        var ground = battle.OwnSquad.Members[0].Ground;
        var traps = ShippedConfiguration.Shared.Traps.Traps.Select((config, i) =>
        {
            var trap = new Trap(ground, config, 10);
            trap.MoveTo(new(.4f, 2.1f - i * 1.45f, 0));
            return trap;
        });
        // Spreading runs the lazy query once, which creates the traps at heights 2.1, .65, -.8 and
        // so on.
        battle.UpdateTraps([.. traps]);
        return new BattleNode(battle, Backgrounds.CASTLE);
    }
}

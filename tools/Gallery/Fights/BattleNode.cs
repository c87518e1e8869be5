/*
 * Connects a battle to a world that draws it, starts the battle at once, and advances it in each
 * update by the time of the frame.
 */
namespace Gallery;

/// <summary>Runs a fight and shows it.</summary>
sealed class BattleNode : Node
{
    public BattleNode(Battle battle, Backgrounds background)
    {
        Battle = battle;
        PinnedTo = Anchors.Fill;
        Children = [World = new BattleWorld(background)];
        // The world is connected before the start, so that it is there for whatever the start sets
        // off.
        World.Show(battle);
        battle.Start();
    }

    public Battle Battle { get; }

    public BattleWorld World { get; }

    protected override void OnUpdate() => Battle.Update(Stage!.Loop.DeltaTime);
}

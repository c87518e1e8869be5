using Brindlefog.Balance;
using Gallery;

namespace Brindlefog.Bench;

/// <summary>The busiest fight there is: 22 against 22 at double speed, with everything that minions know.</summary>
sealed class BattleScene : IDisposable
{
    const int Seed = 4;

    readonly RandomFights fights = new(ShippedConfiguration.Whole.Avatars, withStrangers: false);
    readonly BattleWorld world;
    Battle battle = null!;

    public BattleScene()
    {
        // Some of its numbers are words.
        Sample.Speak("en");
        FigureLibrary.Shared.WaitsForPictures = ParticleLibrary.Shared.WaitsForPictures = true;
        world = Stage.Show(new BattleWorld(Backgrounds.COLOSSEUM));
        Begin();
    }

    public TestStage Stage { get; } = new();

    public bool IsOver => battle.IsOver;

    /// <summary>Whether nothing began, hit, ended or died in the last step.</summary>
    public bool WasQuiet { get; private set; }

    /// <summary>The same fight from its start.</summary>
    public void Begin()
    {
        battle = fights.Begin(Seed, squadSize: 22);
        battle.Speed = Battle.MaxSpeed;
        world.Show(battle);
        foreach (var unit in battle.OwnSquad.Members.Concat(battle.EnemySquad.Members))
        {
            unit.OnHitAction += (_, _) => WasQuiet = false;
            unit.Effects.OnAdded += (_, _) => WasQuiet = false;
            unit.Effects.OnRemoved += _ => WasQuiet = false;
            unit.Projectiles.OnAdded += (_, _) => WasQuiet = false;
            unit.Projectiles.OnRemoved += _ => WasQuiet = false;
            unit.PropertyChanged += (_, change) =>
                WasQuiet &= change.PropertyName is not ("ReceiveDamage" or "ReceiveHealing" or nameof(unit.CurrentAction) or nameof(unit.IsDead));
        }
    }

    public void Move()
    {
        WasQuiet = true;
        battle.Update(1 / 60f);
    }

    public void Dispose() => Stage.Dispose();
}

using Brindlefog.Balance;
using Gallery;

namespace Brindlefog.Bench;

/// <summary>The busiest possible fight: 22 against 22 at double speed, with every skill.</summary>
sealed class BattleScene : IDisposable
{
    const int Seed = 4;

    readonly RandomFights fights = new(ShippedConfiguration.Shared.Avatars, withStrangers: false);
    readonly BattleWorld world;
    Battle battle = null!;

    public BattleScene()
    {
        // Fights show words too, which need a language.
        Sample.LoadTexts("en");
        FigureLibrary.Shared.WaitsForPictures = ParticleLibrary.Shared.WaitsForPictures = true;
        world = Stage.Show(new BattleWorld(Backgrounds.COLOSSEUM));
        Begin();
    }

    public TestStage Stage { get; } = new();

    public bool IsOver => battle.IsOver;

    /// <summary>True if nothing began, hit, ended or died in the last step.</summary>
    public bool WasQuiet { get; private set; }

    /// <summary>Starts the fight, which is the same every time.</summary>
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

    public void Update()
    {
        WasQuiet = true;
        battle.Update(1 / 60f);
    }

    public void Dispose() => Stage.Dispose();
}

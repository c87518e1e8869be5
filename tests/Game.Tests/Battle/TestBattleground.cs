/*
 * Sets up small fights for the tests of skills and traps. AddOwn and AddEnemy go through Add,
 * which makes a config, a generator and a unit for one minion and puts it into the squad of its
 * side. A test then runs a whole fight with Begin or a single skill with Use.
 */
namespace Brindlefog.Tests;

/// <summary>
/// A battleground with minions made of a few numbers. Without speed and skills they stand still and do nothing, so that only the skills
/// that a test uses have an effect.
/// </summary>
sealed class TestBattleground
{
    /// <summary>
    /// Stands in for a skill that the test leaves out. The SummonId of -1 cannot match a minion, as
    /// the shard ids here count up from 0.
    /// </summary>
    static readonly ActionConfig harmless = new() { EffectType = ActionType.Damage, SummonId = -1 };

    int minionCount;

    public Squad Own { get; } = new();

    public Squad Enemies { get; } = new();

    public Battleground Ground { get; } = new(new RandomGenerator(1));

    /// <summary>
    /// Units read this and NobodyDies through lambdas, so a test can still change both after adding
    /// them.
    /// </summary>
    public StatBonus Bonus { get; set; } = new(1, 1, 1, 1);

    public bool NobodyDies { get; set; }

    public static ActionConfig Skill(
        ActionType type, float value = 10, float range = 5, int targets = 1, float duration = 4, float area = 0, float delay = 0,
        float cooldown = 10, int summonId = -1) => new()
        {
            EffectType = type,
            Value = value,
            Range = range,
            Targets = targets,
            Duration = duration,
            Area = area,
            Delay = delay,
            Cooldown = cooldown,
            SummonId = summonId,
        };

    public BattleAvatar AddOwn(float x, float y = 0, ActionConfig? attack = null, ActionConfig? special = null, float health = 1000,
        float speed = 0, float crit = 0, float evade = 0, AvatarType type = AvatarType.Tank) =>
        Add(true, x, y, attack, special, health, speed, crit, evade, type);

    public BattleAvatar AddEnemy(float x, float y = 0, ActionConfig? attack = null, ActionConfig? special = null,
        float health = 1000, float speed = 0, float crit = 0, float evade = 0, AvatarType type = AvatarType.Tank) =>
        Add(false, x, y, attack, special, health, speed, crit, evade, type);

    /// <summary>
    /// The default duration is long enough to keep the time limit out of short tests.
    /// </summary>
    public Battle Begin(float duration = 1000)
    {
        var battle = new Battle(Ground, Own, Enemies, duration);
        battle.Start();
        return battle;
    }

    /// <summary>Makes the unit use a skill now and waits until all projectiles have arrived. No time passes for other units.</summary>
    public ActionBehaviour Use(BattleAvatar unit, ActionConfig config, float boost = 1)
    {
        // The squads are seen from the unit's side, its own first and its opponents second.
        // Setting them here lets Use work without Begin.
        unit.InitializeSquads(unit.IsPlayer ? Own : Enemies, unit.IsPlayer ? Enemies : Own);
        var skill = ActionFactory.ForAction(unit, config, () => boost, (_, _) => { }, SpecialActionType.DefaultSpecial);
        skill.NoStartDelay();
        skill.Perform();
        // Takes off the delay plus a little, for example 0.16 for a delay of 0.15, so that the
        // second Perform comes just after the delay has run out.
        skill.ReduceTimer(config.Delay + 0.01f);
        skill.Perform();
        // A projectile that arrives can launch another one a frame later.
        for (var quietFrames = 0; quietFrames < 2; quietFrames = unit.Projectiles.Count > 0 ? 0 : quietFrames + 1)
            unit.Update(0.01f);
        return skill;
    }

    BattleAvatar Add(bool isPlayer, float x, float y, ActionConfig? attack, ActionConfig? special, float health, float speed,
        float crit, float evade, AvatarType type)
    {
        var config = new AvatarConfig
        {
            ShardId = minionCount++,
            Type = type,
            Faction = AvatarFaction.Beasts,
            Health = health,
            Speed = speed,
            CritChance = crit,
            EvadeChance = evade,
            Attack = attack ?? harmless,
            Special = special ?? harmless,
        };
        // This generator knows only the config of this unit, so a summonId in its skills can only
        // refer to the unit's own ShardId: 0 for the first minion added, 1 for the second.
        var generator = new SquadGenerator(CreateGenerator(config), Ground, () => Bonus, () => NobodyDies, () => NobodyDies);
        var avatar = CreateGenerator(config).Generate(config.ShardId, 0, 0, 0, 0, 0, []);
        var squad = isPlayer ? Own : Enemies;
        var unit = new BattleAvatar(
            Ground, isPlayer, avatar, null, generator.GetCreateSummonFunction(squad), () => Bonus, () => NobodyDies, null);
        unit.MoveTo(new Vector3(x, y, 0));
        squad.Add(unit);
        return unit;
    }

    /// <summary>
    /// The only progression has a single level made of ones, so the numbers of a test arrive
    /// unchanged: a health of 1000 gives a unit with 1000 Health.
    /// </summary>
    static AvatarGenerator CreateGenerator(AvatarConfig config) => new(
        new AvatarsConfig
        {
            Avatars = [config],
            Progressions = [new() { Levels = [new(1, 1, new(1, 1, 1, 1), new(1, 1, 1, 1))] }],
        },
        new ArtefactGenerator(new ArtefactsConfig()));
}

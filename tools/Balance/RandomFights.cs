/*
 * Builds fights from a seed and plays them to find impossible states and exceptions. The
 * constructor combines the real minions with artificial ones in a single generator. Begin derives
 * the ground, both squads and the started battle from the seed, and Check advances that battle
 * frame by frame, letting FindFault examine every squad member after each frame. Whatever is drawn
 * at random must depend only on the seed, or a reported fault couldn't be repeated.
 */
namespace Brindlefog.Balance;

/// <summary>
/// Random fights that no designer would think of, to find faults. Squads have any minions at any level and evolution step, and artificial
/// minions with every kind of skill. A seed always gives the same fight. Thread-safe.
/// </summary>
public sealed class RandomFights
{
    /// <summary>
    /// From 120 frames a second down to fewer than 3, since long frames can reveal errors that
    /// short ones hide.
    /// </summary>
    static readonly float[] frameTimes = [1 / 120f, 1 / 60f, 1 / 30f, 0.1f, 0.35f];

    readonly AvatarGenerator generator;
    readonly int[] shardIds;

    /// <param name="withStrangers">Whether there are artificial minions.</param>
    public RandomFights(AvatarsConfig cast, bool withStrangers)
    {
        // A new configuration, so the strangers never enter the one that the caller passed in. The
        // other tables are shared with it.
        var config = new AvatarsConfig
        {
            Avatars = [.. cast.Avatars, .. withStrangers ? CreateStrangers(cast) : []],
            Progressions = cast.Progressions,
            ShardRequirements = cast.ShardRequirements,
            Costs = cast.Costs,
            AbilityCosts = cast.AbilityCosts,
            Specialization = cast.Specialization,
        };
        generator = new(config, new ArtefactGenerator(new ArtefactsConfig()));
        // Without Distinct, an ID that several entries share would be drawn more often than
        // others.
        shardIds = [.. config.Avatars.Select(avatar => avatar.ShardId).Distinct()];
    }

    public Battle Begin(int seed, int? squadSize = null) => Begin(seed, squadSize, out _);

    /// <summary>Runs a fight to its end and 30 frames beyond.</summary>
    /// <returns>The first fault, or null if there was none.</returns>
    public string? Check(int seed)
    {
        var fight = Begin(seed, null, out var squads);
        // A second generator, so that drawing the frame time and speed doesn't advance the one of
        // the battleground. Begin thus gives the same fight with or without Check.
        var random = new RandomGenerator(seed);
        var frameTime = frameTimes[random.Range(0, frameTimes.Length)];
        fight.Speed = random.Range(1f, 2f);
        try
        {
            // The counter rises only while the fight is over, so the loop relies on every fight
            // coming to an end. The extra frames catch faults that appear only after the decision.
            for (var framesAfterEnd = 0; framesAfterEnd < 30; framesAfterEnd += fight.IsOver ? 1 : 0)
            {
                fight.Update(frameTime);
                foreach (var member in squads.SelectMany(squad => squad.Members))
                    if (FindFault(member) is { } fault)
                        return $"seed {seed}: {((IBattleAvatar)member).Name} {fault}";
            }
        }
        catch (Exception exception)
        {
            // Exceptions become faults as well, so one broken fight neither stops the others nor
            // loses its seed.
            return $"seed {seed}: {exception}";
        }
        return null;
    }

    static string? FindFault(ISquadMember member)
    {
        // Written so that NaN fails too.
        if (!(member.Health >= 0 && member.Health <= member.MaxHealth))
            return $"has {member.Health} of {member.MaxHealth} health";
        // Clamp moves a position only if it's outside the battleground, so any difference means
        // that the member has left it.
        if (member.Position != Battleground.Clamp(member.Position))
            return $"stands at {member.Position}";
        float[] boosts =
        [
            member.AttackBoost, member.SpecialBoost, member.SpeedBoost, member.AccuracyBoost, member.CritChanceBoost,
            member.EvadeChanceBoost, member.DamageReduction,
        ];
        // Zero counts as a fault as well as negative numbers and infinity. NaN fails because no
        // comparison with it is true.
        return boosts.All(boost => boost > 0 && float.IsFinite(boost)) ? null : $"has the boosts {string.Join(", ", boosts)}";
    }

    /// <summary>A minion for each kind of skill, with numbers that make little sense.</summary>
    static IEnumerable<AvatarConfig> CreateStrangers(AvatarsConfig cast)
    {
        // A fixed seed of its own gives the same strangers in every run. Otherwise the seed of a
        // fight wouldn't be enough to repeat it.
        var random = new RandomGenerator(217);
        // New IDs start above the highest in use, so no stranger shares one with a real minion:
        // after 60 comes 61.
        var shardId = cast.Avatars.Max(avatar => avatar.ShardId);
        foreach (var kind in Enum.GetValues<ActionType>().Where(ActionFactory.IsKnown))
        {
            shardId++;
            // The initializers draw their numbers in the order in which they are written.
            // Reordering or adding one changes the strangers, and with them the fights that known
            // seeds stand for. The type is 1, 2 or 4, a single bit.
            yield return new()
            {
                ShardId = shardId,
                Name = $"Stranger with {kind}",
                Type = (AvatarType)(1 << random.Range(0, 3)),
                Faction = AvatarFaction.Undead,
                Rarity = Rarity.Common,
                Health = random.Range(1f, 1000f),
                Speed = random.Range(0f, 9f),
                CritChance = random.Range(0f, 150f),
                EvadeChance = random.Range(0f, 90f),
                Attack = CreateSkill(kind),
                Special = CreateSkill(kind),
            };
        }

        // The exponent is drawn evenly, so small values are as frequent as huge ones: 0 gives 0, 2
        // gives 99, and 5 would give 99,999.
        ActionConfig CreateSkill(ActionType kind) => new()
        {
            EffectType = kind,
            Value = MathF.Pow(10, random.Range(0f, 5f)) - 1,
            Range = random.Range(0f, 20f),
            Cooldown = random.Range(0f, 5f),
            Duration = random.Range(0f, 9f),
            Targets = random.Range(0, 30),
            Area = random.Range(0f, 9f),
            Delay = random.Range(0f, 2f),
            SummonId = random.Range(0, 50),
            SummonEvo = random.Range(0, 3),
        };
    }

    Battle Begin(int seed, int? squadSize, out ISquad[] squads)
    {
        var ground = new Battleground(new RandomGenerator(seed));
        var squadGenerator = new SquadGenerator(generator, ground);
        // Both squads draw from the generator of the same battleground, so the player's squad has
        // to be built first for a seed to keep its meaning.
        squads = [BuildSquad(true), BuildSquad(false)];
        var fight = new Battle(ground, squads[0], squads[1], 120);
        fight.Start();
        return fight;

        ISquad BuildSquad(bool isPlayer)
        {
            var group = new AvatarGroupData();
            // One level from 0 to 150 for the whole squad, used for all four upgrades of each
            // minion.
            var level = ground.Random.Range(0, 151);
            var avatars = new List<IAvatar>();
            // Sizes from 0 to 22, so empty squads are tested too. A given size skips this draw,
            // which shifts all later ones: the same seed then leads to different minions.
            foreach (var placement in squadGenerator.GetRandomSquadPlacementPositions(squadSize ?? ground.Random.Range(0, 23)))
            {
                // Each minion gets an evolution step from 0 to 2 and two artefacts. The division
                // drops the remainder, so level 137 gives artefacts of level 13, and squads below
                // level 10 get level 0.
                var avatar = generator.Generate(
                    shardIds[ground.Random.Range(0, shardIds.Length)], ground.Random.Range(0, 3), level, level, level, level,
                    [new(ground.Random.Range(0, 2), 0, level / 10), new(ground.Random.Range(0, 2), 1, level / 10)]);
                avatars.Add(avatar);
                group.AddEntry(avatar, placement);
            }
            var squad = squadGenerator.Generate(avatars, group, isPlayer);
            Battleground.LineUp(squad, isPlayer);
            return squad;
        }
    }
}

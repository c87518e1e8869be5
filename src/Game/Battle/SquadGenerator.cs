namespace Brindlefog;

/// <summary>Creates all squads: the player's, those of other players, and the enemies in raids. Also adds summoned minions.</summary>
/// <param name="statBonusFunc">Returns the current external bonuses for the player's minions.</param>
/// <param name="minionsCannotDieFunc">While it returns true, the minions of the player and of other players can't die.</param>
/// <param name="enemiesCannotDieFunc">The same for enemies in raids.</param>
/// <param name="showBehaviourIconFunc">
/// Whether the selected behaviour of the player's units is shown. It is never shown for enemies.
/// </param>
public sealed class SquadGenerator(
    AvatarGenerator avatarGenerator, Battleground ground, Func<StatBonus>? statBonusFunc = null,
    Func<bool>? minionsCannotDieFunc = null, Func<bool>? enemiesCannotDieFunc = null, Func<bool>? showBehaviourIconFunc = null)
{
    static readonly StatBonus noBonus = new(1, 1, 1, 1);

    /// <summary>A minimal configuration, because enemies' artefacts are never upgraded or sold.</summary>
    static readonly ArtefactProgressionConfig enemyArtefactLevels = new()
    {
        UpgradeSoulCosts = [1],
        PowerFactor = [1],
        SellPrice = [1],
        SlotCosts = [new(Currency.Soul, 1)],
    };

    public Battleground Ground => ground;

    /// <summary>The minions of the group, with its placement.</summary>
    public ISquad Generate(IEnumerable<IAvatar> allAvatars, AvatarGroupData group, bool isPlayer)
    {
        var squad = new Squad();
        var members = group.AvatarIDs.ToHashSet();
        foreach (var avatar in allAvatars.Where(avatar => members.Contains(avatar.Id)))
            Add(squad, avatar, group, isPlayer, isPlayer ? statBonusFunc : null, minionsCannotDieFunc);
        return squad;
    }

    /// <summary>Another player's arena squad. Invalid minions are left out, because published data can't be trusted.</summary>
    /// <param name="isPlayer">Whether it fights on the player's side.</param>
    public ISquad Generate(PublicGameData published, bool isPlayer)
    {
        var placements = published.ArenaGroup.Members.DistinctBy(member => member.AvatarID)
            .ToDictionary(member => member.AvatarID, member => member.Placement);
        var avatars = published.ArenaMinions
            .Where(minion => placements.ContainsKey(minion.Id) && avatarGenerator.IsConfigured(minion))
            .DistinctBy(minion => minion.Id).Take(Battleground.PositionSlotCount).Select(CreateAvatar).ToList();
        var group = new AvatarGroupData();
        foreach (var avatar in avatars.Where(avatar => placements[avatar.Id] is >= 0 and < Battleground.PositionSlotCount))
            group.AddEntry(avatar, placements[avatar.Id]);
        // Minions that have a place keep it. Those with an invalid one get the first free places.
        foreach (var avatar in avatars)
            group.AddEntry(avatar, () => Battleground.PositionSlotCount);
        return Generate(avatars, group, isPlayer);

        Avatar CreateAvatar(AvatarData minion)
        {
            foreach (var special in minion.EvolutionSpecials)
                special.Level = Math.Max(0, special.Level);
            if (minion.Artefacts.Count > Avatar.SlotCount)
                minion.Artefacts.RemoveRange(Avatar.SlotCount, minion.Artefacts.Count - Avatar.SlotCount);
            return avatarGenerator.Generate(minion);
        }
    }

    /// <summary>The enemies of a raid stage. The same seed gives the same enemies, but each call places them randomly.</summary>
    public ISquad Generate(RaidStageConfig stage, int avatarSeed)
    {
        var config = stage.Avatars;
        var enemies = SelectEnemies(config, new RandomGenerator(avatarSeed));
        var placements = GetRandomSquadPlacementPositions(enemies.Count);
        var group = new AvatarGroupData();
        var squad = new Squad();
        foreach (var ((shardId, evolutionLevel), placement) in enemies.Zip(placements))
        {
            var avatar = avatarGenerator.Generate(
                shardId, evolutionLevel, config.HpLevel, config.SpeedLevel, config.AttackLevel, config.SpecialLevel, []);
            Equip(avatar, stage.Artefact);
            group.AddEntry(avatar, placement);
            Add(squad, avatar, group, isPlayer: false, statBonus: null, enemiesCannotDieFunc);
        }
        return squad;
    }

    /// <summary>Distinct places in random order.</summary>
    public IReadOnlyList<int> GetRandomSquadPlacementPositions(int count) =>
        [.. Shuffle(Enumerable.Range(0, Battleground.PositionSlotCount), ground.Random).Take(count)];

    /// <summary>Returns the function with which units of this squad summon others. Summoned minions join the squad.</summary>
    public BattleAvatar.CreateSummonFunc GetCreateSummonFunction(ISquad squad) =>
        (summoner, shardId, evolutionLevel, level, position) =>
        {
            var avatar = avatarGenerator.GenerateSummon(shardId, evolutionLevel, level(summoner), summoner);
            var summoned = Join(squad, summoner, avatar, summoner.StatBonusFunc, position);
            summoned.SetBehaviour(new AggressiveBehaviour(summoned));
            return summoned;
        };

    /// <summary>Adds a summoned minion during the fight. It gets the effects of its summoner for their remaining duration.</summary>
    public BattleAvatar Join(
        ISquad squad, ISquadMember summoner, IAvatar avatar, Func<StatBonus> statBonus, Vector3 position)
    {
        var unit = new BattleAvatar(
            ground, summoner.IsPlayer, avatar, group: null, createSummon: null, statBonus, cannotDieFunc: () => false, showBehaviourIconFunc: null);
        // Must come before the effects, because these can include a shell, and a unit in a shell can't move.
        unit.MoveTo(position);
        foreach (var effect in summoner.Effects)
            unit.ApplyEffect(effect.Copy());
        squad.Add(unit);
        // A hexed summoner's own squad is the other side. The minion gets the same hex, and needs the right squads for the time
        // after it.
        unit.InitializeSquads(squad, summoner.IsHexed ? summoner.CurrentOwnSquad : summoner.CurrentEnemySquad);
        return unit;
    }

    void Add(
        ISquad squad, IAvatar avatar, AvatarGroupData group, bool isPlayer, Func<StatBonus>? statBonus, Func<bool>? cannotDie) =>
        squad.Add(new BattleAvatar(
            ground, isPlayer, avatar, group, GetCreateSummonFunction(squad), statBonus ?? (() => noBonus),
            cannotDie ?? (() => false), isPlayer ? showBehaviourIconFunc : null));

    List<(int ShardId, int EvolutionLevel)> SelectEnemies(RaidStageAvatarConfig config, RandomGenerator random)
    {
        var enemies = config.ExplicitConfigs
            .Select(enemy => (avatarGenerator.NameToShardId(enemy.Name, enemy.EvolutionLevel), enemy.EvolutionLevel))
            .ToList();
        foreach (var filter in config.GeneratorConfigs)
            enemies.AddRange(SelectPreferablyDistinctRandomMinionConfigs(filter, random)
                .Select(enemy => (enemy.ShardId, enemy.EvolutionLevel)));
        return enemies;
    }

    /// <summary>Repeats enemies only after all were chosen once. Empty if none match.</summary>
    IEnumerable<AvatarConfig> SelectPreferablyDistinctRandomMinionConfigs(
        RaidStageAvatarConfig.GeneratorConfig filter, RandomGenerator random)
    {
        var candidates = avatarGenerator.FindConfigs(filter.Rarity, filter.Faction, filter.Type, filter.EvolutionLevel);
        var shuffled = Shuffle(candidates, random).ToList();
        return shuffled.Count == 0 ? [] : Enumerable.Range(0, filter.Count).Select(i => shuffled[i % shuffled.Count]);
    }

    static IEnumerable<T> Shuffle<T>(IEnumerable<T> items, RandomGenerator random) => items.OrderBy(_ => random.Value());

    /// <summary>Adds one artefact with all bonuses, in percent.</summary>
    public static void Equip(IAvatar avatar, RaidStageArtefactConfig config)
    {
        if (avatar.ArtefactSlots.FirstOrDefault() is not { } slot)
            return;
        slot.Aquire();
        slot.Unlock();
        // Nobody sees this artefact, so its base type doesn't matter.
        slot.AddArtefact(new Artefact(
            new ArtefactData("enemy_artefact", baseType: 666, Rarity.All, config.Health, config.Speed, config.Attack, config.Special, level: 1),
            enemyArtefactLevels));
    }
}

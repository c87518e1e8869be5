namespace Brindlefog;

/// <summary>Builds every squad that fights: the player's, other players', raid enemies, and whoever is called to help.</summary>
/// <param name="statBonusFunc">What the player's minions gain from outside at the moment.</param>
/// <param name="minionsCannotDieFunc">While it answers true, no minion of the player or of other players dies.</param>
/// <param name="enemiesCannotDieFunc">The same for the enemies of the raids.</param>
/// <param name="showBehaviourIconFunc">Whether the player sees how its own units will fight. What enemies have in mind is their secret.</param>
public sealed class SquadGenerator(
    AvatarGenerator avatarGenerator, Battleground ground, Func<StatBonus>? statBonusFunc = null,
    Func<bool>? minionsCannotDieFunc = null, Func<bool>? enemiesCannotDieFunc = null, Func<bool>? showBehaviourIconFunc = null)
{
    static readonly StatBonus noBonus = new(1, 1, 1, 1);

    /// <summary>An artefact without levels, prices or a place in the inventory.</summary>
    static readonly ArtefactProgressionConfig enemyArtefactLevels = new()
    {
        UpgradeSoulCosts = [1],
        PowerFactor = [1],
        SellPrice = [1],
        SlotCosts = [new(Currency.Soul, 1)],
    };

    public Battleground Ground => ground;

    /// <summary>The minions that belong to the group, on their places.</summary>
    public ISquad Generate(IEnumerable<IAvatar> allAvatars, AvatarGroupData group, bool isPlayer)
    {
        var squad = new Squad();
        var members = group.AvatarIDs.ToHashSet();
        foreach (var avatar in allAvatars.Where(avatar => members.Contains(avatar.Id)))
            Add(squad, avatar, group, isPlayer, isPlayer ? statBonusFunc : null, minionsCannotDieFunc);
        return squad;
    }

    /// <summary>
    /// Another player's arena squad. What others publish is not taken at its word: whoever makes no sense stays away.
    /// </summary>
    public ISquad Generate(PublicGameData published, bool isPlayer)
    {
        var places = published.ArenaGroup.Members.DistinctBy(member => member.AvatarID)
            .ToDictionary(member => member.AvatarID, member => member.Placement);
        var avatars = published.ArenaMinions
            .Where(minion => places.ContainsKey(minion.Id) && avatarGenerator.Knows(minion))
            .DistinctBy(minion => minion.Id).Take(Battleground.PositionSlotCount).Select(Wake).ToList();
        var group = new AvatarGroupData();
        foreach (var avatar in avatars.Where(avatar => places[avatar.Id] is >= 0 and < Battleground.PositionSlotCount))
            group.AddEntry(avatar, places[avatar.Id]);
        foreach (var avatar in avatars)
            group.AddEntry(avatar, () => Battleground.PositionSlotCount);
        return Generate(avatars, group, isPlayer);

        Avatar Wake(AvatarData minion)
        {
            foreach (var special in minion.EvolutionSpecials)
                special.Level = Math.Max(0, special.Level);
            minion.Artefacts.RemoveRange(0, Math.Max(0, minion.Artefacts.Count - Avatar.SlotCount));
            return avatarGenerator.Generate(minion);
        }
    }

    /// <summary>The enemies of a raid stage: the same ones for the same seed, on other places each time.</summary>
    public ISquad Generate(RaidStageConfig stage, int avatarSeed)
    {
        var enemies = SelectEnemies(stage.Avatars, new RandomGenerator(avatarSeed));
        var places = GetRandomSquadPlacementPositions(enemies.Count);
        var group = new AvatarGroupData();
        var squad = new Squad();
        foreach (var ((shardId, evolutionLevel), place) in enemies.Zip(places))
        {
            var levels = stage.Avatars;
            var avatar = avatarGenerator.Generate(
                shardId, evolutionLevel, levels.HpLevel, levels.SpeedLevel, levels.AttackLevel, levels.SpecialLevel, []);
            Equip(avatar, stage.Artefact);
            group.AddEntry(avatar, place);
            Add(squad, avatar, group, isPlayer: false, null, enemiesCannotDieFunc);
        }
        return squad;
    }

    /// <summary>Different places of the 22, in random order.</summary>
    public IReadOnlyList<int> GetRandomSquadPlacementPositions(int count) =>
        [.. Shuffle(Enumerable.Range(0, Battleground.PositionSlotCount), ground.Chance).Take(count)];

    /// <summary>How units of this squad call others, who then belong to it.</summary>
    public BattleAvatar.CreateSummonFunc GetCreateSummonFunction(ISquad squad) =>
        (summoner, shardId, evolutionLevel, level, position) =>
        {
            var avatar = avatarGenerator.GenerateSummon(shardId, evolutionLevel, level(summoner), summoner);
            var helper = Join(squad, summoner, avatar, summoner.StatBonusFunc, position);
            helper.SetBehaviour(new AggressiveBehaviour(helper));
            return helper;
        };

    /// <summary>
    /// A helper appears in the middle of a fight. It carries what its summoner carries, for the time that is left of it.
    /// </summary>
    public BattleAvatar Join(
        ISquad squad, ISquadMember summoner, IAvatar avatar, Func<StatBonus> statBonus, Vector3 position)
    {
        var unit = new BattleAvatar(ground, summoner.IsPlayer, avatar, null, null, statBonus, () => false, null);
        // First, because a summoner in its shell passes that on, and who is in a shell can't move.
        unit.MoveTo(position);
        foreach (var effect in summoner.Effects)
            unit.ApplyEffect(effect.Copy());
        squad.Add(unit);
        // A hexed summoner takes the other side for its own. The helper has the same hex, and must know its side when that ends.
        unit.InitializeSquads(squad, summoner.IsHexed ? summoner.CurrentOwnSquad : summoner.CurrentEnemySquad);
        return unit;
    }

    void Add(
        ISquad squad, IAvatar avatar, AvatarGroupData group, bool isPlayer, Func<StatBonus>? statBonus, Func<bool>? cannotDie) =>
        squad.Add(new BattleAvatar(
            ground, isPlayer, avatar, group, GetCreateSummonFunction(squad), statBonus ?? (() => noBonus),
            cannotDie ?? (() => false), isPlayer ? showBehaviourIconFunc : null));

    List<(int ShardId, int EvolutionLevel)> SelectEnemies(RaidStageAvatarConfig config, RandomGenerator chance)
    {
        var enemies = config.ExplicitConfigs
            .Select(enemy => (avatarGenerator.NameToShardId(enemy.Name, enemy.EvolutionLevel), enemy.EvolutionLevel))
            .ToList();
        foreach (var filter in config.GeneratorConfigs)
            enemies.AddRange(SelectPreferablyDistinctRandomMinionConfigs(filter, chance)
                .Select(enemy => (enemy.ShardId, enemy.EvolutionLevel)));
        return enemies;
    }

    /// <summary>Everybody once before anybody comes again. Nobody, where there is nobody to choose from.</summary>
    IEnumerable<AvatarConfig> SelectPreferablyDistinctRandomMinionConfigs(
        RaidStageAvatarConfig.GeneratorConfig filter, RandomGenerator chance)
    {
        var fitting = avatarGenerator.FindConfigs(filter.Rarity, filter.Faction, filter.Type, filter.EvolutionLevel);
        var shuffled = Shuffle(fitting, chance).ToList();
        return shuffled.Count == 0 ? [] : Enumerable.Range(0, filter.Count).Select(i => shuffled[i % shuffled.Count]);
    }

    static IEnumerable<T> Shuffle<T>(IEnumerable<T> items, RandomGenerator chance) => items.OrderBy(_ => chance.Value());

    /// <summary>One artefact with all that the minion wears, in percent.</summary>
    public static void Equip(IAvatar avatar, RaidStageArtefactConfig config)
    {
        if (avatar.ArtefactSlots.FirstOrDefault() is not { } slot)
            return;
        slot.Aquire();
        slot.Unlock();
        slot.AddArtefact(new Artefact(
            new ArtefactData("enemy_artefact", 666, Rarity.All, config.Health, config.Speed, config.Attack, config.Special, 1),
            enemyArtefactLevels));
    }
}

namespace Brindlefog;

/// <summary>Creates missions from their templates.</summary>
public sealed class TavernMissionGenerator(TavernConfig config, RandomGenerator random)
{
    static readonly AvatarType[] types = [AvatarType.Tank, AvatarType.Melee, AvatarType.Ranged];

    static readonly AvatarFaction[] factions =
        [AvatarFaction.Beasts, AvatarFaction.Demons, AvatarFaction.Elementals, AvatarFaction.Greenskins, AvatarFaction.Undead];

    /// <summary>Null if the difficulty isn't configured.</summary>
    public MissionDifficultyConfig? FindDifficulty(MissionDifficulty difficulty) =>
        config.Difficulties.FirstOrDefault(entry => entry.Difficulty == difficulty);

    /// <summary>
    /// The difficulty of the template. If that is no longer configured, the one that belongs to the place on the board.
    /// </summary>
    public MissionDifficultyConfig? FindDifficulty(TavernMissionData mission) =>
        FindTemplate(mission.ConfigId) is { } template && FindDifficulty(template.Difficulty) is { } configured
            ? configured
            : config.Difficulties.SelectMany(entry => Enumerable.Repeat(entry, entry.Available)).ElementAtOrDefault(mission.Slot)
                ?? config.Difficulties.LastOrDefault();

    public TavernMissionConfig? FindTemplate(int id) => config.Missions.FirstOrDefault(template => template.Id == id);

    /// <param name="stage">The player's stage in the main raid. If no mission is meant for it, any of the difficulty is
    /// drawn.</param>
    /// <returns>Null if there is no mission of that difficulty.</returns>
    public TavernMissionData? Generate(int slot, MissionDifficulty difficulty, int stage)
    {
        var all = config.Missions.Where(template => template.Difficulty == difficulty).ToList();
        var offered = all.FindAll(template => template.IsOfferedAt(stage));
        var candidates = offered.Count > 0 ? offered : all;
        return candidates.Count > 0 ? Generate(slot, candidates[random.Range(0, candidates.Count)]) : null;
    }

    /// <param name="requirements">Replaces the requirements of the template.</param>
    public TavernMissionData? Generate(int slot, TavernMissionConfig template, IReadOnlyList<MissionRequirement>? requirements = null)
    {
        if (FindDifficulty(template.Difficulty) is not { } difficulty)
            return null;
        var flavour = config.Flavours.Count > 0 ? config.Flavours[random.Range(0, config.Flavours.Count)] : new();
        requirements ??= [.. template.Requirements.Select(requirement => DrawRequirement(requirement, difficulty))];
        return new()
        {
            ConfigId = template.Id,
            Slot = slot,
            Title = string.IsNullOrEmpty(template.Title) ? flavour.Title : template.Title,
            Description = string.IsNullOrEmpty(template.Description) ? flavour.Description : template.Description,
            Requirements = [.. requirements.Select(requirement => new MissionRequirementSlotData { Requirement = requirement })],
            // Rewards in the same currency are added up.
            Rewards =
            [
                .. DrawRewards(difficulty, template.RewardFactor).GroupBy(reward => reward.Currency)
                    .Select(group => new RewardCurrencyConfig(group.Key, group.Sum(reward => reward.Amount), weight: 1)),
            ],
        };
    }

    IEnumerable<RewardCurrencyConfig> DrawRewards(MissionDifficultyConfig difficulty, float factor)
    {
        yield return new(difficulty.FixedRewardType, (int)(difficulty.FixedRewardAmount * factor), weight: 1);
        if (Succeeds(difficulty.AdditionalChance))
            yield return new(difficulty.AdditionalRewardType, (int)(difficulty.AdditionalRewardAmount * factor), weight: 1);
    }

    /// <summary>
    /// The difficulty sets how often both faction and type are required, because such minions are harder to find.
    /// </summary>
    MissionRequirement DrawRequirement(MissionRequirement requirement, MissionDifficultyConfig difficulty)
    {
        var faction = requirement.Faction == AvatarFaction.All ? factions[random.Range(0, factions.Length)] : requirement.Faction;
        var type = requirement.Type == AvatarType.All ? types[random.Range(0, types.Length)] : requirement.Type;
        var isTypeDropped = faction != AvatarFaction.None && type != AvatarType.None && !Succeeds(difficulty.AdditionalChance);
        return new(isTypeDropped ? AvatarType.None : type, faction);
    }

    /// <summary>The random value can be exactly 1, so a probability of 1 needs its own check.</summary>
    bool Succeeds(float probability) => probability >= 1 || random.Value() < probability;
}

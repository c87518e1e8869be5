namespace Brindlefog;

/// <summary>The boss that a guild fights together. It never dies: each time its health reaches 0, it gains a level.</summary>
public interface IBoss : ISquadMember
{
    string Name { get; }

    int Level { get; }

    /// <summary>How much it has grown in this fight, from 0 to 1.</summary>
    float Growth { get; }

    int FinalReward { get; }

    int KillsRequired { get; }

    /// <summary>The number of this fight among the guild's boss fights.</summary>
    int FightNr { get; }

    int DiamondCost(int cooldownMinutes);
}

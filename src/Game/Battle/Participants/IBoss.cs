namespace Brindlefog;

/// <summary>The boss that a guild fights together. It never dies: each time its health runs out it rises by a level.</summary>
public interface IBoss : ISquadMember
{
    string Name { get; }

    int Level { get; }

    /// <summary>How large it has grown in this fight, from 0 to 1.</summary>
    float Growth { get; }

    int FinalReward { get; }

    int KillsRequired { get; }

    /// <summary>Which of the guild's boss fights this is.</summary>
    int FightNr { get; }

    int DiamondCost(int cooldownMinutes);
}

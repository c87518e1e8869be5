namespace Brindlefog;

/// <summary>The boss that a guild fights together. It never dies: each time its health reaches 0, it gains a level.</summary>
public interface IBoss : ISquadMember
{
    string Name { get; }

    int Level { get; }

    /// <summary>How much it has grown in this fight, from 0 to 1.</summary>
    float Growth { get; }

    /// <summary>The guild's experience for reaching <see cref="KillsRequired"/>.</summary>
    int FinalReward { get; }

    /// <summary>Kills by all members together until the next boss comes.</summary>
    int KillsRequired { get; }

    /// <summary>The number of this fight among the guild's boss fights.</summary>
    int FightNr { get; }

    /// <summary>The price in guild diamonds of skipping this wait before the next fight.</summary>
    int DiamondCost(int cooldownMinutes);
}

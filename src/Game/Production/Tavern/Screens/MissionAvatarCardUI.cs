namespace Brindlefog;

/// <summary>The card of a minion on a mission. It isn't updated, because nothing on it changes until the mission is over.</summary>
public sealed class MissionAvatarCardUI : MinionCard
{
    public MissionAvatarCardUI(IAvatar minion)
    {
        Minion = Figures.Find(minion.Name, minion.EvolutionLevel);
        (Rarity, Faction, Type, Stars) = (minion.Rarity, minion.Faction, minion.Type, minion.EvolutionLevel);
        Power = $"{minion.Power}";
        (Shards, ShardsProgress) = ($"{minion.Shards}/{minion.ShardRequirement}", (float)minion.Shards / Math.Max(1, minion.ShardRequirement));
        IgnoresPointer = true;
    }
}

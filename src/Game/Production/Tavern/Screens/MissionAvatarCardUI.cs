namespace Brindlefog;

/// <summary>The card of a minion on a mission. Updated each time it appears, because the minion can evolve meanwhile.</summary>
public sealed class MissionAvatarCardUI(IAvatar minion) : MinionCard
{
    protected override void OnActivated()
    {
        base.OnActivated();
        Minion = Figures.Find(minion.Name, minion.EvolutionLevel);
        (Rarity, Faction, Type, Stars) = (minion.Rarity, minion.Faction, minion.Type, minion.EvolutionLevel);
        Power = $"{minion.Power}";
        (Shards, ShardsProgress) = ($"{minion.Shards}/{minion.ShardRequirement}", (float)minion.Shards / Math.Max(1, minion.ShardRequirement));
        IgnoresPointer = true;
    }
}

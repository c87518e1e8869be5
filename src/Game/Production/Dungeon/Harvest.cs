namespace Brindlefog;

/// <summary>Collects what a room has stored. Currencies are credited at once, everything else is queued as a reward.</summary>
public static class Harvest
{
    /// <returns>The collected amount.</returns>
    public static long Collect(Building room, Features features)
    {
        var amount = room.Collect();
        if (amount == 0)
            return 0;
        Currency? currency = room.Product switch
        {
            Building.ProductType.Gold => Currency.Gold,
            Building.ProductType.Diamond => Currency.Diamond,
            Building.ProductType.Soul => Currency.Soul,
            Building.ProductType.Portal => Currency.Portal,
            _ => null,
        };
        if (currency is { } earned)
            features.Currencies.Add(earned, amount);
        if (room.Product == Building.ProductType.Artefact)
            for (var i = 0; i < amount; i++)
                features.Rewards.Enqueue(ArtefactRewardGenerationData.Random());
        // One reward for all traps of a kind.
        if (room.Product == Building.ProductType.Trap)
            foreach (var (id, count) in Enumerable.Range(0, (int)amount).Select(_ => features.Traps.GenerateRandomTrap().Id).CountBy(id => id))
                features.Rewards.Enqueue(new RewardTrapConfig(id, count, weight: 1));
        features.RequestSave();
        return amount;
    }
}

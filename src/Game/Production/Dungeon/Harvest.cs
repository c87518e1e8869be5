namespace Brindlefog;

/// <summary>Collects what a room has stored. Currencies are credited at once, everything else is queued as a reward.</summary>
public static class Harvest
{
    public static long Collect(Building room, Features game)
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
        if (currency is { } paid)
            game.Currencies.Add(paid, amount);
        for (var i = 0; i < amount && room.Product == Building.ProductType.Artefact; i++)
            game.Rewards.Enqueue(ArtefactRewardGenerationData.Random());
        // One reward for all traps of a kind.
        if (room.Product == Building.ProductType.Trap)
            foreach (var (id, count) in Enumerable.Range(0, (int)amount).Select(_ => game.Traps.GenerateRandomTrap().Id).CountBy(id => id))
                game.Rewards.Enqueue(new RewardTrapConfig(id, count, 1));
        game.RequestSave();
        return amount;
    }
}

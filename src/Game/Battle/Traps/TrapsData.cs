using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The number of traps of each kind. A kind that was used up keeps its entry.</summary>
public sealed class TrapsData(List<TrapData> traps)
{
    [JsonPropertyName("traps")] readonly List<TrapData> traps = traps;

    public TrapsData() : this([]) { }

    public IReadOnlyList<TrapData> Traps => traps;

    public bool HasAnyTrap => traps.Exists(trap => trap.Amount > 0);

    public bool HasTrapOfID(int id) => GetAmountOfTrapType(id) > 0;

    public int GetAmountOfTrapType(int id) => Find(id)?.Amount ?? 0;

    public void AddTrap(int configId, int amount)
    {
        if (Find(configId) is null)
            traps.Add(new TrapData(configId, 0));
        AddAmountOfTrapType(configId, amount);
    }

    /// <summary>Does nothing for a kind that the player never had.</summary>
    public void AddAmountOfTrapType(int id, int amount)
    {
        if (Find(id) is { } trap)
            trap.Amount = (int)Math.Clamp((long)trap.Amount + amount, 0, int.MaxValue);
    }

    public void RemoveAmountOfTrapType(int id, int amount) => AddAmountOfTrapType(id, -amount);

    TrapData? Find(int id) => traps.Find(trap => trap.ConfigId == id);
}

public sealed class TrapData(int configId, int amount)
{
    [JsonPropertyName("configId")] public int ConfigId { get; } = configId;

    [JsonPropertyName("amount")] public int Amount { get; set; } = amount;
}

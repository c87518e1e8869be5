using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// What a fight costs. It is paid before anybody knows the enemy, and used up when the fight begins or is turned down: whoever closes
/// the game before that finds it in his purse again.
/// </summary>
public sealed class FightTicket
{
    readonly Currency kind;
    readonly Currencies currencies;
    readonly Data data;
    readonly Action save;

    /// <param name="save">Called when one was paid or used up.</param>
    public FightTicket(Currency kind, Currencies currencies, Data data, Action save)
    {
        (this.kind, this.currencies, this.data, this.save) = (kind, currencies, data, save);
        if (!data.IsUnused)
            return;
        data.IsUnused = false;
        currencies.Add(kind, 1);
    }

    /// <param name="success">Runs when one was taken, be it bought on the way.</param>
    public void TrySpend(Action success) => currencies.Remove(kind, 1, isPaid =>
    {
        if (!isPaid)
            return;
        data.IsUnused = true;
        save();
        success();
    });

    public void Use()
    {
        data.IsUnused = false;
        save();
    }

    public sealed class Data
    {
        /// <summary>Paid for a fight that hasn't begun.</summary>
        [JsonPropertyName("isUnused")] public bool IsUnused { get; set; }
    }
}

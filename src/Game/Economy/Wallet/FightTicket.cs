using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// Charges a ticket before the opponent is shown. It is used up when the fight begins or is declined. If the game is closed
/// before that, the next start refunds it.
/// </summary>
public sealed class FightTicket
{
    readonly Currency kind;
    readonly Currencies currencies;
    readonly Data data;
    readonly Action save;

    /// <param name="save">Called after a ticket was paid or used up.</param>
    public FightTicket(Currency kind, Currencies currencies, Data data, Action save)
    {
        (this.kind, this.currencies, this.data, this.save) = (kind, currencies, data, save);
        if (!data.IsUnused)
            return;
        data.IsUnused = false;
        currencies.Add(kind, 1);
    }

    /// <param name="success">Called after the ticket was paid, even if the player had to pay with diamonds.</param>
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
        /// <summary>True while a paid ticket waits for its fight to begin.</summary>
        [JsonPropertyName("isUnused")] public bool IsUnused { get; set; }
    }
}

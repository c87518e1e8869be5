using System.Text.Json;

namespace Monkey;

/// <summary>The parts of a save at one moment.</summary>
sealed class SaveSnapshot
{
    readonly Dictionary<string, string> parts;
    readonly CurrencyData currencies;

    public SaveSnapshot(SaveData save)
    {
        using var document = JsonDocument.Parse(JsonSerializer.Default.Serialize(save));
        parts = document.RootElement.EnumerateObject().ToDictionary(part => part.Name, part => part.Value.GetRawText());
        currencies = save.Currency.Clone();
        TicketPeriod = save.Guild.Boss.LastTicketIndex;
        Events = string.Join(' ', save.Event.Events.Select(known => (known.Start, known.IsPaid)));
    }

    /// <summary>The number of the period for which the player last got tickets for the guild's boss.</summary>
    public int TicketPeriod { get; }

    /// <summary>The raid events whose result the server has sent, and whether each is paid.</summary>
    public string Events { get; }

    /// <summary>The names of the parts that differ in a later save.</summary>
    public IEnumerable<string> FindChanges(SaveSnapshot later) => parts.Keys.Where(name => parts[name] != later.parts.GetValueOrDefault(name));

    /// <summary>Currencies that have decreased since, unless another one has increased in exchange.</summary>
    public IReadOnlyList<Currency> FindPayment(SaveSnapshot later)
    {
        var changes = Enum.GetValues<Currency>().ToLookup(currency => Math.Sign(later.currencies.GetAmount(currency) - currencies.GetAmount(currency)));
        return changes[1].Any() ? [] : [.. changes[-1]];
    }

    /// <summary>Shows where a part begins to differ.</summary>
    public string Compare(string part, SaveSnapshot later)
    {
        const int Before = 60, Length = 160;
        var (one, other) = (parts[part], later.parts.GetValueOrDefault(part, ""));
        var start = Math.Max(0, one.Zip(other).TakeWhile(pair => pair.First == pair.Second).Count() - Before);
        return $"{part}: {GetExcerpt(one)} became {GetExcerpt(other)}";

        string GetExcerpt(string text) => new([.. text.Skip(start).Take(Length)]);
    }
}

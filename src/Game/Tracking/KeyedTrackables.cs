namespace Brindlefog;

/// <summary>Milestones with several variants, each with its own token, such as "BossFightTrackable_4".</summary>
public abstract class KeyedTrackable(object key) : ITrackable
{
    public string Event => $"{GetType().Name}_{key}";
}

/// <summary>The key is the smallest number of kills that counts for this variant.</summary>
public sealed class BossFightTrackable : KeyedTrackable
{
    BossFightTrackable(int minKills) : base(minKills)
    {
    }

    public static BossFightTrackable FromWonFights(int kills) => new(kills switch { < 4 => 0, < 11 => 4, _ => 11 });
}

public sealed class BoughtTicketsTrackable : KeyedTrackable
{
    BoughtTicketsTrackable(Currency ticket) : base(ticket)
    {
    }

    /// <returns>Null if the currency isn't a ticket.</returns>
    public static BoughtTicketsTrackable? FromTicketType(Currency? currency) =>
        currency is Currency.Ticket or Currency.GuildBossTicket ? new(currency.Value) : null;
}

public sealed class ArchiveCollectionTrackable : KeyedTrackable
{
    ArchiveCollectionTrackable(int collection) : base(collection)
    {
    }

    public static ArchiveCollectionTrackable FromCollectionId(int id) => new(id);
}

public sealed class PurchaseGuildImprovementTrackable : KeyedTrackable
{
    PurchaseGuildImprovementTrackable(string improvement) : base(improvement)
    {
    }

    /// <param name="id">Improvement and level, such as "ImprovementMemberCount_2".</param>
    public static PurchaseGuildImprovementTrackable FromId(string id) => new(id);
}

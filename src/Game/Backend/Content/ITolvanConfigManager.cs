namespace Brindlefog;

/// <summary>What the services around the game need to know about it, for the features that use them. Keys and addresses stay behind.</summary>
public interface ITolvanConfigManager
{
    int GameId { get; }

    int ServerId { get; }

    string? AdvertAppId { get; }

    string? AdvertRewardUnitId { get; }

    /// <summary>The page from which players get a new version of the game.</summary>
    string MarketUrl { get; }

    string FeedBackUrl { get; }

    string? AttributionAppToken { get; }

    IReadOnlyList<long> AttributionAppSecret { get; }

    string CouponSalt { get; }

    /// <summary>Where players find help, without a "/" at the end; empty for nowhere.</summary>
    string SupportUrl { get; }

    /// <summary>Seals what the game tells the people there.</summary>
    string SupportSecret { get; }
}

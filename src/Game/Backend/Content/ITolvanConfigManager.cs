namespace Brindlefog;

/// <summary>Settings of external services, as far as features need them.</summary>
public interface ITolvanConfigManager
{
    int GameId { get; }

    int ServerId { get; }

    string? AdvertAppId { get; }

    string? AdvertRewardUnitId { get; }

    /// <summary>The page where players get a new version of the game.</summary>
    string MarketUrl { get; }

    string FeedBackUrl { get; }

    string? AttributionAppToken { get; }

    IReadOnlyList<long> AttributionAppSecret { get; }

    /// <summary>Hashed together with the code of a coupon. Empty if the server sent none.</summary>
    string CouponSalt { get; }

    /// <summary>Without a trailing "/". Empty if there is no support page.</summary>
    string SupportUrl { get; }

    /// <summary>Signs the data that the game sends to the support page.</summary>
    string SupportSecret { get; }
}

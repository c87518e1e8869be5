namespace Brindlefog;

public enum PromoCodeResult
{
    Valid = 0,
    ErrorCodeNotFound = 1,
    ErrorCodeExpired = 2,
    ErrorCodeAlreadyUsed = 3,
}

/// <summary>Redeems the codes of the configuration. Each works once for a player, until it expires.</summary>
/// <param name="getNow">The game's clock, in UTC.</param>
public sealed class PromoCodes(PromoCodesConfig config, PromoCodesData data, Rewards rewards, Func<DateTime> getNow) : Model
{
    public static string NormalizeCode(string code) => code.ToLowerInvariant();

    public PromoCodeResult RedeemPromoCode(string code)
    {
        code = NormalizeCode(code.Trim());
        if (data.RedeemedCodes.Contains(code))
            return PromoCodeResult.ErrorCodeAlreadyUsed;
        if (config.PromoCodes.FirstOrDefault(entry => NormalizeCode(entry.Code) == code) is not { } match)
            return PromoCodeResult.ErrorCodeNotFound;
        if (match.ExpirationDate < getNow())
            return PromoCodeResult.ErrorCodeExpired;
        data.RedeemedCodes.Add(code);
        rewards.Enqueue(match.Reward);
        return PromoCodeResult.Valid;
    }
}

namespace Brindlefog;

/// <summary>Checks codes with the coupon service, one at a time.</summary>
/// <param name="identifiers">Game id and salt for the service; null if there is none.</param>
/// <param name="save">Saves the game. Called before a code is sent, and after the response.</param>
public sealed class CouponModule(PalomirBackend backend, ITolvanConfigManager? identifiers, CouponsData data, Action save) : Model
{
    /// <summary>Raised with the content of a valid code.</summary>
    public event Action<IReadOnlyDictionary<string, double>>? CouponRedeemable;

    public bool IsChecking { get; private set => setProperty(ref field, value); }

    /// <returns>Null if there is no code or no service, or another code is being checked.</returns>
    public async Task<Coupon?> CheckCoupon(string code)
    {
        if (IsChecking || string.IsNullOrWhiteSpace(code))
            return null;
        if (identifiers is not { CouponSalt.Length: > 0 } game)
        {
            Log.Error("The code can't be checked, because the server has sent no salt for coupons.");
            return null;
        }
        IsChecking = true;
        try
        {
            var key = code.ToUpperInvariant();
            if (!data.Unanswered.TryGetValue(key, out var requestId))
            {
                data.Unanswered[key] = requestId = WebserviceUtil.NewRequestId();
                save();
            }
            var coupon = await backend.RedeemCoupon(game.GameId, code, CryptoHelper.CreateMD5($"{code}_{game.CouponSalt}"), requestId);
            if (!coupon.IsSuccess)
                return coupon;
            // Saved together with the rewards, so that no save contains only one of the two.
            data.Unanswered.Remove(key);
            if (coupon.IsValid)
                CouponRedeemable?.Invoke(coupon.Package);
            save();
            return coupon;
        }
        finally
        {
            IsChecking = false;
        }
    }
}

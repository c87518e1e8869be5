namespace Brindlefog;

/// <summary>Asks the coupon service what a code is worth: one code at a time.</summary>
/// <param name="backend">The way to the service.</param>
/// <param name="identifiers">The game's number and its salt; none where there is no service.</param>
/// <param name="data">Remembers what wasn't answered.</param>
/// <param name="save">Called before a code is sent.</param>
public sealed class CouponModule(PalomirBackend backend, ITolvanConfigManager? identifiers, CouponsData data, Action save) : Model
{
    /// <summary>Raised with the goods of a valid code.</summary>
    public event Action<IReadOnlyDictionary<string, double>>? CouponRedeemable;

    public bool IsChecking { get; private set => setProperty(ref field, value); }

    /// <returns>None when there is nothing to ask, or a code is being asked for already.</returns>
    public async Task<Coupon?> CheckCoupon(string code)
    {
        if (IsChecking || string.IsNullOrWhiteSpace(code))
            return null;
        if (identifiers is not { CouponSalt.Length: > 0 } game)
        {
            Log.Error("There is no coupon service.");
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
            // The goods and this are in the same save.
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

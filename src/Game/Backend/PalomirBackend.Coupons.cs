namespace Brindlefog;

/// <summary>Codes given out by the makers of the game.</summary>
public sealed partial class PalomirBackend
{
    /// <summary>Always reports Windows, because our server ignores the operating system.</summary>
    /// <param name="gameId">Identifies the game at the coupon service.</param>
    /// <param name="code">As typed by the player.</param>
    /// <param name="hash">Proves that the request comes from the game.</param>
    /// <param name="requestId">The same for each attempt with this code, until one is answered.</param>
    public Task<Coupon> RedeemCoupon(int gameId, string code, string hash, string requestId) =>
        client.Get<Coupon>($"/coupon-system/src/compare.php?id={gameId}&os=windows&code={code}&hash={hash}", requestId);
}

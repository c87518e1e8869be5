namespace Brindlefog;

/// <summary>Codes that the makers of the game hand out.</summary>
public sealed partial class PalomirBackend
{
    /// <param name="gameId">The game's number at the service.</param>
    /// <param name="code">As the player has typed it.</param>
    /// <param name="seal">Tells that it comes from the game.</param>
    /// <param name="requestId">The same for each attempt with this code, until one is answered.</param>
    public Task<Coupon> RedeemCoupon(int gameId, string code, string seal, string requestId) =>
        web.Get<Coupon>($"/coupon-system/src/compare.php?id={gameId}&os=windows&code={code}&hash={seal}", requestId);
}

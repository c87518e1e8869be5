namespace Brindlefog.Server;

/// <summary>
/// Limits how many wrong PINs an address can send for one account, and in total. The owner can still log in from another address.
/// </summary>
sealed class PinGuard(Uptime uptime)
{
    readonly Throttle wrongForAccount = new(uptime, burst: 10, interval: TimeSpan.FromSeconds(10));
    readonly Throttle wrongForAddress = new(uptime, burst: 1000, interval: TimeSpan.FromSeconds(0.1));

    /// <summary>PINs for one account are checked one after the other, so that parallel guesses can't get around the limit.</summary>
    readonly SemaphoreSlim[] locks = [.. Enumerable.Range(0, 64).Select(_ => new SemaphoreSlim(1))];

    /// <exception cref="ApiException">The PIN is wrong, or there were too many wrong ones.</exception>
    public async Task Verify(HttpContext http, int account, Func<bool> isRight)
    {
        var accountLock = locks[account % locks.Length];
        await accountLock.WaitAsync();
        try
        {
            wrongForAccount.ThrowIfExceeded(http, account);
            wrongForAddress.ThrowIfExceeded(http);
            if (isRight())
                return;
            wrongForAccount.CountOrThrow(http, account);
            wrongForAddress.CountOrThrow(http);
        }
        finally
        {
            accountLock.Release();
        }
        throw ApiException.Unauthorized("No account has this id and PIN.");
    }
}

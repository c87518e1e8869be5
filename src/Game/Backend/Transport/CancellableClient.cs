namespace Brindlefog;

/// <summary>Sends requests until the token is cancelled. After that, waiting for an answer throws like any cancelled task.</summary>
/// <param name="era">The <see cref="WebserviceUtil.AccountGeneration"/> of the account for which it sends. Null for the current account.</param>
sealed class CancellableClient(WebserviceUtil web, CancellationToken end, int? era = null)
{
    public Task<T> Get<T>(FormattableString route) where T : BaseResponse, new() => Hear(web.Get<T>(route, era));

    public Task<T> Get<T>(FormattableString route, string requestId) where T : BaseResponse, new() => Hear(web.Get<T>(route, requestId, era));

    public Task<T> Post<T>(FormattableString route, object? body = null) where T : BaseResponse, new() => Hear(web.Post<T>(route, body, era));

    public Task<T> Post<T>(IdempotentRequest request) where T : BaseResponse, new() => Hear(web.Post<T>(request, era));

    public Task<T> Upload<T>(FormattableString route, object body) where T : BaseResponse, new() => Hear(web.Upload<T>(route, body, era));

    public Task<T> Delete<T>(FormattableString route) where T : BaseResponse, new() => Hear(web.Delete<T>(route, era));

    public Task<T> SwitchAccount<T>(FormattableString route, object body) where T : TokenResponse, new() => Hear(web.SwitchAccount<T>(route, body));

    async Task<T> Hear<T>(Task<T> coming)
    {
        var answer = await coming.WaitAsync(end);
        // The answer may have arrived just before the cancellation.
        end.ThrowIfCancellationRequested();
        return answer;
    }
}

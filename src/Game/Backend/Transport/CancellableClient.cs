namespace Brindlefog;

/// <summary>
/// Sends requests for one run of the game. Once the token is cancelled, waiting for a response throws like any cancelled task. The requests
/// themselves aren't cancelled.
/// </summary>
/// <param name="generation">The <see cref="WebserviceUtil.AccountGeneration"/> of the account for which it sends. Null for the current account.</param>
sealed class CancellableClient(WebserviceUtil webservice, CancellationToken cancellation, int? generation = null)
{
    public Task<T> Get<T>(FormattableString route) where T : BaseResponse, new() => WaitFor(webservice.Get<T>(route, generation));

    public Task<T> Get<T>(FormattableString route, string requestId) where T : BaseResponse, new() => WaitFor(webservice.Get<T>(route, requestId, generation));

    public Task<T> Post<T>(FormattableString route, object? body = null) where T : BaseResponse, new() => WaitFor(webservice.Post<T>(route, body, generation));

    public Task<T> Post<T>(IdempotentRequest request) where T : BaseResponse, new() => WaitFor(webservice.Post<T>(request, generation));

    public Task<T> Upload<T>(FormattableString route, object body) where T : BaseResponse, new() => WaitFor(webservice.Upload<T>(route, body, generation));

    public Task<T> Delete<T>(FormattableString route) where T : BaseResponse, new() => WaitFor(webservice.Delete<T>(route, generation));

    public Task<T> SwitchAccount<T>(FormattableString route, object body) where T : TokenResponse, new() => WaitFor(webservice.SwitchAccount<T>(route, body));

    async Task<T> WaitFor<T>(Task<T> request)
    {
        var response = await request.WaitAsync(cancellation);
        // The response may have arrived just before the cancellation.
        cancellation.ThrowIfCancellationRequested();
        return response;
    }
}

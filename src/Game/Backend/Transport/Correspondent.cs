namespace Brindlefog;

/// <summary>Asks the server, and hears answers until it has come to its end: then its waits end as cancelled ones do.</summary>
/// <param name="era">Of the account in whose name it asks; none for whoever is logged in.</param>
sealed class Correspondent(WebserviceUtil web, CancellationToken end, int? era = null)
{
    public Task<T> Get<T>(FormattableString route) where T : BaseResponse, new() => Hear(web.Get<T>(route, era));

    public Task<T> Get<T>(FormattableString route, string requestId) where T : BaseResponse, new() => Hear(web.Get<T>(route, requestId, era));

    public Task<T> Post<T>(FormattableString route, object? body = null) where T : BaseResponse, new() => Hear(web.Post<T>(route, body, era));

    public Task<T> Post<T>(KeptRequest request) where T : BaseResponse, new() => Hear(web.Post<T>(request, era));

    public Task<T> Upload<T>(FormattableString route, object body) where T : BaseResponse, new() => Hear(web.Upload<T>(route, body, era));

    public Task<T> Delete<T>(FormattableString route) where T : BaseResponse, new() => Hear(web.Delete<T>(route, era));

    public Task<T> TakeOver<T>(FormattableString route, object body) where T : LoginAnswer, new() => Hear(web.TakeOver<T>(route, body));

    async Task<T> Hear<T>(Task<T> coming)
    {
        var answer = await coming.WaitAsync(end);
        // It may have come just before the end, and be told only now.
        end.ThrowIfCancellationRequested();
        return answer;
    }
}

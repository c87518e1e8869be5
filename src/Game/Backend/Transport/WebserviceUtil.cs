using System.Globalization;
using System.Net;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;

namespace Brindlefog;

/// <summary>
/// The connection to the game server. Without a host every request fails. Reads are sent at once, writes one after the other in the order of
/// the calls. A request without a response is sent again under the same id, so that it counts only once.
/// </summary>
/// <param name="httpClient">Used instead of the network.</param>
public sealed class WebserviceUtil(string host, TimeSpan timeLimit, int attempts, HttpClient? httpClient = null, TimeProvider? clock = null)
{
    /// <summary>The same for every attempt, so that repeating a deletion whose response was lost still succeeds.</summary>
    const string DeletionId = "deletion";

    static readonly byte[] emptyBody = "{}"u8.ToArray();

    Task lastWrite = Task.CompletedTask;

    /// <summary>Signs the bodies of POST requests. The server sends it with each login.</summary>
    string? secret;

    bool isCompressionRefused;

    /// <summary>The last successful login, to be repeated when the server forgets it. Null once the server refuses it.</summary>
    Message? login;

    /// <summary>Set until <see cref="LoggedOut"/> is raised.</summary>
    bool isLoginRefused;

    /// <summary>Raised when the server has banned the player from social features.</summary>
    public event Action? BannedFromSocialFeatures;

    /// <summary>Raised when the server has forgotten the login of the running game and refuses to renew it.</summary>
    public event Action? LoggedOut;

    public string Host => host;

    public string? AuthToken { get; private set; }

    /// <summary>Sent with each request, so that the server checks prices and quests against the same version.</summary>
    public int? ConfigurationVersion { get; set; }

    /// <summary>
    /// Grows when the running game switches to another account. Requests of the previous account are then no longer sent, because they
    /// would affect the new one.
    /// </summary>
    public int AccountGeneration { get; private set; }

    /// <param name="generation">The <see cref="AccountGeneration"/> to which the request belongs. Null for the current account.</param>
    public Task<T> Get<T>(FormattableString route, int? generation = null) where T : BaseResponse, new() =>
        Send<T>(new(HttpMethod.Get, Route.Of(route), Body: null, Id: null, generation));

    /// <summary>For a read that changes something. The server recognises a repeated one by its id.</summary>
    public Task<T> Get<T>(FormattableString route, string requestId, int? generation = null) where T : BaseResponse, new() =>
        Send<T>(new(HttpMethod.Get, Route.Of(route), Body: null, requestId, generation));

    /// <param name="body">Serialized immediately, because it may change before it is sent.</param>
    public Task<T> Post<T>(FormattableString route, object? body = null, int? generation = null) where T : BaseResponse, new() =>
        Send<T>(new(HttpMethod.Post, Route.Of(route), body is null ? emptyBody : JsonSerializer.Default.SerializeToBytes(body), NewRequestId(), generation));

    public Task<T> Post<T>(IdempotentRequest request, int? generation = null) where T : BaseResponse, new() =>
        Send<T>(new(HttpMethod.Post, request.Route, Encoding.UTF8.GetBytes(request.Body), request.Id, generation));

    /// <summary>For a large body, compressed so that it gets through a slow connection in time. Old servers get it uncompressed.</summary>
    public Task<T> Upload<T>(FormattableString route, object body, int? generation = null) where T : BaseResponse, new() =>
        Send<T>(new(
            HttpMethod.Post,
            Route.Of(route),
            JsonSerializer.Default.SerializeToBytes(body),
            NewRequestId(),
            generation,
            IsCompressed: !isCompressionRefused));

    public Task<T> Delete<T>(FormattableString route, int? generation = null) where T : BaseResponse, new() =>
        Send<T>(new(HttpMethod.Delete, Route.Of(route), emptyBody, DeletionId, generation));

    /// <summary>Switches to another account for good.</summary>
    public Task<T> SwitchAccount<T>(FormattableString route, object body) where T : TokenResponse, new() =>
        Send<T>(new(HttpMethod.Post, Route.Of(route), JsonSerializer.Default.SerializeToBytes(body), NewRequestId(), Generation: null, SwitchesAccount: true));

    internal static string NewRequestId() => CryptoHelper.GetRandomString(32);

    /// <summary>Never throws because of a server or the network. A failure is part of the response.</summary>
    async Task<T> Send<T>(Message message) where T : BaseResponse, new()
    {
        if (host.Length == 0)
            return BaseResponse.Failure<T>("No server is set, so the request was not sent.");
        var isRead = message.Method == HttpMethod.Get;
        for (var attempt = 1; ; attempt++)
        {
            var (response, isLost) = isRead ? await SendLoggedIn<T>(message) : await InTurn(() => Write<T>(message));
            if (isLost && attempt < attempts)
                continue;

            if (response.IsSocialBan)
                BannedFromSocialFeatures?.Invoke();
            if (Interlocked.Exchange(ref isLoginRefused, false))
                LoggedOut?.Invoke();
            return response;
        }
    }

    /// <summary>
    /// Sends a compressed body again without compression if the server can't read it. Old servers report it as a wrong signature.
    /// </summary>
    async Task<(T Response, bool IsLost)> Write<T>(Message message) where T : BaseResponse, new()
    {
        var first = await SendLoggedIn<T>(message).ConfigureAwait(false);
        if (!message.IsCompressed
            || first.Response.StatusCode is not (HttpStatusCode.BadRequest or HttpStatusCode.Unauthorized or HttpStatusCode.UnsupportedMediaType))
            return first;
        var plain = await SendLoggedIn<T>(message with { IsCompressed = false }).ConfigureAwait(false);
        isCompressionRefused = plain.Response.IsSuccess;
        return plain;
    }

    /// <summary>Makes one attempt, and another one if the server had only forgotten the login.</summary>
    async Task<(T Response, bool IsLost)> SendLoggedIn<T>(Message message) where T : BaseResponse, new()
    {
        var token = AuthToken;
        var first = await SendOnce<T>(message).ConfigureAwait(false);
        var isDeletionDone = message.Method == HttpMethod.Delete && first.Response.IsAccountGone;
        if (first.Response.StatusCode != HttpStatusCode.Unauthorized || first.Response is TokenResponse || isDeletionDone)
            return first;
        // A write already has its turn, and would wait for itself.
        var isLoggedIn = await (message.Method == HttpMethod.Get ? InTurn(() => LogInAgain(token)) : LogInAgain(token)).ConfigureAwait(false);
        return isLoggedIn ? await SendOnce<T>(message).ConfigureAwait(false) : first;
    }

    /// <summary>The server remembers only the last logins of a player, and none of a banned one.</summary>
    /// <param name="forgottenToken">The token that the server no longer knows. Another request may already have renewed it.</param>
    async Task<bool> LogInAgain(string? forgottenToken)
    {
        if (login is not null && AuthToken == forgottenToken)
        {
            var (response, _) = await SendOnce<LoginResponse>(login with { Id = NewRequestId(), Generation = null }).ConfigureAwait(false);
            if (response.StatusCode is HttpStatusCode.Unauthorized or HttpStatusCode.Forbidden)
                (login, isLoginRefused) = (null, true);
        }
        return AuthToken != forgottenToken;
    }

    /// <summary>Runs writes one by one. It doesn't continue on the caller's thread, because the calling game may have ended.</summary>
    async Task<TResult> InTurn<TResult>(Func<Task<TResult>> write)
    {
        var ownWrite = new TaskCompletionSource();
        var previousWrite = Interlocked.Exchange(ref lastWrite, ownWrite.Task);
        await previousWrite.ConfigureAwait(false);
        try
        {
            return await write().ConfigureAwait(false);
        }
        finally
        {
            ownWrite.SetResult();
        }
    }

    /// <summary>Makes one attempt. It is lost if the response didn't arrive completely. An error status isn't a loss.</summary>
    async Task<(T Response, bool IsLost)> SendOnce<T>(Message message) where T : BaseResponse, new()
    {
        if (message.Generation is { } generation && generation != AccountGeneration)
            return (BaseResponse.Failure<T>("The player has switched to another account, so the request was not sent."), false);
        using var request = CreateRequest(message);
        var (rawResponse, outcome) = await HttpAccess.SendOnce(request, timeLimit, httpClient, clock).ConfigureAwait(false);
        var response = rawResponse is null ? BaseResponse.Failure<T>(outcome) : Read<T>(rawResponse);
        if (rawResponse is not null && response.IsSuccess)
            StoreLogin(rawResponse, response, message);
        LogOutcome(message, response, outcome);
        return (response, rawResponse is null);
    }

    HttpRequestMessage CreateRequest(Message message)
    {
        var request = new HttpRequestMessage(message.Method, host + message.Route);
        if (!string.IsNullOrEmpty(AuthToken))
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", AuthToken);
        if (message.Id is not null)
            request.Headers.Add("X-Request-Id", message.Id);
        if (ConfigurationVersion is { } version)
            request.Headers.Add("X-Configuration", version.ToString(CultureInfo.InvariantCulture));
        if (secret is not null && message.Method == HttpMethod.Post)
            request.Headers.Add("X-SecureHash", CryptoHelper.Sign(message.Body!, secret));

        request.Content = new ByteArrayContent(message.IsCompressed ? Compressor.ToGZip(message.Body!) : message.Body ?? []);
        request.Content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        if (message.IsCompressed)
            request.Content.Headers.ContentEncoding.Add("gzip");
        return request;
    }

    /// <summary>Called before the next write is sent, because the token and the secret of a login belong together.</summary>
    void StoreLogin(RawResponse rawResponse, BaseResponse response, Message message)
    {
        if (rawResponse.Headers.TryGetValues("X-Secret", out var secrets))
            secret = secrets.First();
        if (response is TokenResponse tokenResponse)
            (AuthToken, login) = (tokenResponse.AuthToken, message with { SwitchesAccount = false });
        if (message.SwitchesAccount)
            AccountGeneration++;
    }

    static T Read<T>(RawResponse rawResponse) where T : BaseResponse, new()
    {
        if (!rawResponse.IsSuccess)
            return ReadError<T>(rawResponse);
        if (rawResponse.Body.Length == 0 || rawResponse.Body.AsSpan().SequenceEqual("OK"u8))
            return new T();
        try
        {
            return JsonSerializer.Default.DeserializeBytes<T>(rawResponse.Body);
        }
        catch (Exception exception)
        {
            return BaseResponse.Failure<T>(exception.Message, isUnreadable: true);
        }
    }

    static T ReadError<T>(RawResponse rawResponse) where T : BaseResponse, new()
    {
        var status = (int)rawResponse.Status;
        ErrorBody? error = null;
        try
        {
            error = JsonSerializer.Default.DeserializeBytes<ErrorBody>(rawResponse.Body);
        }
        catch (JsonException)
        {
            // A proxy may respond in its own format.
        }
        var message = string.IsNullOrWhiteSpace(error?.Message) ? $"HTTP {status} {rawResponse.Reason}" : error.Message;
        return BaseResponse.Failure<T>(message, status, error?.ErrorCode ?? 0);
    }

    /// <summary>Logs neither bodies nor queries, because they may contain a PIN, a token or a key.</summary>
    static void LogOutcome(Message message, BaseResponse response, string outcome)
    {
        var line = $"{message.Method} {message.Route.Split('?')[0]}: {outcome}";
        // Not found is a normal response to a read.
        if (response.IsSuccess || (message.Method == HttpMethod.Get && response.StatusCode == HttpStatusCode.NotFound))
            Log.Info(line);
        else
            Log.Warning(line);
    }

    sealed record Message(HttpMethod Method, string Route, byte[]? Body, string? Id, int? Generation, bool SwitchesAccount = false, bool IsCompressed = false);
}

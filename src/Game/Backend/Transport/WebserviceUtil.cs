using System.Globalization;
using System.Net;
using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;

namespace Brindlefog;

/// <summary>
/// The way to the game server; without a host to none. Reads go out at once; writes go one at a time, in the order in which
/// they were asked for. What got no answer is sent again, under an id by which the server knows it.
/// </summary>
/// <param name="line">Another way than over the network.</param>
public sealed class WebserviceUtil(string host, TimeSpan timeLimit, int attempts, HttpClient? line = null, TimeProvider? clock = null)
{
    /// <summary>The same for every try, so that a deletion whose answer got lost has succeeded.</summary>
    const string DeletionId = "deletion";

    Task lastWrite = Task.CompletedTask;
    string? secret;
    bool isCompressionRefused;

    /// <summary>How the player got in; none when the server doesn't let him in so any more.</summary>
    Message? login;
    bool isShutOut;

    /// <summary>The server no longer lets this player take part in anything social.</summary>
    public event Action? BannedFromSocialFeatures;

    /// <summary>The server has forgotten the login of the running game, and refuses another one.</summary>
    public event Action? LoggedOut;

    public string Host => host;

    public string? AuthToken { get; private set; }

    /// <summary>The edition of the configuration that the game runs with. The server judges prices and quests by the same.</summary>
    public int? Configuration { get; set; }

    /// <summary>
    /// Grows when a running game takes over another account. What is still asked for in the name of the one before isn't sent any
    /// more: it would land in the new one.
    /// </summary>
    public int Takeovers { get; private set; }

    /// <param name="era">The <see cref="Takeovers"/> to which it belongs; none for whoever is logged in.</param>
    public Task<T> Get<T>(FormattableString route, int? era = null) where T : BaseResponse, new() => SendRequest<T>(HttpMethod.Get, route, null, era);

    /// <summary>A read that changes something all the same, under an id by which the server knows it when it comes again.</summary>
    public Task<T> Get<T>(FormattableString route, string requestId, int? era = null) where T : BaseResponse, new() =>
        Send<T>(new(HttpMethod.Get, Route.Of(route), null, requestId, era));

    public Task<T> Post<T>(FormattableString route, object? body = null, int? era = null) where T : BaseResponse, new() =>
        SendRequest<T>(HttpMethod.Post, route, body, era);

    public Task<T> Post<T>(KeptRequest request, int? era = null) where T : BaseResponse, new() =>
        Send<T>(new(HttpMethod.Post, request.Route, Encoding.UTF8.GetBytes(request.Body), request.Id, era));

    /// <summary>A large body, compressed unless the server is too old for that: it has to get through a thin line in time.</summary>
    public Task<T> Upload<T>(FormattableString route, object body, int? era = null) where T : BaseResponse, new() =>
        Send<T>(new(HttpMethod.Post, Route.Of(route), JsonSerializer.Default.SerializeToBytes(body), NewRequestId(), era, IsCompressed: !isCompressionRefused));

    public Task<T> Delete<T>(FormattableString route, int? era = null) where T : BaseResponse, new() =>
        Send<T>(new(HttpMethod.Delete, Route.Of(route), "{}"u8.ToArray(), DeletionId, era));

    /// <summary>Logs in as somebody else, for good.</summary>
    public Task<T> TakeOver<T>(FormattableString route, object body) where T : LoginAnswer, new() =>
        Send<T>(new(HttpMethod.Post, Route.Of(route), JsonSerializer.Default.SerializeToBytes(body), NewRequestId(), Era: null, IsTakeover: true));

    internal static string NewRequestId() => CryptoHelper.GetRandomString(32);

    Task<T> SendRequest<T>(HttpMethod method, FormattableString route, object? body, int? era) where T : BaseResponse, new()
    {
        var isRead = method == HttpMethod.Get;

        // Written now, not when its turn comes: a save goes out as it was when it was asked for.
        return Send<T>(new(
            method,
            Route.Of(route),
            isRead ? null : body is null ? "{}"u8.ToArray() : JsonSerializer.Default.SerializeToBytes(body),
            isRead ? null : NewRequestId(),
            era));
    }

    /// <summary>Never throws for what a server or a network may do; failures are answers.</summary>
    async Task<T> Send<T>(Message message) where T : BaseResponse, new()
    {
        if (host.Length == 0)
            return BaseResponse.Failure<T>("There is no server.");
        var isRead = message.Method == HttpMethod.Get;
        for (var attempt = 1; ; attempt++)
        {
            var (response, isLost) = isRead ? await Ask<T>(message) : await InTurn(() => Write<T>(message));
            if (isLost && attempt < attempts)
                continue;

            if (response.IsSocialBan)
                BannedFromSocialFeatures?.Invoke();
            if (Interlocked.Exchange(ref isShutOut, false))
                LoggedOut?.Invoke();
            return response;
        }
    }

    /// <summary>Goes out as it is where the server can't read it compressed. An old one takes the signature for a wrong one then.</summary>
    async Task<(T Response, bool IsLost)> Write<T>(Message message) where T : BaseResponse, new()
    {
        var first = await Ask<T>(message).ConfigureAwait(false);
        if (!message.IsCompressed || first.Response.StatusCode is not (HttpStatusCode.BadRequest or HttpStatusCode.Unauthorized or HttpStatusCode.UnsupportedMediaType))
            return first;
        var plain = await Ask<T>(message with { IsCompressed = false }).ConfigureAwait(false);
        isCompressionRefused = plain.Response.IsSuccess;
        return plain;
    }

    /// <summary>One attempt, and another one where the server had only forgotten the login.</summary>
    async Task<(T Response, bool IsLost)> Ask<T>(Message message) where T : BaseResponse, new()
    {
        var token = AuthToken;
        var first = await Exchange<T>(message).ConfigureAwait(false);
        var isDeletionDone = message.Method == HttpMethod.Delete && first.Response.IsOfGoneAccount;
        if (first.Response.StatusCode != HttpStatusCode.Unauthorized || first.Response is LoginAnswer || isDeletionDone)
            return first;
        // A write has its turn already.
        var isLoggedIn = await (message.Method == HttpMethod.Get ? InTurn(() => LogInAgain(token)) : LogInAgain(token)).ConfigureAwait(false);
        return isLoggedIn ? await Exchange<T>(message).ConfigureAwait(false) : first;
    }

    /// <summary>The server keeps only the last logins of a player, and none of who was banned.</summary>
    /// <param name="forgotten">The token that it doesn't know any more. Somebody else may have another one by now.</param>
    async Task<bool> LogInAgain(string? forgotten)
    {
        if (login is not null && AuthToken == forgotten)
        {
            var (answer, _) = await Exchange<LoginResponse>(login with { Id = NewRequestId(), Era = null }).ConfigureAwait(false);
            if (answer.StatusCode is HttpStatusCode.Unauthorized or HttpStatusCode.Forbidden)
                (login, isShutOut) = (null, true);
        }
        return AuthToken != forgotten;
    }

    /// <summary>The turn passes on as soon as there is an answer: the game that asked may have ended and never hear it.</summary>
    async Task<TResult> InTurn<TResult>(Func<Task<TResult>> write)
    {
        var done = new TaskCompletionSource();
        var before = Interlocked.Exchange(ref lastWrite, done.Task);
        await before.ConfigureAwait(false);
        try
        {
            return await write().ConfigureAwait(false);
        }
        finally
        {
            done.SetResult();
        }
    }

    /// <summary>One attempt. It is lost when the answer didn't arrive whole; an error status is an answer.</summary>
    async Task<(T Response, bool IsLost)> Exchange<T>(Message message) where T : BaseResponse, new()
    {
        if (message.Era is { } era && era != Takeovers)
            return (BaseResponse.Failure<T>("It was meant for another account."), false);
        using var request = CreateRequest(message);
        var (answer, outcome) = await HttpAccess.Exchange(request, timeLimit, line, clock).ConfigureAwait(false);
        var response = answer is null ? BaseResponse.Failure<T>(outcome) : Read<T>(answer);
        if (answer is not null && response.IsSuccess)
            Remember(answer, response, message);
        Note(message, response, outcome);
        return (response, answer is null);
    }

    HttpRequestMessage CreateRequest(Message message)
    {
        var request = new HttpRequestMessage(message.Method, host + message.Route);
        if (!string.IsNullOrEmpty(AuthToken))
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", AuthToken);
        if (message.Id is not null)
            request.Headers.Add("X-Request-Id", message.Id);
        if (Configuration is { } edition)
            request.Headers.Add("X-Configuration", edition.ToString(CultureInfo.InvariantCulture));
        if (secret is not null && message.Method == HttpMethod.Post)
            request.Headers.Add("X-SecureHash", CryptoHelper.Sign(message.Body!, secret));

        request.Content = new ByteArrayContent(message.IsCompressed ? Compressor.ToGZip(message.Body!) : message.Body ?? []);
        request.Content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        if (message.IsCompressed)
            request.Content.Headers.ContentEncoding.Add("gzip");
        return request;
    }

    /// <summary>Before the next write takes its turn: token and secret of a login belong together.</summary>
    void Remember(Answer answer, BaseResponse response, Message message)
    {
        if (answer.Headers.TryGetValues("X-Secret", out var secrets))
            secret = secrets.First();
        if (response is LoginAnswer answered)
            (AuthToken, login) = (answered.AuthToken, message with { IsTakeover = false });
        if (message.IsTakeover)
            Takeovers++;
    }

    static T Read<T>(Answer answer) where T : BaseResponse, new()
    {
        if (!answer.IsSuccess)
            return ReadError<T>(answer);
        if (answer.Text.Length == 0 || answer.Text.AsSpan().SequenceEqual("OK"u8))
            return new T();
        try
        {
            return JsonSerializer.Default.DeserializeBytes<T>(answer.Text);
        }
        catch (Exception exception)
        {
            return BaseResponse.Failure<T>(exception.Message, isUnreadable: true);
        }
    }

    static T ReadError<T>(Answer answer) where T : BaseResponse, new()
    {
        var status = (int)answer.Status;
        ErrorBody? error = null;
        try
        {
            error = JsonSerializer.Default.DeserializeBytes<ErrorBody>(answer.Text);
        }
        catch (JsonException)
        {
            // Something between us and the server may answer in its own words.
        }
        var message = string.IsNullOrWhiteSpace(error?.Message) ? $"HTTP {status} {answer.Reason}" : error.Message;
        return BaseResponse.Failure<T>(message, status, error?.ErrorCode ?? 0);
    }

    /// <summary>Neither bodies nor queries: they may hold a PIN, a token or a key.</summary>
    static void Note(Message message, BaseResponse response, string outcome)
    {
        var line = $"{message.Method} {message.Route.Split('?')[0]}: {outcome}";
        // That there is nothing is an answer, too.
        if (response.IsSuccess || (message.Method == HttpMethod.Get && response.StatusCode == HttpStatusCode.NotFound))
            Log.Info(line);
        else
            Log.Warning(line);
    }

    sealed record Message(HttpMethod Method, string Route, byte[]? Body, string? Id, int? Era, bool IsTakeover = false, bool IsCompressed = false);
}

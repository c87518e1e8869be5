namespace Brindlefog.Server;

/// <summary>
/// Ends a request with an error answer. The game reads two of them in a special way: 403 at a login
/// is a banned account, 403 with <see cref="SocialBan"/> a ban from everything social.
/// </summary>
sealed class Refusal(int status, string message, int code = 0) : Exception(message)
{
    public const int SocialBan = 1;

    public int Status => status;

    public int Code => code;

    /// <summary>When it makes sense to ask again.</summary>
    public TimeSpan? RetryAfter { get; init; }

    public static Refusal BadRequest(string message) => new(StatusCodes.Status400BadRequest, message);

    public static Refusal Unauthorized(string message) => new(StatusCodes.Status401Unauthorized, message);

    public static Refusal Forbidden(string message) => new(StatusCodes.Status403Forbidden, message);

    public static Refusal NotFound(string message) => new(StatusCodes.Status404NotFound, message);

    /// <summary>It would be allowed, but not as things are now.</summary>
    public static Refusal Conflict(string message) => new(StatusCodes.Status409Conflict, message);

    public static Refusal TooLarge(string message) => new(StatusCodes.Status413PayloadTooLarge, message);
}

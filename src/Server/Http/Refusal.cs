namespace Brindlefog.Server;

/// <summary>
/// Ends a request with an error answer. The game reads some of them in a special way: 403 at a login
/// is a banned account, 403 with <see cref="SocialBan"/> a ban from everything social, 401 with <see cref="AccountGone"/>
/// a deletion that has succeeded before, and 404 with <see cref="NoLongerMember"/> that a guild has thrown the player out.
/// </summary>
sealed class Refusal(int status, string message, int code = 0) : Exception(message)
{
    public const int SocialBan = 1;
    public const int AccountGone = 2;
    public const int NoLongerMember = 3;

    public int Status => status;

    public int Code => code;

    /// <summary>When it makes sense to ask again.</summary>
    public TimeSpan? RetryAfter { get; init; }

    public static Refusal BadRequest(string message) => new(StatusCodes.Status400BadRequest, message);

    public static Refusal Unauthorized(string message) => new(StatusCodes.Status401Unauthorized, message);

    /// <summary>A login outlives its account.</summary>
    public static Refusal OfGoneAccount() => new(StatusCodes.Status401Unauthorized, "This account doesn't exist any more.", AccountGone);

    public static Refusal Forbidden(string message) => new(StatusCodes.Status403Forbidden, message);

    public static Refusal NotFound(string message) => new(StatusCodes.Status404NotFound, message);

    public static Refusal ThrownOut() => new(StatusCodes.Status404NotFound, "This player was thrown out of the guild.", NoLongerMember);

    /// <summary>It would be allowed, but not as things are now.</summary>
    public static Refusal Conflict(string message) => new(StatusCodes.Status409Conflict, message);

    public static Refusal TooLarge(string message) => new(StatusCodes.Status413PayloadTooLarge, message);
}

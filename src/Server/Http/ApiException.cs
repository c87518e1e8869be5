namespace Brindlefog.Server;

/// <summary>
/// Ends a request with an error response. Some have a special meaning for the game: 403 at a login is a banned account, 403 with
/// <see cref="SocialBan"/> a ban from everything social, 401 with <see cref="AccountGone"/> an account that is already deleted, and
/// 404 with <see cref="NoLongerMember"/> a player who was kicked from the guild.
/// </summary>
sealed class ApiException(int status, string message, int code = 0) : Exception(message)
{
    public const int SocialBan = 1;
    public const int AccountGone = 2;
    public const int NoLongerMember = 3;

    public int Status => status;

    public int Code => code;

    public TimeSpan? RetryAfter { get; init; }

    public static ApiException BadRequest(string message) => new(StatusCodes.Status400BadRequest, message);

    public static ApiException Unauthorized(string message) => new(StatusCodes.Status401Unauthorized, message);

    /// <summary>For a login whose account was deleted.</summary>
    public static ApiException AccountDeleted() => new(StatusCodes.Status401Unauthorized, "This account doesn't exist any more.", AccountGone);

    public static ApiException Forbidden(string message) => new(StatusCodes.Status403Forbidden, message);

    public static ApiException NotFound(string message) => new(StatusCodes.Status404NotFound, message);

    public static ApiException KickedFromGuild() => new(StatusCodes.Status404NotFound, "This player was thrown out of the guild.", NoLongerMember);

    /// <summary>For something that is allowed, but not in the current state.</summary>
    public static ApiException Conflict(string message) => new(StatusCodes.Status409Conflict, message);

    public static ApiException TooLarge(string message) => new(StatusCodes.Status413PayloadTooLarge, message);
}

using System.Net;

namespace Brindlefog;

/// <summary>The result of a request. After a failure, only the members of this class are set.</summary>
public class BaseResponse
{
    const int SocialBan = 1;
    const int AccountGone = 2;
    const int NoLongerMember = 3;

    public bool IsSuccess { get; private set; } = true;

    public string? ErrorMessage { get; private set; }

    /// <summary>Null if the server didn't report the failure, or reported it with a code that isn't standard.</summary>
    public HttpStatusCode? StatusCode { get; private set; }

    /// <summary>The server's own error code, or 0.</summary>
    public int ErrorCode { get; private set; }

    /// <summary>Whether the request succeeded, but its response couldn't be parsed.</summary>
    public bool IsUnreadable { get; private set; }

    /// <summary>
    /// Whether it is unknown if the request was carried out, because the server didn't answer or couldn't handle it. It can be sent again
    /// under the same id and still counts once.
    /// </summary>
    public bool IsOutcomeUnknown => !IsSuccess && !IsUnreadable
        && StatusCode is null or HttpStatusCode.Unauthorized or HttpStatusCode.RequestTimeout or HttpStatusCode.TooManyRequests
            or >= HttpStatusCode.InternalServerError;

    /// <summary>The account that sent the request no longer exists.</summary>
    internal bool IsAccountGone => StatusCode == HttpStatusCode.Unauthorized && ErrorCode == AccountGone;

    /// <summary>The guild has removed the player.</summary>
    internal bool IsNoLongerMember => StatusCode == HttpStatusCode.NotFound && ErrorCode == NoLongerMember;

    internal bool IsSocialBan => StatusCode == HttpStatusCode.Forbidden && ErrorCode == SocialBan;

    internal static T Failure<T>(string message, int status = 0, int errorCode = 0, bool isUnreadable = false) where T : BaseResponse, new() => new()
    {
        IsSuccess = false,
        ErrorMessage = message,
        StatusCode = Enum.IsDefined((HttpStatusCode)status) ? (HttpStatusCode)status : null,
        ErrorCode = errorCode,
        IsUnreadable = isUnreadable,
    };
}

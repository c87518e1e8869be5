using System.Net;

namespace Brindlefog;

/// <summary>
/// What a request came to. Failures are answers too: then nothing but these members is filled.
/// </summary>
public class BaseResponse
{
    const int SocialBan = 1;
    const int AccountGone = 2;
    const int NoLongerMember = 3;

    public bool IsSuccess { get; private set; } = true;

    public string? ErrorMessage { get; private set; }

    /// <summary>Only of a failure that the server told us about.</summary>
    public HttpStatusCode? StatusCode { get; private set; }

    /// <summary>The server's own number for what went wrong; 0 without one.</summary>
    public int ErrorCode { get; private set; }

    /// <summary>The server meant well, but nothing can be made of its answer.</summary>
    public bool IsUnreadable { get; private set; }

    /// <summary>
    /// Nobody knows whether the request was carried out: the server didn't answer, or is in no state to. Sent again under its
    /// id it still counts once.
    /// </summary>
    public bool IsUndecided => !IsSuccess && !IsUnreadable
        && StatusCode is null or HttpStatusCode.Unauthorized or HttpStatusCode.RequestTimeout or HttpStatusCode.TooManyRequests or >= HttpStatusCode.InternalServerError;

    /// <summary>Who asked doesn't exist any more.</summary>
    internal bool IsOfGoneAccount => StatusCode == HttpStatusCode.Unauthorized && ErrorCode == AccountGone;

    /// <summary>The guild has thrown the player out.</summary>
    internal bool IsOfThrownOutMember => StatusCode == HttpStatusCode.NotFound && ErrorCode == NoLongerMember;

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

namespace Brindlefog;

/// <summary>The answer to a write that has nothing more to tell.</summary>
public sealed class SecureResponse : BaseResponse;

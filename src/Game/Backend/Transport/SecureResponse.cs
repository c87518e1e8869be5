namespace Brindlefog;

/// <summary>The answer to a write that returns no data.</summary>
public sealed class SecureResponse : BaseResponse;

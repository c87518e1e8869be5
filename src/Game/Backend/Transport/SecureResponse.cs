namespace Brindlefog;

/// <summary>The response to a write that returns no data.</summary>
public sealed class SecureResponse : BaseResponse;

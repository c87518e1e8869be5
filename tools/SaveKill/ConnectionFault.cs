namespace SaveKill;

public enum ConnectionFault
{
    None = 0,

    /// <summary>The server receives all requests, but its responses get lost.</summary>
    LostResponses,
    Cut,
}

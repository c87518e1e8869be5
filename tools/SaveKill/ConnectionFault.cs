namespace SaveKill;

public enum ConnectionFault
{
    None = 0,

    /// <summary>The server receives everything, but its answers get lost.</summary>
    LostAnswers,
    Cut,
}

namespace SaveKill;

public enum LineFault
{
    None = 0,

    /// <summary>The server receives everything, but its answers get lost.</summary>
    LostAnswers,
    Cut,
}

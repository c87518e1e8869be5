namespace SaveKill;

public enum LineFault
{
    None = 0,

    /// <summary>The server hears everything, and nobody hears the server.</summary>
    LostAnswers,
    Cut,
}

namespace Brindlefog;

/// <summary>A notification for a player who is away.</summary>
/// <param name="Title">Translated, like the text.</param>
/// <param name="Text">One sentence.</param>
/// <param name="Delay">Seconds from now. It isn't shown if this is 0 or less.</param>
public sealed record Reminder(string Title, string Text, double Delay);

namespace Brindlefog;

/// <summary>Something to tell the player who is away.</summary>
/// <param name="Title">Ready to be read, as the text.</param>
/// <param name="Text">One sentence.</param>
/// <param name="Delay">Seconds from now; nothing is told that is over already.</param>
public sealed record Reminder(string Title, string Text, double Delay);

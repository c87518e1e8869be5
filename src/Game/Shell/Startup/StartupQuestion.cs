namespace Brindlefog;

/// <summary>Something that only the player can decide before the game starts.</summary>
/// <param name="Title">The key of its text.</param>
/// <param name="Text">Ready to be read.</param>
/// <param name="Yes">The key of the answer that goes on.</param>
/// <param name="No">The key of the other one; none where there is only something to know. Quitting is no answer, it ends the program.</param>
public sealed record StartupQuestion(string Title, string Text, string Yes = LC.POPUP_BUTTON_OK, string? No = null);

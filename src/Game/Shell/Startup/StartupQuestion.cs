namespace Brindlefog;

/// <summary>A question that the player has to answer before the game starts.</summary>
/// <param name="Title">Localization key.</param>
/// <param name="Text">Already translated.</param>
/// <param name="Yes">Localization key of the answer that continues.</param>
/// <param name="No">Localization key of the other answer. Null for none. Quitting ends the program without an answer.</param>
public sealed record StartupQuestion(string Title, string Text, string Yes = LC.POPUP_BUTTON_OK, string? No = null);

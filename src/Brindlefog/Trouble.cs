namespace Brindlefog.Program;

/// <summary>Keeps the game from starting, and can be told to the player in one sentence.</summary>
/// <param name="title">The key of the title.</param>
/// <param name="text">The key of the sentence.</param>
/// <param name="place">The folder or the address that it is about.</param>
/// <param name="cause">What the system says, for the log.</param>
sealed class Trouble(string title, string text, string place, Exception? cause = null) : Exception($"{place}: {cause?.Message ?? text}", cause)
{
    const int NoSpaceLeft = 28;
    const int NoSpaceLeftOnWindows = 112;

    public string Title => title;

    public string Text => text;

    public string Place => place;

    /// <exception cref="Trouble">Nothing could be kept in this folder.</exception>
    public static void CheckRoomIn(DataFolder folder)
    {
        try
        {
            folder.CheckRoom();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw (exception.HResult & 0xFFFF) is NoSpaceLeft or NoSpaceLeftOnWindows
                ? new Trouble(LC.POPUP_TITLE_NO_ROOM, LC.POPUP_BODY_NO_ROOM, folder.Path, exception)
                : new Trouble(LC.POPUP_TITLE_NO_ENTRY, LC.POPUP_BODY_NO_ENTRY, folder.Path, exception);
        }
    }

    /// <exception cref="Trouble">Another program holds something in this folder, so that the game couldn't go on from it.</exception>
    public static void CheckFilesIn(DataFolder folder)
    {
        if (folder.FindHeld() is { } held)
            throw new Trouble(LC.POPUP_TITLE_FILE_IN_USE, LC.POPUP_BODY_FILE_IN_USE, held);
    }

    /// <exception cref="Trouble">No server can have this address.</exception>
    public static void CheckAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            throw new Trouble(LC.POPUP_TITLE_BAD_ADDRESS, LC.POPUP_BODY_BAD_ADDRESS, address);
    }
}

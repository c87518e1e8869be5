namespace Brindlefog.Program;

/// <summary>A problem that keeps the game from starting and that the player can solve.</summary>
/// <param name="title">Localization key.</param>
/// <param name="text">Localization key of one sentence, in which {0} is the place.</param>
/// <param name="place">The folder, file or address with the problem.</param>
/// <param name="cause">For the log.</param>
sealed class StartupException(string title, string text, string place, Exception? cause = null) : Exception($"{place}: {cause?.Message ?? text}", cause)
{
    const int NoSpaceLeft = 28;
    const int NoSpaceLeftOnWindows = 112;

    public string Title => title;

    public string Text => text;

    public string Location => place;

    /// <exception cref="StartupException">The folder isn't writable, or the disk is full.</exception>
    public static void CheckWritable(DataFolder folder)
    {
        try
        {
            folder.EnsureWritable();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw (exception.HResult & 0xFFFF) is NoSpaceLeft or NoSpaceLeftOnWindows
                ? new StartupException(LC.POPUP_TITLE_NO_ROOM, LC.POPUP_BODY_NO_ROOM, folder.Path, exception)
                : new StartupException(LC.POPUP_TITLE_NO_ENTRY, LC.POPUP_BODY_NO_ENTRY, folder.Path, exception);
        }
    }

    /// <exception cref="StartupException">Another program has locked a file in this folder.</exception>
    public static void CheckNotLocked(DataFolder folder)
    {
        if (folder.FindLockedFile() is { } lockedFile)
            throw new StartupException(LC.POPUP_TITLE_FILE_IN_USE, LC.POPUP_BODY_FILE_IN_USE, lockedFile);
    }

    /// <exception cref="StartupException">This isn't an http or https address.</exception>
    public static void CheckAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            throw new StartupException(LC.POPUP_TITLE_BAD_ADDRESS, LC.POPUP_BODY_BAD_ADDRESS, address);
    }
}

namespace Brindlefog.Shell;

/// <summary>The program around the running game, as its screens use it.</summary>
public interface IGameSession
{
    /// <summary>Program and configuration, as players read them to the support.</summary>
    string VersionInfo { get; }

    /// <summary>Saves, and starts the game again in this language.</summary>
    Task ChangeLanguage(string code);

    /// <summary>Saves and ends the program.</summary>
    void Quit();
}

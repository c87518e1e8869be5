namespace Brindlefog.Framework;

/// <summary>The looks of the minions.</summary>
public static class Figures
{
    public static FigureLibrary Library => FigureLibrary.Shared;

    /// <param name="minion">The name, as the configuration or content/figures writes it: "Granny Gnash" is granny_gnash there.</param>
    /// <param name="step">How far it has evolved, from 0 to 2.</param>
    public static FigureLook Find(string minion, int step = 1) => Library.Find(minion.ToLowerInvariant().Replace(' ', '_'), step);
}

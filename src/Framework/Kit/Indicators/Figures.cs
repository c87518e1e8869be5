namespace Brindlefog.Framework;

public static class Figures
{
    public static FigureLibrary Library => FigureLibrary.Shared;

    /// <param name="minion">The name as in the configuration or in content/figures: "Granny Gnash" or "granny_gnash".</param>
    /// <param name="step">How far it has evolved, from 0 to 2.</param>
    public static FigureLook Find(string minion, int step = 1) => Library.Find(minion.ToLowerInvariant().Replace(' ', '_'), step);
}

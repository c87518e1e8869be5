using Engine.Figures;

namespace Brindlefog.Framework.Kit;

/// <summary>The minions' looks, read when the first one is asked for.</summary>
public static class Figures
{
    static readonly Lazy<FigureLibrary> library = new(() => new(Path.Combine(AppContext.BaseDirectory, "content", "figures")));

    public static FigureLibrary Library => library.Value;

    /// <param name="minion">The name in content/figures.</param>
    /// <param name="step">How far it has evolved, from 0 to 2.</param>
    public static FigureLook Find(string minion, int step = 1) => Library.Find(minion, step);
}

namespace Brindlefog;

/// <summary>The mistakes in a configuration, one line each.</summary>
public sealed class Findings
{
    readonly List<string> lines = [];

    public IReadOnlyList<string> Lines => lines;

    /// <param name="entry">Where to look: "shop, special-maw".</param>
    /// <param name="requirement">
    /// What must hold, by the keys of the JSON, then the reason, then what was found: "goal must be at least 2, because the text uses the plural,
    /// but is 1". The reason and the value may be missing.
    /// </param>
    public void Require(bool isMet, string entry, string requirement)
    {
        if (!isMet)
            Add(entry, requirement);
    }

    /// <summary>Adds a requirement that isn't met.</summary>
    /// <inheritdoc cref="Require"/>
    public void Add(string entry, string requirement) => lines.Add($"{entry}: {requirement}");
}

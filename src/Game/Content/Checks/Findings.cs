namespace Brindlefog;

/// <summary>The mistakes in a configuration, one line each.</summary>
public sealed class Findings
{
    readonly List<string> lines = [];

    public IReadOnlyList<string> Lines => lines;

    /// <param name="entry">Where to look, as a designer would say it: "avatars, Tonka at step 1".</param>
    /// <param name="demand">What must hold: "needs a level table".</param>
    public void Require(bool isRight, string entry, string demand)
    {
        if (!isRight)
            lines.Add($"{entry}: {demand}");
    }
}

namespace Engine.Figures;

/// <summary>What one minion looks like at one evolution step: its build, its stance and the part that it wears in each slot.</summary>
public sealed class FigureLook
{
    internal FigureLook(string name, int step, Build build, float scale, Rest[] rests, string?[] parts)
    {
        Name = name;
        Step = step;
        Build = build;
        Scale = scale;
        Rests = rests;
        Parts = parts;
    }

    public string Name { get; }

    public int Step { get; }

    public Build Build { get; }

    /// <summary>The size of this step; 1 is the size in which the parts are drawn.</summary>
    public float Scale { get; }

    internal Rest[] Rests { get; }

    internal string?[] Parts { get; }

    public string? PartIn(string slot) => Build.SlotOf(slot) is var index and >= 0 ? Parts[index] : null;
}

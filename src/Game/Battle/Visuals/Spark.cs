namespace Brindlefog;

/// <summary>
/// A small visual effect: a movement, a shape and a colour, written as "burst feather blue". Some movements bring their own
/// shape: "ground_ring blue". Movements and shapes are in content/particles, colours in content/battle/colors.json.
/// </summary>
sealed record Spark(string Movement, string Shape, string Color)
{
    static readonly Dictionary<string, string> colors = FightContent.Read<Dictionary<string, string>>("colors");

    /// <summary>Drawn on the ground, below all units.</summary>
    public bool IsOnGround { get; } = Movement.StartsWith("ground_", StringComparison.Ordinal);

    /// <summary>Drawn above the head, and never mirrored.</summary>
    public bool IsOverHead { get; } = Movement.StartsWith("over_", StringComparison.Ordinal);

    /// <summary>Several effects are separated by " + ".</summary>
    public static Spark[] Parse(string? text) => text is null or "" ? [] : Array.ConvertAll(text.Split(" + "), ParseOne);

    /// <summary>Describes what is wrong with it; null if it is valid.</summary>
    public string? FindError() =>
        !ParticleLibrary.Shared.Names.Contains(Movement) ? $"movement must exist in content/particles, but is '{Movement}'"
        : !ParticleLibrary.Shared.HasShape(Shape) ? $"shape must exist in content/particles, but is '{Shape}'"
        : !SKColor.TryParse(Color, out _) ? $"colour must be in content/battle/colors.json or such as #ff8800, but is '{Color}'"
        : null;

    static Spark ParseOne(string text)
    {
        // The first word is the movement, the last one the colour. The shape between them is optional.
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var color = words.Length > 1 ? words[^1] : "white";
        return new(words[0], words.Length > 2 ? words[1] : "glint", colors.GetValueOrDefault(color, color));
    }
}

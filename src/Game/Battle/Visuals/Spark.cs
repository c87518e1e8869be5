namespace Brindlefog;

/// <summary>
/// One piece of a show: a movement, what moves, and its colour, written as "burst feather blue" or, where the movement says what
/// moves, "ground_ring blue". The movements are effects in
/// content/particles, the things are the shapes there, the colours stand in content/battle/colors.json.
/// </summary>
sealed record Spark(string Movement, string Shape, string Color)
{
    static readonly Dictionary<string, string> colors = FightContent.Read<Dictionary<string, string>>("colors");

    /// <summary>It lies on the ground, below everybody.</summary>
    public bool IsOnGround { get; } = Movement.StartsWith("ground_", StringComparison.Ordinal);

    /// <summary>It hangs above the head, and is never mirrored.</summary>
    public bool IsOverHead { get; } = Movement.StartsWith("over_", StringComparison.Ordinal);

    /// <summary>Several are joined by a "+".</summary>
    public static Spark[] Parse(string? text) => text is null or "" ? [] : Array.ConvertAll(text.Split(" + "), One);

    /// <summary>What is wrong with it; nothing if all is well.</summary>
    public string? Fault() =>
        !ParticleLibrary.Shared.Names.Contains(Movement) ? $"there is no movement \"{Movement}\""
        : !ParticleLibrary.Shared.HasShape(Shape) ? $"there is no shape \"{Shape}\""
        : !SKColor.TryParse(Color, out _) ? $"there is no colour \"{Color}\""
        : null;

    static Spark One(string text)
    {
        // The movement and the colour are the first and the last; some movements bring their own things.
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var color = words.Length > 1 ? words[^1] : "white";
        return new(words[0], words.Length > 2 ? words[1] : "glint", colors.GetValueOrDefault(color, color));
    }
}

using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The game's own advertisements: films of a few scenes, played by minions.</summary>
public sealed class FilmsConfig
{
    [JsonPropertyName("films")] public IReadOnlyList<FilmConfig> Films { get; init; } = [];
}

public sealed class FilmConfig
{
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    [JsonPropertyName("scenes")] public IReadOnlyList<FilmSceneConfig> Scenes { get; init; } = [];

    public double Duration => Scenes.Sum(scene => scene.Seconds);
}

public sealed class FilmSceneConfig
{
    /// <summary>A localization key for the caption.</summary>
    [JsonPropertyName("text")] public string Text { get; init; } = "";

    /// <summary>A localization key for the smaller text below the caption.</summary>
    [JsonPropertyName("more")] public string? More { get; init; }

    /// <summary>The background: "hills", "street" or "bedroom", or "rays", which has no stage.</summary>
    [JsonPropertyName("set")] public string Background { get; init; } = "hills";

    [JsonPropertyName("seconds")] public double Seconds { get; init; } = 2.75;

    /// <summary>From back to front.</summary>
    [JsonPropertyName("cast")] public IReadOnlyList<FilmActorConfig> Cast { get; init; } = [];
}

/// <summary>A minion or an object. Positions are those of its feet, on a stage of 1620 x 980 units, from the upper left corner.</summary>
public sealed class FilmActorConfig
{
    [JsonPropertyName("minion")] public string? Minion { get; init; }

    /// <summary>Evolution level of the minion, from 0.</summary>
    [JsonPropertyName("step")] public int Step { get; init; } = 1;

    /// <summary>Name of an image that is shown instead of a minion.</summary>
    [JsonPropertyName("thing")] public string? Picture { get; init; }

    [JsonPropertyName("x")] public float X { get; init; }

    [JsonPropertyName("y")] public float Y { get; init; } = 860;

    /// <summary>In units of the stage.</summary>
    [JsonPropertyName("height")] public float Height { get; init; } = 380;

    /// <summary>Factor for the width of a minion, to squash it.</summary>
    [JsonPropertyName("width")] public float Width { get; init; } = 1;

    /// <summary>Shows a hole in a wall in the shape of the minion, with this colour behind it.</summary>
    [JsonPropertyName("hole")] public string? Hole { get; init; }

    /// <summary>The animation that the minion repeats.</summary>
    [JsonPropertyName("act")] public string Animation { get; init; } = "idle";

    /// <summary>Whether it faces left.</summary>
    [JsonPropertyName("mirrored")] public bool IsMirrored { get; init; }

    /// <summary>In degrees, counter-clockwise.</summary>
    [JsonPropertyName("turn")] public float Rotation { get; init; }

    /// <summary>Position at the end of the scene. Null doesn't move it.</summary>
    [JsonPropertyName("toX")] public float? ToX { get; init; }

    /// <inheritdoc cref="ToX"/>
    [JsonPropertyName("toY")] public float? ToY { get; init; }

    /// <summary><see cref="Rotation"/> at the end of the scene. More than 360 degrees are several turns. Null doesn't turn it.</summary>
    [JsonPropertyName("toTurn")] public float? ToRotation { get; init; }

    /// <summary>Seconds until it falls onto the stage. 0 if it is there from the beginning.</summary>
    [JsonPropertyName("falls")] public double FallDelay { get; init; }
}

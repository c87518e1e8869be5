using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The game's own advertisements: a few pictures each, played by the minions.</summary>
public sealed class FilmsConfig
{
    [JsonPropertyName("films")] public IReadOnlyList<FilmConfig> Films { get; init; } = [];
}

public sealed class FilmConfig
{
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>One after the other. The last one has the joke.</summary>
    [JsonPropertyName("scenes")] public IReadOnlyList<FilmSceneConfig> Scenes { get; init; } = [];

    public double Duration => Scenes.Sum(scene => scene.Seconds);
}

public sealed class FilmSceneConfig
{
    /// <summary>A key of the texts: the caption.</summary>
    [JsonPropertyName("text")] public string Text { get; init; } = "";

    /// <summary>A key of the texts: what is said in smaller letters.</summary>
    [JsonPropertyName("more")] public string? More { get; init; }

    /// <summary>"hills", "street" or "bedroom"; "rays" for the great moment of a product.</summary>
    [JsonPropertyName("set")] public string Set { get; init; } = "hills";

    [JsonPropertyName("seconds")] public double Seconds { get; init; } = 2.75;

    /// <summary>Who stands further back comes first.</summary>
    [JsonPropertyName("cast")] public IReadOnlyList<FilmActorConfig> Cast { get; init; } = [];
}

/// <summary>A minion or a thing. Places are those of its feet, on a stage of 1620 x 980, from the upper left corner.</summary>
public sealed class FilmActorConfig
{
    [JsonPropertyName("minion")] public string? Minion { get; init; }

    /// <summary>How far the minion has evolved, from 0.</summary>
    [JsonPropertyName("step")] public int Step { get; init; } = 1;

    /// <summary>A drawing of the game instead of a minion.</summary>
    [JsonPropertyName("thing")] public string? Thing { get; init; }

    [JsonPropertyName("x")] public float X { get; init; }

    [JsonPropertyName("y")] public float Y { get; init; } = 860;

    /// <summary>In the same units.</summary>
    [JsonPropertyName("height")] public float Height { get; init; } = 380;

    /// <summary>How much wider it is than usual: somebody has sat on it.</summary>
    [JsonPropertyName("width")] public float Width { get; init; } = 1;

    /// <summary>The minion has gone through a wall. This colour is to be seen through the hole.</summary>
    [JsonPropertyName("hole")] public string? Hole { get; init; }

    /// <summary>What the minion does all the time: one of its animations.</summary>
    [JsonPropertyName("act")] public string Act { get; init; } = "idle";

    /// <summary>Looks to the left.</summary>
    [JsonPropertyName("mirrored")] public bool IsMirrored { get; init; }

    /// <summary>In degrees, to the left.</summary>
    [JsonPropertyName("turn")] public float Turn { get; init; }

    /// <summary>Where it is at the end of the scene; where it stands, unless that is said.</summary>
    [JsonPropertyName("toX")] public float? ToX { get; init; }

    /// <inheritdoc cref="ToX"/>
    [JsonPropertyName("toY")] public float? ToY { get; init; }

    /// <summary>How it is turned at the end of the scene.</summary>
    [JsonPropertyName("toTurn")] public float? ToTurn { get; init; }

    /// <summary>Seconds until it falls onto the stage; 0 for who is there from the beginning.</summary>
    [JsonPropertyName("falls")] public double Falls { get; init; }
}

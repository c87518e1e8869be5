namespace Engine;

/// <summary>
/// One kind of particles of an effect, as its file describes it. Lengths are units of the canvas, y grows downwards;
/// angles are degrees, clockwise from the right.
/// </summary>
sealed record EmitterData
{
    /// <summary>In place of a shape or a colour: whoever plays the effect chooses.</summary>
    public const string Open = "*";

    /// <summary>Ids of drawings in the folder of the effects, each about 100 units large; chance takes one for each particle.</summary>
    public string[] Shapes { get; init; } = [];

    /// <summary>Colours for shapes that are drawn in white; chance takes one for each particle.</summary>
    public string[] Colors { get; init; } = ["#ffffff"];

    /// <summary>Seconds before the first particle.</summary>
    public float Delay { get; init; }

    /// <summary>How many appear at once when it begins, and again with each round of a loop.</summary>
    public int Burst { get; init; }

    /// <summary>How many appear in a second.</summary>
    public float Rate { get; init; }

    /// <summary>Seconds in which particles appear.</summary>
    public float Duration { get; init; } = 1;

    public bool Loop { get; init; }

    public Spread Life { get; init; } = new(1, 1);

    /// <summary>Where the middle of what appears lies, seen from the place of the effect.</summary>
    public float[] Offset { get; init; } = [0, 0];

    /// <summary>Half the width and the height of the ellipse in which particles appear.</summary>
    public float[] Area { get; init; } = [0, 0];

    /// <summary>Whether they appear only on the edge of the ellipse.</summary>
    public bool Edge { get; init; }

    public Spread Direction { get; init; } = new(0, 360);

    public Spread Speed { get; init; }

    public float[] Gravity { get; init; } = [0, 0];

    /// <summary>The share of the speed that the air takes away in a second, roughly; 3 stops a particle quickly.</summary>
    public float Drag { get; init; }

    /// <summary>Degrees in a second around the place of the effect.</summary>
    public float Swirl { get; init; }

    /// <summary>Units in a second towards the place of the effect.</summary>
    public float Pull { get; init; }

    public Spread Size { get; init; } = new(20, 20);

    public Spread Rotation { get; init; }

    public Spread Spin { get; init; }

    /// <summary>Whether they point where they fly.</summary>
    public bool Ahead { get; init; }

    /// <summary>Turns in a second around the own upright axis, as a falling coin shows now its face and now its edge.</summary>
    public Spread Tumble { get; init; }

    /// <summary>The size over the life, as pairs of time (0 to 1) and factor.</summary>
    public float[][] Grow { get; init; } = [[0, 1]];

    /// <summary>How visible it is over the life, as pairs of time and share.</summary>
    public float[][] Fade { get; init; } = [[0, 1], [0.7f, 1], [1, 0]];

    public SKColor[] ParseColors() => Array.ConvertAll(Colors, SKColor.Parse);

    /// <summary>The same movement with these things in this colour, where it leaves the choice.</summary>
    public EmitterData With(string shape, string color) => this with
    {
        Shapes = Array.ConvertAll(Shapes, own => own == Open ? shape : own),
        Colors = Array.ConvertAll(Colors, own => own == Open ? color : own),
    };
}

namespace Engine;

/// <summary>
/// One kind of particles of an effect, as in its file. Lengths are in units of the canvas, with y downwards; times are in seconds, angles
/// in degrees, clockwise from the right.
/// </summary>
sealed record EmitterData
{
    /// <summary>Stands for a shape or a colour that the caller chooses.</summary>
    public const string ChosenByCaller = "*";

    /// <summary>
    /// Ids of drawings in the folder of the effects, each about 100 units large. One is picked at random for each particle.
    /// </summary>
    public string[] Shapes { get; init; } = [];

    /// <summary>Colours for white shapes. One is picked at random for each particle.</summary>
    public string[] Colors { get; init; } = ["#ffffff"];

    /// <summary>Seconds before the first particle.</summary>
    public float Delay { get; init; }

    /// <summary>Particles that appear at once at the start, and at each repetition of a loop.</summary>
    public int Burst { get; init; }

    /// <summary>Particles per second.</summary>
    public float Rate { get; init; }

    /// <summary>Seconds in which particles appear.</summary>
    public float Duration { get; init; } = 1;

    public bool Loop { get; init; }

    public RandomRange Life { get; init; } = new(1, 1);

    /// <summary>The centre of the area in which particles appear, relative to the effect.</summary>
    public float[] Offset { get; init; } = [0, 0];

    /// <summary>Radii of the ellipse in which particles appear.</summary>
    public float[] Area { get; init; } = [0, 0];

    /// <summary>Whether particles appear only on the edge of the ellipse.</summary>
    public bool Edge { get; init; }

    public RandomRange Direction { get; init; } = new(0, 360);

    public RandomRange Speed { get; init; }

    public float[] Gravity { get; init; } = [0, 0];

    /// <summary>Air resistance: a particle keeps e^-Drag of its speed after a second. 3 stops it quickly.</summary>
    public float Drag { get; init; }

    /// <summary>Degrees per second around the position of the effect.</summary>
    public float Swirl { get; init; }

    /// <summary>Units per second towards the position of the effect.</summary>
    public float Pull { get; init; }

    public RandomRange Size { get; init; } = new(20, 20);

    public RandomRange Rotation { get; init; }

    /// <summary>Degrees per second.</summary>
    public RandomRange Spin { get; init; }

    /// <summary>Whether they point in the direction of flight.</summary>
    public bool Ahead { get; init; }

    /// <summary>Turns per second around the upright axis, like a falling coin that shows its face and its edge in turn.</summary>
    public RandomRange Tumble { get; init; }

    /// <summary>The size over the lifetime, as pairs of time (0 to 1) and factor.</summary>
    public float[][] Grow { get; init; } = [[0, 1]];

    /// <summary>The opacity over the lifetime, as pairs of time (0 to 1) and opacity.</summary>
    public float[][] Fade { get; init; } = [[0, 1], [0.7f, 1], [1, 0]];

    public SKColor[] ParseColors() => Array.ConvertAll(Colors, SKColor.Parse);

    /// <summary>Replaces each <see cref="ChosenByCaller"/> shape and colour.</summary>
    public EmitterData With(string shape, string color) => this with
    {
        Shapes = Array.ConvertAll(Shapes, value => value == ChosenByCaller ? shape : value),
        Colors = Array.ConvertAll(Colors, value => value == ChosenByCaller ? color : value),
    };
}

namespace Brindlefog;

/// <summary>The background of the intro and the loading screen: a sea of fog at night, and minions in a bathtub.</summary>
public sealed class FogSea : Node
{
    const string Still = "title/landscape#still";
    const string Middle = "title/landscape#sea_middle";
    const string Near = "title/shore#sea_near";
    const string Shore = "title/shore#shore";

    /// <summary>The X range of the drawing.</summary>
    static readonly (float, float) edges = (-300, 2220);
    static readonly SKColor sky = new(0xff191129);
    static readonly SKColor ground = new(0xff1d1430);

    readonly Node night = new Night { Alpha = 0 };
    readonly Node shore;

    public FogSea()
    {
        this.Fill();
        Children =
        [
            new Backdrop(Still) { Edges = edges, ColorAbove = sky },
            new Backdrop(Middle) { Edges = edges, Drift = 20 },
            night,
            Tub,
            (shore = new Node
            {
                PinnedTo = Anchors.Fill,
                Children = [new Backdrop(Near) { Edges = edges, Drift = -20 }, new Backdrop(Shore) { Edges = edges, ColorBelow = ground }],
            }),
        ];
    }

    /// <summary>Loads the pictures in advance, on other threads.</summary>
    public static Task Prepare() => Pictures.Prepare([Still, Middle, Near, Shore, .. Bathtub.Drawings, "title"]);

    public Bathtub Tub { get; } = new();

    /// <summary>From 0 to 1. At 1, only the tub is visible.</summary>
    public float Darkness
    {
        get => night.Alpha;
        // The shore is in front of the night, so it has to fade by itself.
        set => (night.Alpha, shore.Alpha) = (value, MathF.Min(1, 2 - 2 * value));
    }

    sealed class Night : Node
    {
        public Night() => this.Fill();

        protected override void OnDraw(DrawContext context)
        {
            var (width, height) = (Stage!.WindowArea.Size.X, Stage.WindowArea.Size.Y);
            // Larger than the window, because the intro moves the picture.
            context.Canvas.DrawRect(SKRect.Create(-width, -height, 3 * width, 3 * height), Paints.Fill(SKColors.Black.MultiplyAlpha(context.Alpha)));
        }
    }
}

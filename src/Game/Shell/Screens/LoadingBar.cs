namespace Brindlefog;

/// <summary>A progress bar with a border, so that it stands out from the dark background.</summary>
sealed class LoadingBar : Node
{
    const float Rim = 5;

    readonly ProgressBar bar = new();

    public LoadingBar()
    {
        Size = new(1000, 58);
        bar.Fill(Rim, Rim, Rim, Rim);
        Add(bar);
    }

    public float Fraction { set => bar.Fraction = value; }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawBox(0, 0, Size.X, Size.Y, Size.Y / 2, Palette.PanelEdge.MultiplyAlpha(context.Alpha));
}

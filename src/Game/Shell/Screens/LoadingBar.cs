using Brindlefog.Framework.Kit;
using Engine.Drawing;
using Engine.Scene;
using SkiaSharp;

namespace Brindlefog.Shell.Screens;

/// <summary>A progress bar with a rim, for the dark bank at the foot of the road.</summary>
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

    protected override void OnDraw(DrawContext context) => context.Canvas.DrawRoundRect(
        SKRect.Create(Size.X, Size.Y), Size.Y / 2, Size.Y / 2, Paints.Fill(Palette.PanelEdge.WithAlpha((byte)(255 * context.Alpha))));
}

using Engine.Drawing;
using Engine.Scene;
using SkiaSharp;

namespace Brindlefog.Framework.Kit;

/// <summary>The dark between a popup and the screen below it. Nothing below can be pressed; a click on the dark can close the popup.</summary>
public class Darkness : WholeWindow
{
    public Darkness(Action? clicked = null)
    {
        BlocksPointer = true;
        if (clicked is not null)
            Pointer.Click = _ => clicked();
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawRect(SKRect.Create(Size.X, Size.Y), Paints.Fill(Palette.Night.Faded(.78f * context.Alpha)));
}

using Engine.Drawing;
using Engine.Interface;
using Engine.Scene;
using SkiaSharp;

namespace Brindlefog.Framework.Kit;

/// <summary>An icon and a word on a dark pill: what a minion is.</summary>
public class Chip : Row
{
    public Chip(string icon, string text, SKColor? color = null) : base(2)
    {
        Padding = new Edges(4, 2, 18, 2);
        Children = [new Icon(icon, 56), new Label(text, Texts.Heavy(26, color ?? Palette.Text))];
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.Box(0, 4, Size.X, Size.Y - 8, Size.Y / 2 - 4, Palette.Night.Faded(context.Alpha));
}

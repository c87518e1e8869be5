/*
 * Lays out an upgradable value as one row: icon, name over hint, current value, arrow with next
 * value, and an optional button at the end. The constructor builds all nodes once; afterwards
 * callers change only texts, through Label, HintLabel, Value and NextValue. OnDraw paints the
 * coloured end and its dividing line over the plate, at fixed widths that must match the row's
 * padding and icon size.
 */
using Brindlefog.Localization;
using Engine.Drawing;
using Engine.Interface;
using Engine.Scene;
using Engine.Text;
using SkiaSharp;

namespace Brindlefog.Framework.Kit;

/// <summary>A value that can grow: an icon on a coloured end, a name with a hint, now and next, and a button.</summary>
public class StatRow : Plate
{
    /// <summary>
    /// Width of the coloured end, which runs from 6 to 136. The icon spans 18 to 126 in its row, so
    /// a larger icon or padding needs a larger value here.
    /// </summary>
    const float End = 130;

    readonly SKColor color;
    readonly KitText value;
    readonly KitText next;
    readonly Icon arrow;

    public StatRow(string icon, SKColor color, string nameKey = "", string hintKey = "", Node? button = null) : base(0)
    {
        this.color = color;
        Height = 172;
        Row line;
        Children =
        [
            (line = new Row
            {
                Padding = new(18, 0, 26, 0),
                Children =
                [
                    new Icon(icon, 108),
                    new Node { Width = 40 },
                    new Column
                    {
                        Grow = 1,
                        Align = Alignment.Start,
                        Children =
                        [
                            (Label = new KitText(() => Texts.Heavy(40, Palette.Text), nameKey)),
                            (HintLabel = new KitText(() => Texts.Body(28, Palette.SecondaryText) with { Wrap = false }, hintKey)),
                        ],
                    },
                    (value = new KitText(() => Texts.Heavy(44, Palette.Text))),
                    new Node { Width = 16 },
                    (arrow = new Icon("arrow") { Active = false }),
                    new Node { Width = 14 },
                    (next = new KitText(() => Texts.Heavy(44, Palette.Gain) with { Horizontal = HorizontalAlignment.Left }) { Width = 156, Active = false }),
                ],
            }),
        ];
        // Added after the next value, so the button comes last in the row.
        line.Add(button);
    }

    public LocalizedText Label { get; }

    public LocalizedText HintLabel { get; }

    /// <summary>
    /// In the setter, plain value is the incoming string, so the field of the same name needs this.
    /// </summary>
    public string Value { get => value.Text; set => this.value.Text = value; }

    /// <summary>The value after the upgrade; empty where there is none.</summary>
    public string NextValue
    {
        get => next.Text;
        set
        {
            next.Text = value;
            // Arrow and next value come and go together; both start hidden. The text must not be
            // null, since its length is read.
            next.Active = arrow.Active = value.Length > 0;
        }
    }

    protected override void OnDraw(DrawContext context)
    {
        base.OnDraw(context);
        var canvas = context.Canvas;
        canvas.Save();
        // The box is twice as wide as the end, from 6 to 266, and the clip cuts it at 136. That
        // leaves round corners on the left and a straight edge on the right. Restore must come
        // before the line at 139, which lies outside the clip.
        canvas.ClipRect(new SKRect(6, 6, 6 + End, Size.Y - 6));
        canvas.Box(6, 6, 2 * End, Size.Y - 12, 17, color.Faded(context.Alpha));
        canvas.Restore();
        canvas.DrawLine(9 + End, 6, 9 + End, Size.Y - 6, Paints.Stroke(Palette.Ink.Faded(context.Alpha), Measures.Ink));
    }
}

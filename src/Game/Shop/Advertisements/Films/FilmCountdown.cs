/*
 * Draws a disc whose gold ring empties as the film advances, with the remaining seconds in the
 * middle. It keeps no time itself: its owner sets Seconds, Progress and IsDone.
 */
namespace Brindlefog;

/// <summary>Counts a film's seconds down, and shows a check mark at the end.</summary>
sealed class FilmCountdown : Node
{
    readonly DynamicFont seconds = new(FontStyle.Digits) { PinnedTo = Anchors.Center, FontSize = 76 };
    readonly Icon check = new("check", 110) { PinnedTo = Anchors.Center };

    public FilmCountdown()
    {
        PinnedTo = Anchors.TopRight;
        Pivot = new(.5f);
        Position = new(-118, -168);
        Size = new(176);
        Children = [seconds, check];
    }

    public int Seconds { set => seconds.Text = $"{value}"; }

    /// <summary>Progress of the film, from 0 to 1.</summary>
    public float Progress { get; set => SetAndRedraw(ref field, value); }

    public bool IsDone
    {
        get;
        set
        {
            field = value;
            (seconds.Active, check.Active) = (!value, value);
            // OnDraw chooses between ring and green disc by this value.
            Invalidate();
        }
    }

    protected override void OnDraw(DrawContext context)
    {
        var (canvas, middle) = (context.Canvas, Size.X / 2);
        // Drawn first and 6 lower, so that it shows as a shadow under the disc.
        canvas.DrawCircle(middle, middle + 6, middle, Paints.Fill(Palette.Night.MultiplyAlpha(.4f * context.Alpha)));
        canvas.DrawCircle(middle, middle, middle, Paints.Fill(Palette.Ink.MultiplyAlpha(context.Alpha)));
        if (IsDone)
        {
            canvas.DrawCircle(middle, middle, middle - 8, Paints.Fill(Palette.Success.MultiplyAlpha(context.Alpha)));
            return;
        }
        var ring = SKRect.Create(18, 18, Size.X - 36, Size.Y - 36);
        canvas.DrawOval(ring, Paints.Stroke(Palette.PanelEdge.MultiplyAlpha(context.Alpha), 18));
        // The negative sweep runs anticlockwise from the top, so the gap grows clockwise: progress
        // 0 gives -360, a full ring; .25 gives -270, three quarters; 1 gives none.
        canvas.DrawArc(ring, -90, 360 * (Progress - 1), false, Paints.Stroke(Palette.Gold.MultiplyAlpha(context.Alpha), 18));
    }
}

namespace Brindlefog;

/// <summary>A panel next to a unit or a trap, with a tip that points at it. The rest of the screen stays usable.</summary>
class InfoPanel : Stack, ITemporaryOverlay
{
    const float TipLength = 38, TipHeight = 76;

    /// <summary>The smallest distances from the middle of the tip to the panel's lower and upper edge.</summary>
    const float TipBottomMargin = 60, TipTopMargin = 110;

    /// <summary>From the described point to the panel's middle, towards the middle of the window.</summary>
    const float Distance = 540;

    /// <summary>The vertical limits of the panel, from the lower edge of the canvas.</summary>
    const float MinY = 138, MaxY = 912;

    const float SideMargin = 24;

    readonly Node tip;

    /// <param name="title">Localized.</param>
    /// <param name="close">Called by the close button.</param>
    /// <param name="width">The height follows from the content.</param>
    public InfoPanel(string title, Node content, Action close, float width)
    {
        PinnedTo = Anchors.BottomLeft;
        Pivot = new(.5f);
        Width = width;
        BlocksPointer = true;
        Padding = new(46, 82, 46, 40);
        var panel = new Panel();
        panel.Fill();
        var closeButton = RoundButton.Close(close);
        (closeButton.PinnedTo, closeButton.Position) = (Anchors.TopRight, new(18, 26));
        Children =
        [
            (tip = new Tip { PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Size = new(2 * TipLength, TipHeight) }),
            panel,
            content,
            new Ribbon { Text = title, PinnedTo = Anchors.Top, Position = new(0, 42), Width = MathF.Min(430, width - 250) },
            closeButton,
            new SpringIn(.25),
        ];
    }

    /// <param name="target">The canvas point at which the tip points.</param>
    public void PointAt(Vector2 target)
    {
        var canvasSize = Parent!.Size;
        var side = target.X <= canvasSize.X / 2 ? 1 : -1;
        var halfSize = Size / 2;
        var center = new Vector2(
            Math.Clamp(target.X + side * Distance, halfSize.X + SideMargin, canvasSize.X - halfSize.X - SideMargin),
            Math.Clamp(target.Y, MinY + halfSize.Y, MathF.Max(MinY + halfSize.Y, MaxY - halfSize.Y)));
        Position = center;
        tip.Position = new(side > 0 ? 6 : Size.X - 6, Math.Clamp(target.Y - center.Y + halfSize.Y, TipBottomMargin, Size.Y - TipTopMargin));
        tip.Scale = new(side, 1);
    }

    /// <summary>Points to the left. The panel covers its right half.</summary>
    sealed class Tip : Node
    {
        static readonly SKPath shape = SKPath.ParseSvgPathData("M4 38 L42 4 V72 Z");

        protected override void OnDraw(DrawContext context) => context.Canvas.DrawOutlinedPath(shape, Palette.PanelEdge);
    }
}

using System.Collections.Concurrent;

namespace Brindlefog.Framework;

/// <summary>An artefact in the frame of its rarity: the picture in a lit window, with further children beside it.</summary>
public class ArtefactFrame : Row
{
    const float Edge = 14;

    static readonly ConcurrentDictionary<Rarity, Engine.Picture> backgrounds = new();

    readonly float windowWidth;

    /// <param name="windowWidth">Width of the window with the picture.</param>
    public ArtefactFrame(float windowWidth) : base(14)
    {
        this.windowWidth = windowWidth;
        Padding = new(Edge, Edge, Edge + 4, Edge);
        Align = Alignment.Stretch;
        Children = [ContentArea = new Node { Width = windowWidth, Children = [Picture] }];
    }

    /// <summary>The window with the picture. Buttons and effects can be added to it.</summary>
    public Node ContentArea { get; }

    public ArtefactPicture Picture { get; } = new() { PinnedTo = Anchors.Fill };

    public Rarity Rarity { get; private set; }

    public void Show(int kind, Rarity rarity)
    {
        Rarity = rarity;
        Picture.Show(kind, rarity);
        Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        CardFrames.Wide(Rarity).PaintSliced(canvas, SKRect.Create(Size.X, Size.Y + CardFrames.ShadowHeight), CardFrames.WideSlices);
        canvas.Save();
        // Wider than the window, because only its left corners are round.
        canvas.ClipBox(new SKRect(Edge, Edge, Size.X, Size.Y - Edge), 10);
        backgrounds.GetOrAdd(Rarity, CreateBackground).Paint(canvas, new SKRect(Edge, Edge, Edge + windowWidth, Size.Y - Edge));
        canvas.Restore();
        canvas.DrawLine(Edge + windowWidth, Edge, Edge + windowWidth, Size.Y - Edge, Paints.Stroke(Palette.Ink, Metrics.OutlineWidth));
    }

    static Engine.Picture CreateBackground(Rarity rarity) => Engine.Picture.Compose(new(120, 120), canvas =>
    {
        using var glow = SKShader.CreateRadialGradient(
            new(60, 60), 66, [RarityColor.Get(rarity).Base.MultiplyAlpha(.6f), RarityColor.Get(rarity).Base.MultiplyAlpha(0)], SKShaderTileMode.Clamp);
        canvas.DrawRect(0, 0, 120, 120, Paints.Fill(Palette.PanelTop));
        canvas.DrawRect(0, 0, 120, 120, Paints.Shaded(glow));
    });
}

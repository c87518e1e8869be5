/*
 * Gathers drawing in a layer of its own, so that the mask cuts only that and not what the canvas
 * already holds.
 */
namespace Engine;

/// <summary>A canvas layer that is masked with a picture when it is disposed.</summary>
public readonly ref struct MaskScope
{
    static readonly SKPaint maskPaint = new() { BlendMode = SKBlendMode.DstIn };

    readonly Picture mask;
    readonly SKCanvas canvas;
    readonly SKRect box;

    internal MaskScope(Picture mask, SKCanvas canvas, SKRect box)
    {
        this.mask = mask;
        this.canvas = canvas;
        this.box = box;
        canvas.Save();
        canvas.ClipRect(box);
        canvas.SaveLayer(box, paint: null);
    }

    public void Dispose()
    {
        canvas.SaveLayer(box, maskPaint);
        mask.Paint(canvas, box);
        // Innermost first: this multiplies the content by the mask's alpha, the next puts it on
        // the canvas, the last drops the clip.
        canvas.Restore();
        canvas.Restore();
        canvas.Restore();
    }
}

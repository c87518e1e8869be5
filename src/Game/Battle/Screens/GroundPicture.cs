namespace Brindlefog;

/// <summary>A picture that stands on the 0,0 of its own drawing.</summary>
sealed class GroundPicture(Picture picture) : Node
{
    public SKColorFilter? Filter { get; set => SetLook(ref field, value); }

    protected override void OnDraw(DrawContext context) => picture.Paint(context.Canvas, picture.Bounds, context.Alpha, Filter);
}

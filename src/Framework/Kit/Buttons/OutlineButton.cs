namespace Brindlefog.Framework;

/// <summary>A small grey outline, for actions that should not draw attention.</summary>
public class OutlineButton : KitButton
{
    public OutlineButton(string key, Action? clicked = null) : base(ButtonColor.Grey, clicked)
    {
        Size = new(248, 56);
        Label = new DynamicFont(FontStyle.DescriptionLight, key)
        {
            FontSize = Metrics.SmallestText,
            Shrinks = true,
            Horizontal = HorizontalAlignment.Center,
            Vertical = VerticalAlignment.Middle,
        };
        Label.Fill(14, 0, 14, 0);
        Add(Label);
    }

    public LocalizedText Label { get; }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        var edge = Palette.PanelEdge.Towards(Palette.Rim, .5f + .5f * Motion.Glow).Faded(context.Alpha);
        canvas.DrawBox(3, 3, Size.X - 6, Size.Y - 6, 16, Palette.Night.Faded(context.Alpha * (.15f * Motion.Glow + .3f * Motion.Sink)));
        canvas.DrawRoundRect(3, 3, Size.X - 6, Size.Y - 6, 16, 16, Paints.Stroke(edge, 4));
    }
}

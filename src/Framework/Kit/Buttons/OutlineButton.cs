namespace Brindlefog.Framework;

/// <summary>A small grey outline, for actions that should not draw attention.</summary>
public class OutlineButton : KitButton
{
    public OutlineButton(string key, Action? clicked = null) : base(ButtonColor.Grey, clicked)
    {
        Size = new(248, 56);
        Label = new DynamicFont(FontStyle.DescriptionLight, key)
        {
            FontSize = Metrics.MinTextSize,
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
        var edge = Palette.PanelEdge.Lerp(Palette.Rim, .5f + .5f * PressAnimation.HoverAmount).MultiplyAlpha(context.Alpha);
        var darkening = .15f * PressAnimation.HoverAmount + .3f * PressAnimation.PressAmount;
        canvas.DrawBox(3, 3, Size.X - 6, Size.Y - 6, 16, Palette.Night.MultiplyAlpha(context.Alpha * darkening));
        canvas.DrawRoundRect(3, 3, Size.X - 6, Size.Y - 6, 16, 16, Paints.Stroke(edge, 4));
    }
}

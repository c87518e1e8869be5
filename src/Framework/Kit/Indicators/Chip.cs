namespace Brindlefog.Framework;

/// <summary>An icon and a word on a dark pill, for example the type of a minion.</summary>
public class Chip : Row
{
    readonly Icon iconNode;
    readonly DynamicFont label;

    /// <param name="color">Colour of the text.</param>
    public Chip(string icon, SKColor? color = null) : base(2)
    {
        Padding = new EdgeInsets(4, 2, 18, 2);
        Children = [iconNode = new Icon(icon, 56), (label = new DynamicFont(FontStyle.Value) { FontSize = 26, Color = color ?? Palette.Text })];
    }

    public LocalizedText Label => label;

    public string Text { get => Label.Text; set => Label.Text = value; }

    /// <param name="key">Key of a word. If its text lists several forms, the first one is shown.</param>
    public void SetContent(string icon, string key, SKColor color)
    {
        iconNode.IconName = icon;
        Label.ShowsFirstForm = true;
        Label.SetLocalizationKey(key);
        label.Color = color;
    }

    protected override bool StretchesByDefault => false;

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawBox(0, 4, Size.X, Size.Y - 8, Size.Y / 2 - 4, Palette.Night.MultiplyAlpha(context.Alpha));
}

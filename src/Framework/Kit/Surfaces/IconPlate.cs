namespace Brindlefog.Framework;

/// <summary>A plate with an icon on its coloured left end, and a level badge on that.</summary>
public class IconPlate : Plate
{
    /// <summary>Width of the coloured end.</summary>
    protected const float End = 130;

    const float MaxIconSize = 108;

    readonly SKColor color;
    readonly Icon icon;
    readonly LevelBadge level;

    /// <param name="color">Colour behind the icon.</param>
    public IconPlate(string icon, SKColor color) : base(0)
    {
        this.color = color;
        Children = [(this.icon = new Icon(icon, MaxIconSize)), (level = new LevelBadge { LayoutScale = .8f, Active = false })];
    }

    /// <summary>Empty for no badge.</summary>
    public string Level
    {
        get => level.Text;
        set
        {
            level.Text = value;
            level.Active = value.Length > 0;
        }
    }

    /// <summary>Placed beside the coloured end.</summary>
    public Node? Content { get; init => Add(field = value); }

    protected override Vector2 MeasureChildren(float width) =>
        (Content?.Measure(width - End - 12) ?? default) + new Vector2(End + 12, 0);

    protected override void Arrange(Vector2 space)
    {
        var iconSize = new Vector2(MathF.Min(MaxIconSize, space.Y - 36));
        Put(icon, 6 + (End - iconSize.X) / 2, (space.Y - iconSize.Y) / 2, iconSize);
        var badge = level.Measure();
        Put(level, End + 4 - badge.X, (space.Y + iconSize.Y) / 2 - badge.Y + 8, badge);
        if (Content is not null)
            Put(Content, End + 12, 0, space - new Vector2(End + 12, 0));
    }

    protected override void OnDraw(DrawContext context)
    {
        base.OnDraw(context);
        var canvas = context.Canvas;
        canvas.Save();
        canvas.ClipRect(new SKRect(6, 6, 6 + End, Size.Y - 6));
        canvas.DrawBox(6, 6, 2 * End, Size.Y - 12, 17, color.MultiplyAlpha(context.Alpha));
        canvas.Restore();
        canvas.DrawLine(9 + End, 6, 9 + End, Size.Y - 6, Paints.Stroke(Palette.Ink.MultiplyAlpha(context.Alpha), Metrics.OutlineWidth));
    }
}

namespace Brindlefog.Framework;

/// <summary>A plate with an icon on its coloured left end, and a level badge on that.</summary>
public class IconPlate : Plate
{
    /// <summary>Width of the coloured end.</summary>
    protected const float IconAreaWidth = 130;

    const float ContentLeft = IconAreaWidth + 12;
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
        (Content?.Measure(width - ContentLeft) ?? default) + new Vector2(ContentLeft, 0);

    protected override void Arrange(Vector2 space)
    {
        var iconSize = new Vector2(MathF.Min(MaxIconSize, space.Y - 36));
        Put(icon, 6 + (IconAreaWidth - iconSize.X) / 2, (space.Y - iconSize.Y) / 2, iconSize);
        var badge = level.Measure();
        Put(level, IconAreaWidth + 4 - badge.X, (space.Y + iconSize.Y) / 2 - badge.Y + 8, badge);
        if (Content is not null)
            Put(Content, ContentLeft, 0, space - new Vector2(ContentLeft, 0));
    }

    protected override void OnDraw(DrawContext context)
    {
        base.OnDraw(context);
        var canvas = context.Canvas;
        canvas.Save();
        // Clips the right half of the box, because only the left corners are round.
        canvas.ClipRect(new SKRect(6, 6, 6 + IconAreaWidth, Size.Y - 6));
        canvas.DrawBox(6, 6, 2 * IconAreaWidth, Size.Y - 12, 17, color.MultiplyAlpha(context.Alpha));
        canvas.Restore();
        canvas.DrawLine(9 + IconAreaWidth, 6, 9 + IconAreaWidth, Size.Y - 6, Paints.Stroke(Palette.Ink.MultiplyAlpha(context.Alpha), Metrics.OutlineWidth));
    }
}

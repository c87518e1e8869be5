namespace Brindlefog;

/// <summary>
/// A button at the edge of the map with an icon, a title and a detail: the remaining time or, while it is locked, what unlocks it. A padlock
/// then replaces the icon.
/// </summary>
sealed class MapPanel : Button
{
    static readonly SKColor top = new(0xff3f2f6e), bottom = new(0xff35275a);

    readonly Icon icon;
    readonly string iconName;
    readonly DynamicFont title;
    readonly DynamicFont detail;
    readonly MapAlert alert;

    public MapPanel(string icon, string titleKey, Action clicked)
    {
        iconName = icon;
        Size = new(362, 100);
        Clicked = clicked;
        Children =
        [
            (this.icon = new Icon(icon, 88) { PinnedTo = Anchors.Left, Pivot = new(.5f), Position = new(50, 4) }),
            (title = new DynamicFont(FontStyle.Button, titleKey)
            {
                FontSize = 30, HasOutline = false, Shrinks = true, MaxSize = new(240, 44), PinnedTo = Anchors.TopLeft, Position = new(104, -12),
            }),
            (detail = new DynamicFont(FontStyle.Value) { FontSize = 28, PinnedTo = Anchors.BottomLeft, Position = new(104, 12) }),
            (alert = new MapAlert { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-4, -6) }),
        ];
    }

    public string Detail { get => detail.Text; set => detail.Text = value; }

    public bool HasAlert { set => alert.SetStatus(value); }

    public bool IsLocked
    {
        set
        {
            icon.IconName = value ? "lock" : iconName;
            title.Color = value ? Palette.SecondaryText : Palette.Text;
            detail.Color = value ? Palette.SecondaryText : Palette.Gold;
        }
    }

    /// <summary>Scrolls to the panels, because the tab key can focus one outside the window.</summary>
    public override void OnFocused()
    {
        base.OnFocused();
        FindAncestor<MapUI>()?.ScrollToPanels();
    }

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    protected override void OnStateChanged() => this.ScaleOnHover(this);

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        var (left, width, height) = (16, Size.X - 16, Size.Y - 4);
        canvas.DrawShadow(left, 8, width, height, 24);
        canvas.DrawOutlinedBox(left + 3, 3, width - 6, height - 6, 24, Palette.PanelEdge);
        canvas.DrawGradientBox(left + 12, 12, width - 24, height - 24, 16, top, bottom);
    }
}

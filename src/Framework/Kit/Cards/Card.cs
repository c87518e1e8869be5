namespace Brindlefog.Framework;

/// <summary>The small card of a minion, a shard or anything else that players collect. Its content may reach over the frame.</summary>
public class Card : Node
{
    public static readonly Vector2 DefaultSize = new(212, 290);

    readonly LevelBadge level;
    readonly Icon gem;

    public Card(Rarity rarity = Rarity.Common, AvatarFaction faction = AvatarFaction.None)
    {
        Size = DefaultSize;
        Children =
        [
            (ContentArea = new Node { Name = "Window", PinnedTo = Anchors.BottomLeft, Pivot = new(.5f, 0), Position = new(106, 94), Size = new(212, 174) }),
            (Label = new DynamicFont(FontStyle.Value)
            {
                FontSize = 28, Shrinks = true, PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Position = new(106, 46), Size = new(160, 40),
            }),
            (level = new LevelBadge { PinnedTo = Anchors.TopLeft, Position = new(-6, 8), Active = false }),
            (gem = new Icon("", 62) { PinnedTo = Anchors.TopRight, Position = new(14, 12) }),
        ];
        Rarity = rarity;
        Faction = faction;
    }

    /// <summary>The window in the frame.</summary>
    public Node ContentArea { get; }

    public Rarity Rarity
    {
        get;
        set
        {
            field = value;
            gem.IconName = value == Rarity.None ? "" : Icon.NameOf(value);
            Invalidate();
        }
    }

    private protected LevelBadge LevelBadge => level;

    public AvatarFaction Faction { get; set => SetAndRedraw(ref field, value); }

    /// <summary>The text below the window.</summary>
    public LocalizedText Label { get; }

    /// <summary>The translated text of the label: a name, or a number of shards.</summary>
    public string Caption { get => Label.Text; set => Label.Text = value; }

    /// <summary>The text on the golden coin; empty for no coin.</summary>
    public string Level
    {
        get => level.Text;
        set
        {
            level.Text = value;
            level.Active = value.Length > 0;
        }
    }

    public virtual FigureLook? Minion { set => Show(value is null ? null : new Portrait(value)); }

    /// <summary>Replaces the content of the window. A <see cref="Portrait"/> fills the window.</summary>
    public void Show(Node? content)
    {
        ContentArea.DestroyChildren();
        if (content is null)
            return;
        if (content is Portrait)
            content.Fill();
        ContentArea.Add(content);
    }

    protected override void OnDraw(DrawContext context) =>
        CardFrames.Small(Rarity, Faction).Paint(context.Canvas, SKRect.Create(Size.X, Size.Y + CardFrames.ShadowHeight), context.Alpha);
}

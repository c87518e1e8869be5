namespace Brindlefog.Framework;

/// <summary>
/// The small card of a minion, with its power, its shards, its alert and what keeps it busy. No badge overlaps another one or a
/// neighbouring card. Numbers are hidden where they would be too small to read.
/// </summary>
public class MinionCard : Card
{
    const int MaxStars = 2;

    const float NumberSize = 28;

    /// <summary>Position of the type icon, with and without the shards.</summary>
    static readonly Vector2 besideShards = new(13, 21), withoutShards = new(81, 21);

    static readonly Picture chain = Pictures.Get("mine/busy-chain");

    readonly Shade shade;
    readonly Icon type;
    readonly ProgressBar shards;
    readonly Icon[] stars = new Icon[MaxStars];
    readonly Icon nextStar;
    readonly MapAlert alert;
    readonly DynamicFont missing;
    readonly Portrait portrait;
    readonly Row busyRow;

    public MinionCard()
    {
        Show(portrait = new Portrait());
        LevelBadge.BouncesOnChange = true;
        Label.Active = false;
        for (var i = 0; i < MaxStars; i++)
            stars[i] = new Icon("star", 44) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = GetStarPosition(i), Active = false };
        Add(
        [
            (shade = new Shade { PinnedTo = Anchors.TopLeft, Position = new(20, -20), Size = new(172, 192), Active = false }),
            (shards = new ProgressBar
            {
                PinnedTo = Anchors.BottomLeft, Position = new(56, 25), Size = new(140, 42), TextSize = NumberSize, IsMuted = true,
            }),
            (type = new Icon("", 50) { PinnedTo = Anchors.BottomLeft, Position = besideShards }),
            .. stars,
            (nextStar = new BlinkingStar { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Active = false }),
            (missing = new DynamicFont(FontStyle.Button)
            {
                FontSize = NumberSize, Wrap = true, Vertical = VerticalAlignment.Middle, Active = false,
                PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Position = new(106, 118), Size = new(164, 80),
            }),
            (busyRow = new Row(-14)
            {
                Justify = Alignment.Center, Active = false,
                PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Position = new(106, 132), Size = new(212, 88),
            }),
            (alert = new MapAlert(56) { PinnedTo = Anchors.BottomRight, Pivot = new(.5f), Position = new(-38, 102) }),
        ]);
    }

    public override FigureLook? Minion { set => portrait.Look = value; }

    public AvatarType Type
    {
        get;
        set
        {
            field = value;
            type.IconName = value == AvatarType.None ? "" : Icon.NameOf(value);
        }
    }

    /// <summary>How often it has evolved.</summary>
    public int Stars
    {
        get;
        set
        {
            field = value;
            for (var i = 0; i < MaxStars; i++)
                stars[i].Active = i < value;
            nextStar.Position = GetStarPosition(value);
        }
    }

    /// <summary>Whether it has enough shards for the next star. That star blinks then.</summary>
    public bool CanEvolve
    {
        get;
        set
        {
            field = value;
            nextStar.Active = value;
        }
    }

    /// <summary>The sum of its upgrades. Hidden while there is a <see cref="MissingRequirement"/>.</summary>
    public string Power
    {
        get;
        set
        {
            field = value;
            UpdateLevel();
        }
    } = "";

    /// <summary>How many shards there are: "41/50".</summary>
    public string Shards { get => shards.Text; set => shards.Text = value; }

    /// <summary>From 0 to 1.</summary>
    public float ShardsProgress { get => shards.Fraction; set => shards.Fraction = value; }

    /// <summary>Whether it has too many shards for the slot that the player wants to fill with it.</summary>
    public bool HasTooManyShards
    {
        get;
        set
        {
            field = value;
            shards.Label.Color = value ? Palette.Warning : Palette.Text;
            UpdateShade();
        }
    }

    /// <summary>What the player needs to get this minion; empty if he has it. Until then only a silhouette is shown.</summary>
    public string MissingRequirement
    {
        get => missing.Text;
        set
        {
            missing.Text = value;
            missing.Active = value.Length > 0;
            portrait.Tint = value.Length > 0 ? Palette.Ink : SKColors.White;
            UpdateLevel();
            UpdateShade();
        }
    }

    public bool HasAlert { get => alert.IsAlert; set => alert.SetStatus(value); }

    /// <summary>Icons of what keeps it busy. They are drawn on one chain.</summary>
    public IReadOnlyList<string> BusyIcons
    {
        get;
        set
        {
            if (field.SequenceEqual(value))
                return;
            field = value;
            busyRow.Children = value.Count == 0 ? [] :
            [
                new Image(chain) { PinnedTo = Anchors.Center, Size = new(236, 96) },
                .. value.Select(icon => new Icon(icon, value.Count == 1 ? 88 : 72)),
            ];
            busyRow.Active = value.Count > 0;
            // The chain is where the alert usually is.
            alert.Position = new(-38, value.Count > 0 ? 186 : 102);
            UpdateShade();
        }
    } = [];

    protected override void OnActivated()
    {
        base.OnActivated();
        var size = NumberSize;
        for (Node? ancestor = this; ancestor is not null; ancestor = ancestor.Parent)
            size *= ancestor.LayoutScale;
        shards.IsVisible = LevelBadge.IsVisible = size >= Metrics.MinTextSize;
        type.Position = shards.IsVisible ? besideShards : withoutShards;
    }

    static Vector2 GetStarPosition(int index) => new(7, -84 - 36 * index);

    void UpdateLevel() => Level = missing.Active ? "" : Power;

    void UpdateShade() => shade.Active = HasTooManyShards || missing.Active || BusyIcons.Count > 0;

    /// <summary>Blinks, because the minion doesn't have it yet.</summary>
    sealed class BlinkingStar() : Icon("star", 44)
    {
        Sequence? blinking;

        protected override void OnActivated()
        {
            Alpha = .9f;
            blinking = new Sequence(this).Append(this.FadeTo(.15f, .7, Ease.InOutQuad)).Append(this.FadeTo(.9f, .7, Ease.InOutQuad));
            blinking.Loop().Start();
        }

        protected override void OnDeactivated() => blinking?.Stop();
    }

    /// <summary>Darkens the portrait.</summary>
    sealed class Shade : Node
    {
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawBox(0, 0, Size.X, Size.Y, 11, Palette.Night.MultiplyAlpha(.55f * context.Alpha));
    }
}

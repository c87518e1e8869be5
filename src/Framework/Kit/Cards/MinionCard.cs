namespace Brindlefog.Framework;

/// <summary>
/// The small card of a minion, with its level, its shards, its alert and its work. No badge overlaps another one or a neighbouring card.
/// Numbers are hidden where they would be too small to read.
/// </summary>
public class MinionCard : Card
{
    const int MostStars = 2;

    const float NumberSize = 28;

    /// <summary>Position of the type icon, with and without the shards.</summary>
    static readonly Vector2 besideShards = new(13, 21), alone = new(81, 21);

    static readonly Picture chain = Pictures.Get("mine/busy-chain");

    readonly Shade shade;
    readonly Icon type;
    readonly ProgressBar shards;
    readonly Icon[] stars = new Icon[MostStars];
    readonly Icon nextStar;
    readonly MapAlert alert;
    readonly DynamicFont missing;
    readonly Portrait portrait;
    readonly Row work;
    string level = "";

    public MinionCard()
    {
        Show(portrait = new Portrait());
        LevelBadge.ShowsGrowth = true;
        Label.Active = false;
        for (var i = 0; i < MostStars; i++)
            stars[i] = new Icon("star", 44) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = PlaceOfStar(i), Active = false };
        Add(
        [
            (shade = new Shade { PinnedTo = Anchors.TopLeft, Position = new(20, -20), Size = new(172, 192), Active = false }),
            (shards = new ProgressBar { PinnedTo = Anchors.BottomLeft, Position = new(56, 25), Size = new(140, 42), TextSize = NumberSize, IsMuted = true }),
            (type = new Icon("", 50) { PinnedTo = Anchors.BottomLeft, Position = besideShards }),
            .. stars,
            (nextStar = new PromisedStar { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Active = false }),
            (missing = new DynamicFont(FontStyle.Button)
            {
                FontSize = NumberSize, Wrap = true, PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Position = new(106, 118), Size = new(164, 80), Vertical = VerticalAlignment.Middle, Active = false,
            }),
            (work = new Row(-14) { PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Position = new(106, 132), Size = new(212, 88), Justify = Alignment.Center, Active = false }),
            (alert = new MapAlert(56) { PinnedTo = Anchors.BottomRight, Pivot = new(.5f), Position = new(-38, 102) }),
        ]);
    }

    public new FigureLook? Minion { get => portrait.Look; set => portrait.Look = value; }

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
            for (var i = 0; i < MostStars; i++)
                stars[i].Active = i < value;
            nextStar.Position = PlaceOfStar(value);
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

    /// <summary>The sum of its upgrades. Hidden while something is <see cref="MissingRequirement"/>.</summary>
    public string Power
    {
        get => level;
        set
        {
            level = value;
            Level = MissingRequirement.Length > 0 ? "" : value;
        }
    }

    /// <summary>How many shards there are: "41/50".</summary>
    public string Shards { get => shards.Text; set => shards.Text = value; }

    /// <summary>From 0 to 1.</summary>
    public float ShardsProgress { get => shards.Fraction; set => shards.Fraction = value; }

    /// <summary>Whether it has too many shards for the place that the player wants to fill with it.</summary>
    public bool HasTooManyShards
    {
        get;
        set
        {
            field = value;
            shards.Label.Color = value ? Palette.Warning : Palette.Text;
            Dim();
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
            Power = level;
            Dim();
        }
    }

    public bool HasAlert { get => alert.IsAlert; set => alert.SetStatus(value); }

    /// <summary>The icons of whatever keeps it busy. One chain holds them all.</summary>
    public IReadOnlyList<string> BusyIcons
    {
        get;
        set
        {
            if (field.SequenceEqual(value))
                return;
            field = value;
            work.Children = value.Count == 0 ? [] :
            [
                new Image(chain) { PinnedTo = Anchors.Center, Size = new(236, 96) },
                .. value.Select(icon => new Icon(icon, value.Count == 1 ? 88 : 72)),
            ];
            work.Active = value.Count > 0;
            // The chain is where the alert usually is.
            alert.Position = new(-38, value.Count > 0 ? 186 : 102);
            Dim();
        }
    } = [];

    protected override void OnActivated()
    {
        base.OnActivated();
        var size = NumberSize;
        for (Node? above = this; above is not null; above = above.Parent)
            size *= above.LayoutScale;
        shards.IsVisible = LevelBadge.IsVisible = size >= Metrics.SmallestText;
        type.Position = shards.IsVisible ? besideShards : alone;
    }

    static Vector2 PlaceOfStar(int index) => new(7, -84 - 36 * index);

    void Dim() => shade.Active = HasTooManyShards || missing.Active || BusyIcons.Count > 0;

    /// <summary>Blinks, because the minion doesn't have it yet.</summary>
    sealed class PromisedStar() : Icon("star", 44)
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

    /// <summary>Darkens the window.</summary>
    sealed class Shade : Node
    {
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawBox(0, 0, Size.X, Size.Y, 11, Palette.Night.MultiplyAlpha(.55f * context.Alpha));
    }
}

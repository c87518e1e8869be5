namespace Brindlefog.Framework;

/// <summary>The large card of one minion: its home in the window, its name on a ribbon, and details of the screen below that.</summary>
public class PortraitCard : Node
{
    readonly HomeWindow home;
    readonly Ribbon ribbon;
    readonly BigLevelBadge level;
    readonly StarUI[] stars;

    public PortraitCard(Rarity rarity, AvatarFaction faction)
    {
        Size = new(620, 900);
        Children =
        [
            (home = new HomeWindow { PinnedTo = Anchors.TopLeft, Pivot = new(0, 1), Position = new(23, -23), Size = new(574, 520) }),
            (Details = new Column(20)
            {
                PinnedTo = Anchors.BottomLeft, Pivot = new(0, 0), Position = new(34, 40), Size = new(552, 228), Justify = Alignment.Center,
            }),
            (ribbon = new Ribbon(textSize: 60) { PinnedTo = Anchors.Top, Position = new(0, -506), Width = 530, Tail = 60 }),
            .. stars = [CreateStar(27), CreateStar(593)],
            (level = new BigLevelBadge { PinnedTo = Anchors.TopRight, Position = new(14, 18) }),
        ];
        Rarity = rarity;
        Faction = faction;
    }

    public Node ContentArea => home;

    /// <summary>The column below the name.</summary>
    public Column Details { get; }

    public Rarity Rarity { get; set => SetAndRedraw(ref field, value); }

    public AvatarFaction Faction { get; set => home.Faction = field = value; }

    public LocalizedText NameLabel => ribbon.Label;

    /// <summary>The translated text on the ribbon.</summary>
    public string Title { get => ribbon.Text; set => ribbon.Text = value; }

    /// <summary>How often it has evolved: one star on each tail of the ribbon. Null for no stars.</summary>
    public int? Stars
    {
        get;
        set
        {
            field = value;
            for (var i = 0; i < stars.Length; i++)
            {
                stars[i].Active = value is not null;
                stars[i].ToggleStar(i < value);
            }
        }
    }

    public StarUI StarAt(int index) => stars[index];

    public string Level { get => level.Number; set => level.Number = value; }

    public LocalizedText LevelWord => level.Word;

    /// <summary>Shows a minion, or something else of its size, in the window.</summary>
    public void Show(Node minion)
    {
        ContentArea.DestroyChildren();
        minion.PinnedTo = Anchors.Bottom;
        minion.Pivot = new(.5f, 0);
        minion.Position = new(0, 44);
        ContentArea.Add(minion);
    }

    static StarUI CreateStar(float x) => new(84) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(x, -574), Active = false };

    protected override void OnDraw(DrawContext context) =>
        CardFrames.Large(Rarity).Paint(context.Canvas, SKRect.Create(Size.X, Size.Y + CardFrames.ShadowHeight), context.Alpha);

    /// <summary>Shows the home of a faction behind the minion.</summary>
    sealed class HomeWindow : Node
    {
        Picture? home;

        public AvatarFaction Faction
        {
            set
            {
                home = value == AvatarFaction.None ? null : Pictures.Get("portraits/" + Icon.NameOf(value));
                Invalidate();
            }
        }

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            Clip(canvas);
            home?.Paint(canvas, SKRect.Create(Size.X, Size.Y), context.Alpha);
            canvas.Restore();
        }

        protected override void DrawChildren(DrawContext context)
        {
            Clip(context.Canvas);
            base.DrawChildren(context);
            context.Canvas.Restore();
        }

        protected override void OnDrawForeground(DrawContext context) =>
            context.Canvas.DrawLine(0, Size.Y, Size.X, Size.Y, Paints.Stroke(Palette.Ink.MultiplyAlpha(context.Alpha), Metrics.OutlineWidth));

        /// <summary>Clips to the window, which is only round at the upper corners. The caller restores the canvas.</summary>
        void Clip(SKCanvas canvas)
        {
            canvas.Save();
            canvas.ClipBox(new SKRect(0, 0, Size.X, Size.Y + 30), 19);
            canvas.ClipRect(new SKRect(0, 0, Size.X, Size.Y));
        }
    }
}

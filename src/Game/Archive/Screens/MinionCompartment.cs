using System.Collections.Concurrent;

namespace Brindlefog;

/// <summary>
/// A compartment of the case with one minion. One that the player has never owned is a silhouette behind an empty chair. One that was won
/// since the last visit moves in with an animation.
/// </summary>
sealed class MinionCompartment : Button
{
    const double Hop = .45;
    const double Rise = .55;

    static readonly SKColor paleName = new(0xffb98ca8);
    static readonly ConcurrentDictionary<(AvatarFaction Faction, bool IsMet, bool IsSmall), Picture> walls = [];

    readonly bool isSmall;
    readonly Layer dark, bright;
    readonly Image chair = new("archive/chair") { PinnedTo = Anchors.Bottom, Pivot = new(.5f, 0) };
    readonly DynamicFont number;
    readonly DynamicFont? name;
    readonly Icon rarity, type;
    readonly Icon[] stars;
    ArchiveOverviewItemUI.VM? shown;
    bool isMet;
    bool isComing;

    /// <param name="isSmall">Used in the row of a family, without the minion's name.</param>
    public MinionCompartment(bool isSmall)
    {
        this.isSmall = isSmall;
        Size = isSmall ? new(134, 172) : new(242, 254);
        Clicked = () => shown?.ShowDetails();
        (dark, bright) = (new(isSmall ? 0 : 8), new(isSmall ? 0 : 8));
        var floor = isSmall ? 0 : 48;
        var (sign, edge) = isSmall ? (46, 24) : (56, 30);
        dark.Portrait.Fill(isSmall ? 12 : 22, isSmall ? 36 : 30, isSmall ? 12 : 22, floor + 12);
        bright.Portrait.Fill(isSmall ? 12 : 22, isSmall ? 36 : 30, isSmall ? 12 : 22, floor + 12);
        Children =
        [
            dark, bright, chair,
            (type = new Icon("", sign) { PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Position = new(edge, floor + edge) }),
            (rarity = new Icon("", isSmall ? 42 : 50) { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(isSmall ? -26 : -32, isSmall ? -22 : -32) }),
            .. stars = [Star(0), Star(1)],
            new Image("archive/tag")
            {
                PinnedTo = Anchors.TopLeft, Position = isSmall ? new(0, -3) : new(-2, -8), Size = isSmall ? new(66, 42) : new(78, 50),
                Children = [(number = new DynamicFont(FontStyle.DescriptionDarkBlue) { FontSize = isSmall ? 26 : 28, PinnedTo = Anchors.Center, Position = new(3, 1) })],
            },
        ];
        if (!isSmall)
            Add(name = new DynamicFont(FontStyle.Value) { FontSize = 28, Shrinks = true, PinnedTo = Anchors.Bottom, Position = new(0, 9), Size = new(214, 38) });
        chair.Size = new(82, 72);
        chair.Position = ChairPlace;

        Icon Star(int index) => new("star", isSmall ? 42 : 48)
        {
            PinnedTo = Anchors.BottomRight, Pivot = new(.5f), Position = new(-(isSmall ? 23 : 32) - index * (isSmall ? 30 : 37), floor + (isSmall ? 21 : 27)),
        };
    }

    Vector2 ChairPlace => new(-2, isSmall ? 4 : 46);

    public void Show(ArchiveOverviewItemUI.VM entry, bool isOwned)
    {
        if (shown == entry)
        {
            // OnUpdate plays the arrival as soon as the compartment is visible, maybe only at the next visit.
            isComing |= isOwned && !isMet;
            return;
        }
        shown = entry;
        var avatar = entry.Avatar;
        number.Text = entry.ID;
        name?.SetLocalizationKey(avatar.Name);
        (rarity.IconName, type.IconName) = (Icon.NameOf(avatar.Rarity), Icon.NameOf(avatar.Type));
        for (var i = 0; i < stars.Length; i++)
            stars[i].Active = i < avatar.EvolutionLevel;
        UpdateLook(isOwned);
    }

    protected override void OnStateChanged()
    {
        if (!isComing)
            this.ScaleOnHover((isMet ? bright : dark).Portrait, 1.07f);
    }

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    protected override void OnUpdate()
    {
        if (!isComing || FindAncestor<ScrollArea>()?.Contains(CanvasCenter) == false)
            return;
        isComing = false;
        Start(MoveIn);
    }

    void UpdateLook(bool isMet)
    {
        (this.isMet, isComing) = (isMet, false);
        var avatar = shown!.Avatar;
        var look = Figures.Find(avatar.Name, avatar.EvolutionLevel);
        (dark.Active, bright.Active) = (!isMet, isMet);
        chair.Active = !isMet && !isSmall;
        bright.Amount = 1;
        if (isMet)
            bright.Show(WallOf(avatar.Faction, true), look);
        else
            dark.Show(WallOf(avatar.Faction, false), look, FactionColor.Get(avatar.Faction).Hill);
        (chair.Position, chair.Rotation, chair.Alpha) = (ChairPlace, 0, 1);
        name?.Color = isMet ? Palette.Text : paleName;
        rarity.Alpha = isMet ? 1 : .75f;
        foreach (var icon in (Icon[])[type, .. stars])
            icon.Alpha = isMet ? 1 : .55f;
    }

    /// <summary>The chair hops away, the colours rise from below, then the minion bounces.</summary>
    async Task MoveIn(CancellationToken cancellation)
    {
        var entry = shown!;
        try
        {
            await Stage!.Loop.Delay(.5, cancellation);
            var avatar = entry.Avatar;
            bright.Show(WallOf(avatar.Faction, true), Figures.Find(avatar.Name, avatar.EvolutionLevel));
            (bright.Active, bright.Amount) = (true, 0);
            chair.MoveYTo(ChairPlace.Y + 46, Hop / 2, Ease.OutQuad).Then(() => chair.MoveYTo(ChairPlace.Y - 10, Hop / 2, Ease.InQuad));
            chair.MoveXTo(80, Hop, Ease.Linear);
            chair.RotateTo(-50, Hop);
            chair.FadeTo(0, Hop, Ease.InQuad);
            await Tween.To(() => bright.Amount, amount => bright.Amount = amount, 1f, Rise, Ease.InOutQuad, this).Completion.WaitAsync(cancellation);
            bright.Portrait.PunchScale(.12f, .4);
            Add(new ParticleNode("reward") { PinnedTo = Anchors.Center, Scale = new(isSmall ? .5f : .8f) });
        }
        finally
        {
            // The list may show another minion in this compartment by now.
            if (!IsDestroyed && shown == entry)
                UpdateLook(isMet: true);
        }
    }

    Picture WallOf(AvatarFaction faction, bool isMet) =>
        walls.GetOrAdd((faction, isMet, isSmall), static wall => Build(wall.Faction, wall.IsMet, wall.IsSmall));

    /// <summary>Draws the home of a faction through a hole in the wall, at night if the minion was never owned.</summary>
    static Picture Build(AvatarFaction faction, bool isMet, bool isSmall)
    {
        var hole = Pictures.Get($"archive/nook{(isSmall ? "-small" : "")}{(isMet ? "" : "-empty")}");
        var home = FactionColor.Get(faction);
        var (width, floor) = (hole.Size.X, isSmall ? hole.Size.Y : 206);
        return Picture.Compose(hole.Size, canvas =>
        {
            var (top, bottom) = isMet ? (home.SkyTop, home.SkyBottom) : (Palette.Night, home.SkyTop);
            canvas.DrawRect(4, 4, width - 8, floor - 2, Paints.VerticalGradient(top, bottom, 0, floor * 1.25f));
            canvas.DrawOval(width * .3f, floor + 12, width * .75f, floor * .3f, Paints.Fill(isMet ? home.Hill : home.Hill.Lerp(Palette.Night, .7f)));
            hole.Paint(canvas, SKRect.Create(hole.Size.X, hole.Size.Y));
        });
    }

    /// <summary>The wall and the minion in front of it, visible from the bottom up to <see cref="Amount"/>.</summary>
    sealed class Layer : Node
    {
        readonly Image wall = new();

        /// <param name="below">How far the wall reaches below the compartment, where it overlaps the next one.</param>
        public Layer(float below)
        {
            IgnoresPointer = true;
            this.Fill();
            wall.Fill(0, 0, 3, -below);
            Children = [wall, Portrait];
        }

        public Portrait Portrait { get; } = new() { Pivot = new(.5f, 0) };

        public float Amount { get; set => SetAndRedraw(ref field, value); } = 1;

        public void Show(Picture picture, FigureLook look, SKColor? silhouette = null)
        {
            wall.Picture = picture;
            (Portrait.Look, Portrait.SilhouetteColor) = (look, silhouette);
        }

        protected override void DrawChildren(DrawContext context)
        {
            if (Amount >= 1)
            {
                base.DrawChildren(context);
                return;
            }
            context.RestoreTransform(this);
            var canvas = context.Canvas;
            var saved = canvas.Save();
            canvas.ClipPart(SKRect.Create(Size.X, Size.Y), FillDirection.Up, Amount);
            base.DrawChildren(context);
            canvas.RestoreToCount(saved);
        }
    }
}

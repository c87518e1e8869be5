/*
 * Shows one minion with two stacked layers, a silhouette and a coloured figure, of which one is
 * active at rest. Show resets everything through UpdateLook for a different entry, but for the
 * same entry it only notes that the minion is now owned. OnUpdate then starts MoveIn once the
 * compartment is in view. MoveIn animates the coloured layer over the other one and ends in
 * UpdateLook, which sets the resting state.
 */
using System.Collections.Concurrent;

namespace Brindlefog;

/// <summary>
/// A compartment of the case with one minion. One that the player has never owned is a silhouette behind an empty chair. One that was won
/// since the last visit moves in with an animation.
/// </summary>
sealed class MinionCompartment : Button
{
    /// <summary>Seconds in which the chair hops away, and in which the colours rise. Both begin together.</summary>
    const double HopDuration = .45, RiseDuration = .55;

    static readonly SKColor paleName = new(0xffb98ca8);
    /// <summary>
    /// Shared by all compartments, so each wall is composed once and then reused: up to four for
    /// each faction, by ownership and size. Entries stay until the program ends.
    /// </summary>
    static readonly ConcurrentDictionary<(AvatarFaction Faction, bool IsOwned, bool IsSmall), Picture> walls = [];

    readonly bool isSmall;
    readonly Layer unownedLayer, ownedLayer;
    readonly Image chair = new("archive/chair") { PinnedTo = Anchors.Bottom, Pivot = new(.5f, 0) };
    readonly DynamicFont number = new(FontStyle.DescriptionDarkBlue) { PinnedTo = Anchors.Center, Position = new(3, 1) };
    readonly DynamicFont? name;
    readonly Icon rarity, type;
    readonly Icon[] stars;
    /// <summary>
    /// Null until the first Show; the methods that draw or animate the minion rely on it being set.
    /// </summary>
    ArchiveOverviewItemUI.VM? shown;
    /// <summary>
    /// What the compartment displays, not what the player has: it stays false from a win until
    /// UpdateLook runs at the end of the arrival.
    /// </summary>
    bool isOwned;
    bool isArrivalPending;

    /// <param name="isSmall">Used in the row of a family, without the minion's name.</param>
    public MinionCompartment(bool isSmall)
    {
        this.isSmall = isSmall;
        Size = isSmall ? new(134, 172) : new(242, 254);
        // Reads the field at the time of the click, so a compartment that was given another entry
        // opens the right details.
        Clicked = () => shown?.ShowDetails();
        number.FontSize = isSmall ? 26 : 28;
        var overhang = isSmall ? 0 : 8;
        (unownedLayer, ownedLayer) = (new(overhang), new(overhang));
        // The name is below the floor.
        var floor = isSmall ? 0 : 48;
        var (iconSize, iconInset) = isSmall ? (46, 24) : (56, 30);
        // The bottom inset lifts the feet above the floor line: 12 for a small compartment, 48 +
        // 12 = 60 for a large one with a name.
        unownedLayer.Portrait.Fill(isSmall ? 12 : 22, isSmall ? 36 : 30, isSmall ? 12 : 22, floor + 12);
        ownedLayer.Portrait.Fill(isSmall ? 12 : 22, isSmall ? 36 : 30, isSmall ? 12 : 22, floor + 12);
        Children =
        [
            unownedLayer, ownedLayer, chair,
            (type = new Icon("", iconSize) { PinnedTo = Anchors.BottomLeft, Pivot = new(.5f), Position = new(iconInset, floor + iconInset) }),
            (rarity = new Icon("", isSmall ? 42 : 50) { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(isSmall ? -26 : -32, isSmall ? -22 : -32) }),
            .. stars = [CreateStar(0), CreateStar(1)],
            new Image("archive/tag")
            {
                PinnedTo = Anchors.TopLeft, Position = isSmall ? new(0, -3) : new(-2, -8), Size = isSmall ? new(66, 42) : new(78, 50),
                Children = [number],
            },
        ];
        if (!isSmall)
            Add(name = new DynamicFont(FontStyle.Value) { FontSize = 28, Shrinks = true, PinnedTo = Anchors.Bottom, Position = new(0, 9), Size = new(214, 38) });
        chair.Size = new(82, 72);
        chair.Position = ChairPosition;

        // Index 1 is further left: the stars are at x -32 and -69 in a large compartment, -23 and
        // -53 in a small one.
        Icon CreateStar(int index) => new("star", isSmall ? 42 : 48)
        {
            PinnedTo = Anchors.BottomRight, Pivot = new(.5f), Position = new(-(isSmall ? 23 : 32) - index * (isSmall ? 30 : 37), floor + (isSmall ? 21 : 27)),
        };
    }

    /// <summary>
    /// The chair's place at rest. MoveIn measures its hop from here, and UpdateLook puts the chair
    /// back.
    /// </summary>
    Vector2 ChairPosition => new(-2, isSmall ? 4 : 46);

    public void Show(ArchiveOverviewItemUI.VM entry, bool isOwned)
    {
        if (shown == entry)
        {
            // OnUpdate plays the arrival as soon as the compartment is visible, maybe only at the next visit.
            isArrivalPending |= isOwned && !this.isOwned;
            return;
        }
        shown = entry;
        var avatar = entry.Avatar;
        number.Text = entry.ID;
        name?.SetLocalizationKey(avatar.Name);
        (rarity.IconName, type.IconName) = (Icon.NameOf(avatar.Rarity), Icon.NameOf(avatar.Type));
        for (var i = 0; i < stars.Length; i++)
            stars[i].Active = i < avatar.EvolutionLevel;
        // A different minion gets its resting look at once, without the arrival, and a pending
        // arrival of the previous one is dropped.
        UpdateLook(isOwned);
    }

    protected override void OnStateChanged()
    {
        // While an arrival waits, hovering doesn't enlarge the silhouette that is about to be
        // replaced.
        if (!isArrivalPending)
            this.ScaleOnHover((isOwned ? ownedLayer : unownedLayer).Portrait, 1.07f);
    }

    protected override void OnClick()
    {
        ButtonSFX.Play(ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    protected override void OnUpdate()
    {
        // Waits until the compartment's centre is inside the scroll area. Without such an ancestor
        // the comparison is null == false, which is false, so the arrival plays at once.
        if (!isArrivalPending || FindAncestor<ScrollArea>()?.Contains(CanvasCenter) == false)
            return;
        // Cleared before the start, or the next update would start a second arrival.
        isArrivalPending = false;
        Start(MoveIn);
    }

    /// <summary>
    /// Sets every property that MoveIn animates on the layer and the chair, so it can follow an
    /// arrival that stopped halfway. Needs an entry in shown.
    /// </summary>
    void UpdateLook(bool isOwned)
    {
        (this.isOwned, isArrivalPending) = (isOwned, false);
        var avatar = shown!.Avatar;
        var look = Figures.Find(avatar.Name, avatar.EvolutionLevel);
        (unownedLayer.Active, ownedLayer.Active) = (!isOwned, isOwned);
        chair.Active = !isOwned && !isSmall;
        ownedLayer.VisibleFraction = 1;
        if (isOwned)
            ownedLayer.Show(GetWall(avatar.Faction, isOwned: true), look);
        else
            unownedLayer.Show(GetWall(avatar.Faction, isOwned: false), look, FactionColor.Get(avatar.Faction).Hill);
        (chair.Position, chair.Rotation, chair.Alpha) = (ChairPosition, 0, 1);
        name?.Color = isOwned ? Palette.Text : paleName;
        rarity.Alpha = isOwned ? 1 : .75f;
        // The cast gives the collection expression a type, which foreach can't infer by itself.
        foreach (var icon in (Icon[])[type, .. stars])
            icon.Alpha = isOwned ? 1 : .55f;
    }

    /// <summary>The chair hops away while the colours rise from below. Then the minion bounces.</summary>
    async Task MoveIn(CancellationToken cancellation)
    {
        // Remembered because shown may change during the awaits below; the end compares the two.
        var entry = shown!;
        // The finally block also runs when cancellation throws from an await, so the minion ends
        // up in its owned look and not half risen.
        try
        {
            await Stage!.Loop.Delay(.5, cancellation);
            var avatar = entry.Avatar;
            // The silhouette's layer stays active behind this one, so the colours rise over it.
            // Starting at fraction 0 keeps them from flashing up whole.
            ownedLayer.Show(GetWall(avatar.Faction, isOwned: true), Figures.Find(avatar.Name, avatar.EvolutionLevel));
            (ownedLayer.Active, ownedLayer.VisibleFraction) = (true, 0);
            // Y grows upwards. In a large compartment the chair rises from 46 to 92 in the first
            // half and falls to 36 in the second.
            chair.MoveYTo(ChairPosition.Y + 46, HopDuration / 2, Ease.OutQuad).Then(() => chair.MoveYTo(ChairPosition.Y - 10, HopDuration / 2, Ease.InQuad));
            chair.MoveXTo(80, HopDuration, Ease.Linear);
            chair.RotateTo(-50, HopDuration);
            chair.FadeTo(0, HopDuration, Ease.InQuad);
            var rising = Tween.To(() => ownedLayer.VisibleFraction, fraction => ownedLayer.VisibleFraction = fraction, 1f, RiseDuration, Ease.InOutQuad, this);
            // The colours take .55 seconds and the hop .45, so the chair has faded out before the
            // minion bounces.
            await rising.Completion.WaitAsync(cancellation);
            ownedLayer.Portrait.PunchScale(.12f, .4);
            Add(new ParticleNode("reward") { PinnedTo = Anchors.Center, Scale = new(isSmall ? .5f : .8f) });
        }
        finally
        {
            // The list may show another minion in this compartment by now.
            if (!IsDestroyed && shown == entry)
                UpdateLook(isOwned: true);
        }
    }

    Picture GetWall(AvatarFaction faction, bool isOwned) =>
        walls.GetOrAdd((faction, isOwned, isSmall), static wall => CreateWall(wall.Faction, wall.IsOwned, wall.IsSmall));

    /// <summary>Draws the home of a faction through a hole in the wall, at night if the minion was never owned.</summary>
    static Picture CreateWall(AvatarFaction faction, bool isOwned, bool isSmall)
    {
        // A small wall of an unowned minion, for example, uses "archive/nook-small-empty".
        var hole = Pictures.Get($"archive/nook{(isSmall ? "-small" : "")}{(isOwned ? "" : "-empty")}");
        var home = FactionColor.Get(faction);
        var (width, floor) = (hole.Size.X, isSmall ? hole.Size.Y : 206);
        return Picture.Compose(hole.Size, canvas =>
        {
            // At night the upper colour of the day's sky moves to the bottom, so the faction can
            // still be recognized.
            var (top, bottom) = isOwned ? (home.SkyTop, home.SkyBottom) : (Palette.Night, home.SkyTop);
            // In a large wall the gradient runs to 257.5 but the rectangle ends at 208, so the
            // lower colour isn't fully reached.
            canvas.DrawRect(4, 4, width - 8, floor - 2, Paints.VerticalGradient(top, bottom, 0, floor * 1.25f));
            // With a floor of 206 the hill's centre is at 218 and its radius 61.8, so its top is
            // at about 156.
            canvas.DrawOval(width * .3f, floor + 12, width * .75f, floor * .3f, Paints.Fill(isOwned ? home.Hill : home.Hill.Lerp(Palette.Night, .7f)));
            // Painted last, so that the wall covers the edges of sky and hill.
            hole.Paint(canvas, SKRect.Create(hole.Size.X, hole.Size.Y));
        });
    }

    /// <summary>The wall and the minion in front of it, visible from the bottom up to <see cref="VisibleFraction"/>.</summary>
    sealed class Layer : Node
    {
        readonly Image wall = new();

        /// <param name="overhang">How far the wall reaches below the compartment, where it overlaps the next one.</param>
        public Layer(float overhang)
        {
            IgnoresPointer = true;
            this.Fill();
            wall.Fill(0, 0, 3, -overhang);
            Children = [wall, Portrait];
        }

        public Portrait Portrait { get; } = new() { Pivot = new(.5f, 0) };

        /// <summary>
        /// From 0, nothing, to 1, everything. Each change redraws, which lets a tween drive it.
        /// </summary>
        public float VisibleFraction { get; set => SetAndRedraw(ref field, value); } = 1;

        public void Show(Picture picture, FigureLook look, SKColor? silhouette = null)
        {
            wall.Picture = picture;
            (Portrait.Look, Portrait.SilhouetteColor) = (look, silhouette);
        }

        protected override void DrawChildren(DrawContext context)
        {
            if (VisibleFraction >= 1)
            {
                base.DrawChildren(context);
                return;
            }
            // The clip rectangle below is in this node's coordinates, so its transform has to be
            // in place first.
            context.RestoreTransform(this);
            var canvas = context.Canvas;
            var saved = canvas.Save();
            // Fraction .25, for example, leaves the lowest quarter visible.
            canvas.ClipPart(SKRect.Create(Size.X, Size.Y), FillDirection.Up, VisibleFraction);
            base.DrawChildren(context);
            // Removes the clip, which would otherwise cut off whatever is drawn next on this
            // canvas.
            canvas.RestoreToCount(saved);
        }
    }
}

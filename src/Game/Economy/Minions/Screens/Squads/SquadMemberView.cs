/*
 * Draws one minion with its level, stars, shards and alert, and animates its hops between stumps.
 * The outer view observes the list card and hands the nested small card to Body, which draws the
 * figure and the bark. A hop is split the same way: the outer node travels to the stump while Body
 * rises and falls inside it. Hovering scales just the figure.
 */
namespace Brindlefog;

/// <summary>A squad member on its stump. The bark shows what a card would show.</summary>
public sealed class SquadMemberView : DraggableView<SquadMemberView, AvatarTrainerSmallListItemView.VM>
{
    /// <summary>The size of a stump with the minion on it.</summary>
    public static readonly Vector2 DefaultSize = new(220, 284);

    /// <summary>Distance from the upper edge to the minion's feet.</summary>
    const float Ground = 156;

    /// <summary>In seconds.</summary>
    const double HopTime = .3;
    const float HopHeight = 90;

    readonly Body body = new();
    readonly LevelBadge power = new() { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(34, -202), LayoutScale = .92f, BouncesOnChange = true };
    readonly MapAlert alert = new(56) { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-16, -26) };

    public SquadMemberView()
    {
        Size = DefaultSize;
        ItemGraphic = new Node { PinnedTo = Anchors.Fill, Children = [body, power, alert] };
        Add(ItemGraphic);
        Pointer.Cursor = PointerCursor.Hand;
        Pointer.Enter += _ => body.SetHovered(true);
        Pointer.Exit += _ => body.SetHovered(false);
        Observe(vm => body.Setup(vm.AvatarViewModel));
        Observe(vm => power.Text = vm.LevelText);
        Observe(vm => alert.SetStatus(vm.IsAlertVisible));
        Observe(vm => SetDraggable(vm.CanDrag));
    }

    /// <summary>Moves the member to another stump, with a hop from where it is now.</summary>
    public void HopTo(Node stump)
    {
        // A new hop can start while the last one is running. Both nodes are stopped and the body
        // is put back on the ground, or it would begin this hop in mid-air.
        this.StopAnimations();
        body.StopAnimations();
        body.Position = Vector2.Zero;
        ReparentInPlace(stump);
        // Outside the active tree the member is put on its stump at once, without animation or
        // dust.
        if (!IsActiveInTree)
        {
            Position = Vector2.Zero;
            return;
        }
        // Zero is the resting place on any stump, so the distance covered is the offset left after
        // changing the parent. The dust appears at the feet on landing.
        this.MoveTo(Vector2.Zero, HopTime, Ease.OutQuad).Then(() => Add(new ParticleNode("walk_dust") { PinnedTo = Anchors.Top, Position = new(0, -Ground) }));
        // With a HopTime of .3, the body takes .15 seconds up to 90 and .15 seconds down, landing
        // just as the outer move ends.
        new Sequence(body).Append(body.MoveYTo(HopHeight, HopTime / 2, Ease.OutQuad)).Append(body.MoveYTo(0, HopTime / 2, Ease.InQuad)).Start();
    }

    sealed class Body : View<AvatarSmallCardView.VM>
    {
        readonly Icon[] stars = new Icon[2];
        readonly Icon rarity = new("", 46) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(180, -202) };
        readonly Icon type = new("", 50) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(40, -252) };
        readonly ProgressBar shards = new()
        {
            PinnedTo = Anchors.TopLeft, Position = new(58, -231), Size = new(148, 42), TextSize = Metrics.MinTextSize, IsMuted = true,
        };
        FigureNode? figure;

        public Body()
        {
            PinnedTo = Anchors.Fill;
            for (var i = 0; i < stars.Length; i++)
                stars[i] = new Icon("star", 44) { PinnedTo = Anchors.TopLeft, Pivot = new(.5f) };
            Children = [.. stars, rarity, shards, type];
            Observe(vm => ShowFigure(vm.Name, vm.EvolutionLevel));
            Observe(vm => shards.Text = vm.ShardsText);
            Observe(vm => shards.Fraction = vm.ShardsProgress);
            Observe(vm => (rarity.IconName, type.IconName) = (Icon.NameOf(vm.Rarity), Icon.NameOf(vm.Type)));
        }

        public void SetHovered(bool isHovered)
        {
            if (IsActiveInTree)
                figure?.ScaleTo(isHovered ? 1.06f : 1, .12).InRealTime();
        }

        void ShowFigure(string name, int evolutionLevel)
        {
            var look = Figures.Find(name, evolutionLevel);
            for (var i = 0; i < stars.Length; i++)
            {
                // Level 0 hides both stars. Level 1 shows one at x = 108, level 2 shows two at 89
                // and 127.
                stars[i].Active = i < evolutionLevel;
                // Centres the stars on the bark, whether there are one or two.
                stars[i].Position = new(108 + 38 * (i - (evolutionLevel - 1) / 2f), -204);
            }
            // The stars are already placed here, so they follow the level even when the look, and
            // with it the figure node, stays the same.
            if (figure?.Figure.Look == look)
                return;
            figure?.Destroy();
            figure = new FigureNode(look) { PinnedTo = Anchors.Top, Pivot = new(.5f, 0), Position = new(0, -Ground), Size = new(236, 168) };
            Insert(0, figure);
        }
    }
}

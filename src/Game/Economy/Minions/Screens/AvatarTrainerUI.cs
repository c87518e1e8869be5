namespace Brindlefog;

/// <summary>
/// The trainer's yard: the squad on the field at the left, all other minions and the artefacts in the hut at the right.
/// </summary>
public sealed partial class AvatarTrainerUI : View<AvatarTrainerUI.VM>
{
    /// <summary>Painted in advance, while the player is still on the map.</summary>
    public const string Background = "trainer/yard";

    const float BannersLeft = 150;

    readonly RaidSquadSelectionUI squadSelectionView = new() { PinnedTo = Anchors.TopLeft, Position = new(BannersLeft, 0) };
    readonly SquadSetupUI squadSetupView;
    readonly ArtefactOverview squadArtefactView = new();
    readonly TabHostUI tabs;
    readonly Yard yard;
    readonly TextButton shop;

    public AvatarTrainerUI()
    {
        squadSetupView = new SquadSetupUI(this);
        var (minions, artefacts) = (new TabUI(LC.ARTEFACTOVERVIEW_TAB_MINIONS), new TabUI(LC.ARTEFACTOVERVIEW_TAB_ARTEFACTS));
        tabs = new TabHostUI((minions, squadSetupView.Roster), (artefacts, squadArtefactView))
        {
            Opened = index =>
            {
                if (index == 0)
                    ViewModel.ShowMinions();
                else
                    ViewModel.ShowArtefacts();
            },
        };
        var arenaTitle = new DynamicFont(FontStyle.Title1, LC.ARENA_TITLE)
        {
            PinnedTo = Anchors.TopLeft, Position = new(160, -30), Size = new(420, 80), Horizontal = HorizontalAlignment.Left, Shrinks = true,
        };
        tabs.Panel.Padding = new(20, 40, 20, 16);
        tabs.Insert(1, new Eaves(artefacts));
        shop = new TextButton(ButtonColor.Blue, LC.MAP_LABEL_SHOP, () => ViewModel.VisitShop())
        {
            PinnedTo = Anchors.TopRight, Position = new(-30, -128), Height = 78, TextSize = 36, Sound = ButtonSFX.SoundType.Open,
        };
        Children =
        [
            new Backdrop(Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff33275f) },
            (yard = new Yard(squadSetupView, tabs, squadSelectionView, shop)),
            squadSelectionView,
            shop,
            new Node { PinnedTo = Anchors.TopLeft, Position = new(40, -22), Size = new(96, 104), Children = [RoundButton.Back(() => ViewModel.Close())] },
            arenaTitle,
        ];
        Observe(vm =>
        {
            squadSelectionView.Active = artefacts.Active = vm.IsForRaids;
            arenaTitle.Active = !vm.IsForRaids;
        });
        Observe(vm => ShowTab(vm.IsMinionViewVisible));
        Observe(vm => shop.Active = vm.HasShop && !vm.IsMinionViewVisible);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        squadSelectionView.Setup(viewModel.SquadSelectionViewModel);
        squadSetupView.Setup(viewModel.SquadSetupViewModel);
        squadArtefactView.Setup(viewModel.SquadArtefactViewModel);
    }

    void ShowTab(bool isMinions)
    {
        tabs.Open(isMinions ? 0 : 1);
        yard.IsHutWide = !isMinions;
    }

    /// <summary>
    /// Places the field beside the hut. A narrow window shrinks the field, so that the cards keep their size. The banners
    /// always fit beside the currency bar.
    /// </summary>
    sealed class Yard : Layout
    {
        const float Narrow = 1700;
        const float Edge = 28;
        const float HutTop = 133;
        const float CurrencyBarRight = 40;

        readonly SquadSetupUI squad;
        readonly TabHostUI tabs;
        readonly Node banners, shop;

        public Yard(SquadSetupUI squad, TabHostUI tabs, Node banners, Node shop)
        {
            PinnedTo = Anchors.Fill;
            (this.squad, this.tabs, this.banners, this.shop) = (squad, tabs, banners, shop);
            squad.Pivot = new(0, 1);
            Children = [squad, tabs];
        }

        /// <summary>Gives the hut the whole width, because the artefacts need no field. The tabs stay where they are.</summary>
        public bool IsHutWide
        {
            get;
            set
            {
                squad.Active = !value;
                SetAndRemeasure(ref field, value);
            }
        }

        protected override Vector2 MeasureChildren(float width) => default;

        protected override void Arrange(Vector2 space)
        {
            var scale = space.X < Narrow ? .85f : 1;
            var fieldWidth = SquadField.DesignSize.X * scale;
            squad.Scale = new(scale);
            var bannerSpace = space.X - CurrencyPill.GetRowWidth(space.X, count: 4, gap: 16) - CurrencyBarRight - BannersLeft;
            banners.Scale = new(MathF.Min(1, bannerSpace / banners.Measure().X));
            Put(squad, 0, 0, new(SquadField.DesignSize.X, space.Y / scale));
            var left = IsHutWide ? Edge : fieldWidth;
            tabs.SpaceBeforeTabs = fieldWidth - left + Edge;
            tabs.SpaceAfterTabs = IsHutWide ? shop.Measure().X + Edge : Edge;
            Put(tabs, left, HutTop, new(space.X - left - Edge, space.Y - HutTop - Edge));
        }
    }

    /// <summary>The thatched roof, from the last tab to the right edge of the window.</summary>
    sealed class Eaves(TabUI lastTab) : Node
    {
        static readonly Picture whole = Pictures.Get("trainer/thatch");

        /// <summary>
        /// A cropped picture is cached as an image at once. The whole one wouldn't be, because most of it is outside the window.
        /// </summary>
        static readonly Picture thatch = whole.Crop(whole.Bounds);

        protected override void OnCreated()
        {
            IgnoresPointer = true;
            PinnedTo = Anchors.TopEdge;
            Height = thatch.Size.Y;
        }

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            var left = CanvasToLocal(lastTab.LocalToCanvas(new(lastTab.Bounds.Max.X, 0))).X - Bounds.Min.X + 8;
            // Repeats the picture up to the edge of the window.
            var end = CanvasToLocal(new(Stage!.WindowArea.Max.X, 0)).X - Bounds.Min.X;
            for (var x = left; x < end; x += thatch.Size.X)
                thatch.Paint(canvas, SKRect.Create(x, -10, thatch.Size.X, thatch.Size.Y), context.Alpha);
        }
    }
}

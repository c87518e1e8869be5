/*
 * Arranges the shelf of boosts, the ad-free time and a television with an audience on a layout of
 * fixed width. The observers hand the child view models to their views and the preview to
 * Television, which builds a small FilmStage for it. The audience moves by itself in its own
 * OnUpdate.
 */
namespace Brindlefog;

/// <summary>All boosts, on a shelf beside an old television.</summary>
public sealed partial class AdsBonusUI : View<AdsBonusUI.VM>
{
    readonly FreeAdTimeUI freeAdTimeUI = new() { Width = 560 };
    readonly ListView<AdsBonusItemUI, AdsBonusItemUI.VM> adsBonusItemList = new(() => new());

    public AdsBonusUI()
    {
        var television = new Television();
        Children =
        [
            new Backdrop(ShopUI.Background) { ColorAbove = Palette.Night, ColorBelow = Palette.Night },
            new Backdrop("shop/stall-roof"),
            new Framework.FixedLayout(1880)
            {
                Children =
                [
                    television.At(16, 158),
                    new Audience().At(18, 668),
                    freeAdTimeUI.At(40, 904),
                    new Grid(3, 8) { Width = 1230, Children = [adsBonusItemList] }.At(668, 176),
                ],
            },
            new TopBar(LC.ADS_BONUS_TITLE, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, PinnedTo = Anchors.TopEdge },
        ];
        Observe(vm => freeAdTimeUI.Setup(vm.FreeAdTimeViewModel));
        Observe(vm => television.Play(vm.Preview));
        Observe(vm => adsBonusItemList.Setup(vm.BonusItemViewModels));
    }

    /// <summary>Plays a single scene without its caption.</summary>
    sealed class Television : Node
    {
        /// <summary>
        /// Measures inside the television are those of a picture 720 wide, shrunk to 628. Its
        /// height of 680 becomes about 593.
        /// </summary>
        const float PictureScale = 628f / 720;

        readonly Node screen = new() { ClipsChildren = true };

        public Television()
        {
            Size = new Vector2(720, 680) * PictureScale;
            Children = [screen.At(62 * PictureScale, 152 * PictureScale), new Image("shop/telly") { PinnedTo = Anchors.Fill, SizeDelta = default }];
            screen.Size = new Vector2(470, 350) * PictureScale;
        }

        public void Play(FilmSceneConfig? scene)
        {
            // Each scene gets a new stage, because a stage shows its first scene at once but
            // closes the curtain before a later one.
            screen.DestroyChildren();
            if (scene is null)
                return;
            // The initializer replaces the scale set in the constructor of FilmStage. At .32 the
            // stage measures about 518 x 314, a little more than the screen's 410 x 305, so it
            // leaves no gaps and the screen clips the rest.
            var stage = new FilmStage { Scale = new(.32f), HidesCaptions = true };
            screen.Add(stage);
            stage.Play(scene);
        }
    }

    sealed class Audience : Image
    {
        const double NodPeriod = 2.6;

        float? restingY;

        public Audience() : base("shop/audience") => Width = 616;

        /// <summary>
        /// The position is set only after construction, so it is read here. Later activations keep
        /// the first value, since Position may by then contain part of a nod.
        /// </summary>
        protected override void OnActivated() => restingY ??= Position.Y;

        /// <summary>
        /// Starts from the resting height each time, so the nods of up to 4 units either way don't
        /// add up to a drift.
        /// </summary>
        protected override void OnUpdate() => Position = Position with { Y = restingY!.Value + 4 * (float)Math.Sin(Stage!.Loop.Time * Math.Tau / NodPeriod) };
    }
}

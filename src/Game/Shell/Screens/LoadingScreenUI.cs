namespace Brindlefog;

public sealed partial class LoadingScreenUI : View<LoadingScreenUI.VM>
{
    readonly DynamicFont progressTitle;
    readonly LoadingBar progress;
    readonly DynamicFont version;
    readonly DynamicFont player;

    public LoadingScreenUI()
    {
        // The game is still there after an absence, and a click on its shop would cost diamonds.
        BlocksPointer = true;
        Children =
        [
            new FogSea(),
            new GameTitle(),
            (progressTitle = new DynamicFont(FontStyle.Description) { FontSize = 34, PinnedTo = Anchors.Bottom, Position = new(0, 76) }),
            (progress = new LoadingBar { PinnedTo = Anchors.Bottom, Position = new(0, 18) }),
            (version = CreateSmallText(Anchors.BottomLeft, 28, HorizontalAlignment.Left)),
            (player = CreateSmallText(Anchors.BottomRight, -28, HorizontalAlignment.Right)),
            new AlphaViewTransition { EnterDuration = 0 },
        ];
        Observe(vm =>
        {
            progressTitle.SetLocalizationKey(vm.Step.ProgressTitle);
            progress.Fraction = vm.Step.ProgressValue;
            // vm.Player raises no event. It only changes during a step, so the next step updates this text.
            player.SetLocalizedText(vm.Player);
        });
        Observe(vm => version.SetLocalizedText(vm.Version));

        static DynamicFont CreateSmallText(Anchors corner, float x, HorizontalAlignment horizontal) => new(FontStyle.DescriptionLight)
        {
            FontSize = Metrics.MinTextSize,
            Horizontal = horizontal,
            PinnedTo = corner,
            Position = new(x, 20),
        };
    }

    /// <summary>Also outside of the window. Otherwise the Tab key would find the houses of the map there.</summary>
    public override bool Contains(Vector2 canvasPoint) => true;

    /// <summary>Blocks clicks until it has faded out, because players may still be clicking the passengers.</summary>
    public override void Hide()
    {
        base.Hide();
        IgnoresPointer = false;
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        if (viewModel.FadesIn)
            Add(new FadeFromDark());
    }

    sealed class FadeFromDark : FullWindowNode
    {
        protected override void OnActivated() => this.FadeTo(0, .8, Ease.InOutSine).Then(Destroy);

        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawRect(SKRect.Create(Size.X, Size.Y), Paints.Fill(Palette.Night.MultiplyAlpha(context.Alpha)));
    }
}

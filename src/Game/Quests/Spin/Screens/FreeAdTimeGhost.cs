namespace Brindlefog;

/// <summary>A ghost that shows the remaining ad-free time, or leads to the shop that sells it. Positioned by its feet.</summary>
sealed class FreeAdTimeGhost : View<FreeAdTimeUI.VM>
{
    readonly SpeechBubble bubble = new() { PinnedTo = Anchors.Center, MaxSize = new(276, float.PositiveInfinity) };

    public FreeAdTimeGhost()
    {
        Size = Vector2.Zero;
        bubble.Label.FontSize = 30;
        bubble.Pointer.Cursor = PointerCursor.Hand;
        bubble.Pointer.Click = _ => ViewModel.OpenAdFreeShop();
        Children =
        [
            bubble,
            new FigureNode(Figures.Find("Boohilda")) { PinnedTo = Anchors.Center, Pivot = new(.5f, 0), Size = new(230, 210), IgnoresPointer = true },
        ];
        Observe(vm => bubble.Text = vm.IsAdFreeActive ? Localizer.LocalizeFormatted(LC.ADS_TIMER, vm.Time) : Localizer.L(LC.ADS_DESCRIPTION_REMOVE));
        GhostSide = SpeechBubble.Side.Bottom;
    }

    /// <summary>The side of the bubble on which the ghost is: below or left.</summary>
    public SpeechBubble.Side GhostSide
    {
        get;
        set
        {
            field = value;
            bubble.TailSide = value;
            bubble.TailPosition = value == SpeechBubble.Side.Bottom ? 1 : .6f;
            bubble.Pivot = value == SpeechBubble.Side.Bottom ? new(.6f, 0) : new(0, .5f);
            bubble.Position = value == SpeechBubble.Side.Bottom ? new(0, 232) : new(110, 120);
        }
    }
}

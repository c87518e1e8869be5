namespace Brindlefog;

public sealed partial class NegativeDiamondsDialog : View<NegativeDiamondsDialog.VM>
{
    /// <summary>Above all screens and popups that come later.</summary>
    const int BeforeEverything = 9000;

    readonly DynamicFont diamonds;

    public NegativeDiamondsDialog()
    {
        var frame = new PopupFrame(LC.POPUP_NEGATIVE_DIAMONDS_TITLE, new Column(Measures.Gap)
        {
            (diamonds = new DynamicFont(FontStyle.Title1)),
            new DynamicFont(FontStyle.Description, LC.POPUP_NEGATIVE_DIAMONDS_DESCRIPTION)
            {
                Horizontal = HorizontalAlignment.Center,
                MaxSize = new(640, float.PositiveInfinity),
            },
            new PillowButton(PillowColor.Blue, LC.POPUP_NEGATIVE_DIAMONDS_SUPPORT, () => ViewModel.VisitSupoprt()),
        })
        { Place = Anchors.Center };
        frame.Add(new PopupViewTransition());
        Children = [new Darkness(), frame];
        Order = BeforeEverything;

        Follow(nameof(VM.DiamondText), vm => diamonds.SetLocalizedText(vm.DiamondText));
    }
}

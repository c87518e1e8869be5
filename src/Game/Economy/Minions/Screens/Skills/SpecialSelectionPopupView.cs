/*
 * Puts two skill cards side by side with a coin between them. Setup hands each card the view model
 * at the same position. The cards report the pointer through callbacks that carry their index, and
 * PointAt and HighlightBoth answer by lighting or dimming the pair.
 */
namespace Brindlefog;

/// <summary>The popup to choose one of two skills. The one at which the player doesn't point goes dark.</summary>
public sealed partial class SpecialSelectionPopupView : Popup<SpecialSelectionPopupView.VM>
{
    readonly EvolutionCurrenciesView evolutionCurrencies = new();
    readonly SpecialInfoSelectionView[] selections;

    public SpecialSelectionPopupView() : base(LC.AVATARS_SPECIALS_CHOOSE)
    {
        // Each index must equal the position in the array, because PointAt uses it to find the
        // card.
        selections = [CreateSelection(0), CreateSelection(1)];
        Content = new Column(16)
        {
            Children =
            [
                new Row { Justify = Alignment.Center, Children = [evolutionCurrencies] },
                new Row(70) { Children = [.. selections, new Or { PinnedTo = Anchors.Center, Position = new(0, 172) }] },
                new DynamicFont(FontStyle.DescriptionLight, LC.AVATARS_SPECIALS_DESCRIPTOIN_TEXT) { Horizontal = HorizontalAlignment.Center },
            ],
        };
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        evolutionCurrencies.Setup(viewModel.EvolutionCurrencies);
        // Needs a view model for each card, so at least two skills must be offered.
        for (var i = 0; i < selections.Length; i++)
            selections[i].Setup(viewModel.SpecialInfoSelections[i]);
    }

    SpecialInfoSelectionView CreateSelection(int index) => new() { PointerEntered = () => PointAt(index), PointerExited = HighlightBoth };

    void PointAt(int index)
    {
        // The other card is 1 - index, which turns 0 into 1 and 1 into 0 and works only for two
        // cards.
        selections[index].Highlight();
        selections[1 - index].Dim();
    }

    void HighlightBoth()
    {
        foreach (var selection in selections)
            selection.Highlight();
    }

    /// <summary>The word "or" on a coin between the two.</summary>
    sealed class Or : Node
    {
        public Or()
        {
            Size = new(100);
            Add(new DynamicFont(FontStyle.Value, LC.AVATARS_SPECIALS_OR) { FontSize = 34, Shrinks = true, MaxSize = new(80, 60) });
        }

        protected override void OnDraw(DrawContext context)
        {
            // Each corner radius is half the side, so the boxes are circles, 100, 88 and 76
            // across. Drawn from large to small, they leave two rings 6 wide.
            context.Canvas.DrawBox(0, 0, 100, 100, 50, Palette.Ink.MultiplyAlpha(context.Alpha));
            context.Canvas.DrawBox(6, 6, 88, 88, 44, Palette.PanelEdge.MultiplyAlpha(context.Alpha));
            context.Canvas.DrawBox(12, 12, 76, 76, 38, Palette.Ground.MultiplyAlpha(context.Alpha));
        }
    }
}

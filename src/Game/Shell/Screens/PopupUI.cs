/*
 * Shows the title, message and buttons of a PopupUI.VM in a frame above a dark layer. Each part
 * follows one property of the view model, so a popup that is already open can change piece by
 * piece.
 */
namespace Brindlefog;

/// <summary>Every message that needs no screen of its own.</summary>
public sealed partial class PopupUI : View<PopupUI.VM>
{
    readonly PopupFrame frame;
    readonly DynamicFont text;
    readonly Row buttons;

    public PopupUI()
    {
        Children =
        [
            new Darkness(),
            (frame = new PopupFrame("", new Column(40)
            {
                // Out of the lantern's way.
                Padding = new(44, 16, 44, 0),
                Children =
                [
                    (text = new DynamicFont(FontStyle.Description) { Horizontal = HorizontalAlignment.Center, MaxSize = new(760, float.PositiveInfinity) }),
                    (buttons = new Row(Measures.Gap)),
                ],
            }) { Place = Anchors.Center, MinSize = new(720, 0) }),
        ];
        frame.Add(new PopupViewTransition { EnterDuration = .25, ExitDuration = .15 });

        Follow(nameof(VM.TitleText), vm => frame.Title = vm.TitleText);
        Follow(nameof(VM.PopupText), vm => text.SetLocalizedText(vm.PopupText));
        Follow(nameof(VM.ButtonViewModels), vm => ShowButtons(vm.ButtonViewModels));
        // A click ends in the view model's closeAction. If none was given, the button does
        // nothing.
        Follow(nameof(VM.ShowCloseBtn), vm => frame.Closed = vm.ShowCloseBtn ? () => ViewModel.Close() : null);
        Follow(nameof(VM.SortingOrder), vm => Order = vm.SortingOrder);
    }

    /// <summary>
    /// Builds the row anew for each list. The old buttons have to go first, or the new ones would
    /// line up behind them.
    /// </summary>
    void ShowButtons(IReadOnlyList<PopupButtonUI.VM> viewModels)
    {
        buttons.DestroyChildren();
        var final = viewModels.FirstOrDefault(viewModel => viewModel.IsFinal);
        foreach (var viewModel in viewModels)
        {
            // PopupButtonUI.Setup picks the colour from IsOneOfMany: a single OK button is gold,
            // but beside a second button it is green.
            var button = new PopupButtonUI { IsOneOfMany = viewModels.Count > 1, IsWayOut = final is not null && viewModel != final };
            buttons.Add(button);
            button.Setup(viewModel);
        }
        buttons.Active = viewModels.Count > 0;
    }
}

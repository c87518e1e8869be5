/*
 * Turns a message's view model into a popup with a title, text, optional pictures and a row of
 * buttons. The constructor builds the nodes once and binds them through observers. ShowButtons
 * rebuilds the row and has FitContent choose the frame size and text width. A clicked button runs
 * its own ClosePopup and then its action, whereas the close button goes through Close of the
 * message.
 */
namespace Brindlefog.Framework;

/// <summary>Shows any message that needs no view of its own.</summary>
public sealed partial class PopupUI : Popup<PopupUI.VM>
{
    /// <summary>Width of the text: alone, and beside a picture.</summary>
    const float TextWidth = 760, NarrowTextWidth = 460;

    readonly Image picture = new() { Height = 250 };
    readonly Image sidePicture = new() { Height = 250 };
    readonly Image leaningFigure = new() { PinnedTo = Anchors.Top, Pivot = new(.5f, 0), Position = new(0, -40), IgnoresPointer = true };
    readonly FarewellMinion farewell;
    readonly DynamicFont text;
    readonly Row buttons;

    public PopupUI()
    {
        // Index 0 places the figure before the panel among the children, so the frame covers its
        // lower part.
        Frame.Insert(0, leaningFigure);
        Content = new Column(40)
        {
            // Keeps clear of the lantern.
            Padding = new(44, 16, 44, 0),
            Children =
            [
                picture,
                new Row(Metrics.Gap)
                {
                    Justify = Alignment.Center,
                    Children =
                    [
                        sidePicture,
                        (farewell = new FarewellMinion { Active = false }),
                        (text = new DynamicFont(FontStyle.Description)
                        {
                            Horizontal = HorizontalAlignment.Center, MaxSize = new(TextWidth, float.PositiveInfinity),
                        }),
                    ],
                },
                (buttons = new Row(Metrics.Gap)),
            ],
        };
        Observe(vm => Frame.Title = vm.TitleText);
        Observe(vm => text.Text = vm.PopupText);
        Observe(vm => Show(picture, vm.Picture));
        Observe(vm => Show(sidePicture, vm.SidePicture));
        Observe(vm => Show(leaningFigure, vm.LeaningFigure));
        // Makes room for the figure above the frame.
        Observe(vm => Frame.Position = new(0, vm.LeaningFigure is null ? 0 : -200));
        // Comes after the pictures, whose Active flags FitContent reads.
        Observe(vm => ShowButtons(vm.ButtonViewModels));
        // Null also stops a click on the dark from closing the popup, because that click invokes
        // the same action.
        Observe(vm => Frame.CloseClicked = vm.ShowCloseBtn ? vm.Close : null);
        Observe(vm => Layer = vm.SortingOrder);
    }

    static void Show(Image picture, string? name)
    {
        picture.Active = name is not null;
        picture.Picture = name is null ? null : Pictures.Get(name);
    }

    void ShowButtons(IReadOnlyList<PopupButtonUI.VM> viewModels)
    {
        buttons.DestroyChildren();
        var destructive = viewModels.FirstOrDefault(viewModel => viewModel.IsDestructive);
        farewell.Active = destructive is not null;
        FitContent(isDestructive: destructive is not null);
        foreach (var viewModel in viewModels)
        {
            // Setup reads both flags, so they are set before it. With "no" and a destructive
            // "yes", "no" turns grey and "yes" red; a single harmless OK button is the default
            // one.
            var button = new PopupButtonUI { IsOneOfMany = viewModels.Count > 1, IsSafeChoice = destructive is not null && viewModel != destructive };
            buttons.Add(button);
            button.Setup(viewModel);
        }
        buttons.Active = viewModels.Count > 0;
    }

    /// <summary>Call this after the pictures were set, because the sizes depend on which of them are active.</summary>
    void FitContent(bool isDestructive)
    {
        Frame.IsSmall = isDestructive || leaningFigure.Active;
        // A destructive question narrows the text from 760 to 460, because the farewell figure,
        // 320 wide, stands beside it.
        text.MaxSize = text.MaxSize with { X = isDestructive || sidePicture.Active ? NarrowTextWidth : TextWidth };
    }
}

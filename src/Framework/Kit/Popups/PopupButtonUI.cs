namespace Brindlefog.Framework;

public sealed partial class PopupButtonUI : View<PopupButtonUI.VM>
{
    /// <summary>Seconds in which another click is ignored, because a double click is only one answer.</summary>
    const double ClickPause = .5;

    /// <summary>Seconds before a final button can be pressed, so that the player sees what came up under the pointer.</summary>
    const double Rest = 1.5;

    readonly PillowButton button;
    double lastClick = double.NegativeInfinity;

    public PopupButtonUI()
    {
        Add(button = new PillowButton(PillowColor.Gold, clicked: Click) { MinSize = new(280, 92) });
        Follow(vm => button.Text = vm.Text);
    }

    /// <summary>Whether the popup has other buttons. Their colours tell yes from no then.</summary>
    public bool IsOneOfMany { get; init; }

    /// <summary>Whether another button of the popup can't be undone.</summary>
    public bool IsWayOut { get; init; }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        button.Sound = viewModel.SoundType;
        button.IsDefault = !IsOneOfMany;
        button.Color = viewModel.IsFinal ? PillowColor.Red
            : IsWayOut ? PillowColor.Grey
            : viewModel.SoundType is ButtonSFX.SoundType.Cancel or ButtonSFX.SoundType.Close ? PillowColor.Red
            : viewModel.SoundType is ButtonSFX.SoundType.Open ? PillowColor.Blue
            : IsOneOfMany ? PillowColor.Green
            : PillowColor.Gold;
        if (viewModel.IsFinal || IsWayOut)
            button.MinSize = new(390, 92);
        if (viewModel.IsFinal)
            RestAWhile().Forget();
    }

    async Task RestAWhile()
    {
        button.IsEnabled = false;
        await MainLoop.Current.RealDelay(Rest, Lifetime);
        button.IsEnabled = true;
    }

    void Click()
    {
        var now = MainLoop.Current.RealTime;
        if (now - lastClick < ClickPause)
            return;
        lastClick = now;
        ViewModel.Click(button);
    }
}

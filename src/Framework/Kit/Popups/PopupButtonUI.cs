namespace Brindlefog.Framework;

public sealed partial class PopupButtonUI : View<PopupButtonUI.VM>
{
    /// <summary>Seconds in which another click is ignored, so that a double click counts only once.</summary>
    const double MinClickInterval = .5;

    /// <summary>
    /// Seconds before a destructive button can be pressed, so that the player sees first what has appeared under the pointer.
    /// </summary>
    const double EnableDelay = 1.5;

    readonly TextButton button;
    double previousClick = double.NegativeInfinity;

    public PopupButtonUI()
    {
        Add(button = new TextButton(ButtonColor.Gold, clicked: Click) { MinSize = new(280, 92) });
        Observe(vm => button.Text = vm.Text);
    }

    /// <summary>Whether the popup has other buttons. Their colours tell yes from no then.</summary>
    public bool IsOneOfMany { get; init; }

    /// <summary>Whether another button of the popup can't be undone.</summary>
    public bool IsSafeChoice { get; init; }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        button.Sound = viewModel.SoundType;
        button.IsDefault = !IsOneOfMany;
        // The sound also tells what the button means: no (red), a way to another screen (blue), or yes.
        button.Color = viewModel.IsDestructive ? ButtonColor.Red
            : IsSafeChoice ? ButtonColor.Grey
            : viewModel.SoundType is ButtonSFX.SoundType.Cancel or ButtonSFX.SoundType.Close ? ButtonColor.Red
            : viewModel.SoundType is ButtonSFX.SoundType.Open ? ButtonColor.Blue
            : IsOneOfMany ? ButtonColor.Green
            : ButtonColor.Gold;
        if (viewModel.IsDestructive || IsSafeChoice)
            button.MinSize = new(390, 92);
        if (viewModel.IsDestructive)
            DisableBriefly().Forget();
    }

    async Task DisableBriefly()
    {
        button.IsEnabled = false;
        await MainLoop.Current.RealDelay(EnableDelay, Lifetime);
        button.IsEnabled = true;
    }

    void Click()
    {
        var now = MainLoop.Current.RealTime;
        if (now - previousClick < MinClickInterval)
            return;
        previousClick = now;
        ViewModel.Click(button);
    }
}

namespace Brindlefog;

public sealed partial class PopupButtonUI : View<PopupButtonUI.VM>
{
    /// <summary>The second click of a double click is not a second answer.</summary>
    const double ClickPause = .5;

    readonly PillowButton button;
    double lastClick = double.NegativeInfinity;

    public PopupButtonUI()
    {
        Add(button = new PillowButton(PillowColor.Gold, clicked: Click) { MinSize = new(280, 92) });
        Follow(nameof(VM.Text), vm => button.Text = vm.Text);
    }

    /// <summary>Whether there is a choice: then the colour tells yes from no.</summary>
    public bool IsOneOfMany { get; init; }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        button.Sound = viewModel.SoundType;
        button.Color = viewModel.SoundType is ButtonSFX.SoundType.Cancel or ButtonSFX.SoundType.Close ? PillowColor.Red
            : IsOneOfMany ? PillowColor.Green
            : PillowColor.Gold;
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

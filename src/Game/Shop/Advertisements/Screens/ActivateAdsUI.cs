namespace Brindlefog;

/// <summary>Asks before the first advertisement whether the player wants to see any.</summary>
public sealed class ActivateAdsUI : Popup<ActivateAdsUI.VM>
{
    public ActivateAdsUI() : base(LC.ADS_POPUP_ACTIVATE_TITLE) => Content = new Column(Metrics.Gap)
    {
        Children =
        [
            new Image("shop/telly-ready") { Size = new(300) },
            new DynamicFont(FontStyle.Description, LC.ADS_POPUP_ACTIVATE_DESCRIPTION)
            {
                Horizontal = HorizontalAlignment.Center, MaxSize = new(560, float.PositiveInfinity),
            },
            new TextButton(ButtonColor.Blue, LC.ADS_BUTTON_WATCH, () => ViewModel.Activate()) { Icon = "play-video", MinSize = new(320, 0) },
        ],
    };

    /// <param name="ads">Stores the answer.</param>
    /// <param name="activated">Called if the player agrees, to show the advertisement.</param>
    [VMView<ActivateAdsUI>(IsOverlay = true)]
    public sealed class VM(Ads ads, IViews views, Action activated) : ViewModel
    {
        public void Activate()
        {
            if (!views.IsTop(this))
                return;
            ads.Activate();
            Close();
            activated();
        }

        public override void Close() => views.NavigateBack(this);
    }
}

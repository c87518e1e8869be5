namespace Brindlefog;

public sealed partial class AdsInfoUI
{
    [VMView<AdsInfoUI>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly IViews views;
        readonly AdsBonusUI.VM menu;

        public VM(Ads ads, Currencies currencies, FilmsConfig films, IViews views)
        {
            this.views = views;
            menu = own(new AdsBonusUI.VM(ads, currencies, films, views));
            ButtonViewModels = [.. ads.AdBoni.Select(boost => own(new AdsInfoItemUI.VM(boost)))];
            Show(showMenuButton: true);
        }

        /// <summary>One for each boost, whether it runs or not.</summary>
        public IReadOnlyList<AdsInfoItemUI.VM> ButtonViewModels { get; }

        public bool IsVisible { get; private set => setProperty(ref field, value); }

        /// <summary>Whether there is a button that leads to all boosts. False in a fight.</summary>
        public bool ShowMenuButton { get; private set => setProperty(ref field, value); }

        public void Show(bool showMenuButton)
        {
            ShowMenuButton = showMenuButton;
            IsVisible = true;
        }

        public void Hide() => IsVisible = false;

        public void ShowBonusUI() => views.NavigateTo(menu);
    }
}

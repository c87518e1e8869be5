/*
 * Holds the state behind the page with a minion's two evolution skills: a model for each skill,
 * one for the evolution stones, and whether the choice can be reset. CanReset is read again from
 * the minion in the observer, not set by the popup.
 */
namespace Brindlefog;

public sealed partial class DetailsSpecialView
{
    public sealed class VM : ViewModel
    {
        readonly IAvatar avatar;
        readonly Currencies currencies;
        readonly IViews views;
        SpecialResetPopupView.VM? reset;

        public VM(IAvatar avatar, AvatarGenerator avatarGenerator, Currencies currencies, IViews views)
        {
            (this.avatar, this.currencies, this.views) = (avatar, currencies, views);
            AvatarSpecialView1 = own(new SpecialInfoView.VM(new(avatar, Index: 0, avatarGenerator), currencies, views));
            AvatarSpecialView2 = own(new SpecialInfoView.VM(new(avatar, Index: 1, avatarGenerator), currencies, views));
            CurrenciesModel = own(new EvolutionCurrenciesView.VM(currencies));
            observe(avatar.EvolutionSpecial, () => CanReset = avatar.EvolutionSpecial.CanReset);
        }

        /// <summary>The skill of the first evolution.</summary>
        public SpecialInfoView.VM AvatarSpecialView1 { get; }

        public SpecialInfoView.VM AvatarSpecialView2 { get; }

        public EvolutionCurrenciesView.VM CurrenciesModel { get; }

        public bool CanReset { get; private set => setProperty(ref field, value); }

        public void ShowResetSpecialPopup()
        {
            // The field keeps just the popup model opened last, so the previous one is disposed
            // before it is replaced. On the first call there is none.
            reset?.Dispose();
            views.NavigateTo(reset = new(avatar, currencies, views));
        }

        protected override void onDispose() => reset?.Dispose();
    }
}

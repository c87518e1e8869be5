/*
 * Carries out the sale of one artefact, worn or not, at the price read when the view model was
 * created. Selling closes the popup, removes the artefact, pays the souls and then tells the
 * caller, in that order.
 */
namespace Brindlefog;

public sealed partial class ArtefactSaleView
{
    /// <param name="avatar">The wearer, or null.</param>
    [VMView<ArtefactSaleView>(IsOverlay = true)]
    public sealed class VM(
        Artefact artefact, Artefacts artefacts, IAvatar? avatar, Currencies currencies, IViews views, Action? sold = null) : ViewModel
    {
        public Artefact Artefact => artefact;

        /// <summary>In souls.</summary>
        public long Price { get; } = artefact.SeelPrice;

        public string Question => Localizer.LocalizeFormatted(LC.ARTEFACTS_POPUP_SELL_DESCRIPTION, Stringonicer.FormatNumberWithoutUnits(Price));

        /// <returns>False if the artefact was already gone.</returns>
        public bool Sell()
        {
            Close();
            // Payment depends on the removal, so a second call for the same artefact pays nothing
            // and doesn't invoke the callback.
            if (!artefacts.Remove(artefact, avatar))
                return false;
            currencies.Add(Currency.Soul, Price);
            sold?.Invoke();
            return true;
        }

        public override void Close() => views.NavigateBack(this);
    }
}

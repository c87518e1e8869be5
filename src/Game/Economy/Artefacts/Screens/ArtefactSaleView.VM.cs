namespace Brindlefog;

public sealed partial class ArtefactSaleView
{
    /// <param name="artefact">What is for sale.</param>
    /// <param name="artefacts">From where it goes.</param>
    /// <param name="avatar">Who wears it, if anybody.</param>
    /// <param name="wallet">Gets the souls.</param>
    /// <param name="views">Where it is asked.</param>
    /// <param name="sold">Called when it is gone.</param>
    [VMView<ArtefactSaleView>(IsOverlay = true)]
    public sealed class VM(Artefact artefact, Artefacts artefacts, IAvatar? avatar, Currencies wallet, IViews views, Action? sold = null) : ViewModel
    {
        public Artefact Artefact => artefact;

        /// <summary>In souls.</summary>
        public long Price { get; } = artefact.SeelPrice;

        public string Question => Localizer.LocalizeFormatted(LC.ARTEFACTS_POPUP_SELL_DESCRIPTION, Stringonicer.FormatNumberWithoutUnits(Price));

        /// <returns>Whether it was still there to be sold.</returns>
        public bool Sell()
        {
            Close();
            if (!artefacts.Remove(artefact, avatar))
                return false;
            wallet.Add(Currency.Soul, Price);
            sold?.Invoke();
            return true;
        }

        public override void Close() => views.NavigateBack(this);
    }
}

namespace Brindlefog;

public static class LoserUI
{
    /// <summary>Opens a hint or an offer of the shop after a defeat. It has no view of its own.</summary>
    public sealed class VM : ViewModel
    {
        readonly Hints hints;
        readonly IViews views;
        readonly Func<ViewModel?> findOffer;
        ViewModel? shown;

        /// <param name="findOffer">Creates the popup with an offer; null if there is none.</param>
        public VM(Hints hints, IViews views, Func<ViewModel?> findOffer)
        {
            (this.hints, this.views, this.findOffer) = (hints, views, findOffer);
            hints.PropertyChanged += OnHintsChanged;
        }

        protected override void onDispose()
        {
            hints.PropertyChanged -= OnHintsChanged;
            shown?.Dispose();
        }

        void OnHintsChanged(object sender, PropertyChange change)
        {
            if (change.PropertyName != nameof(Hints.CurrentHint))
                return;
            shown?.Dispose();
            shown = hints.CurrentHint is { } hint ? new HintUI.VM(hint, views) : findOffer();
            if (shown is not null)
                views.NavigateTo(shown);
        }
    }
}

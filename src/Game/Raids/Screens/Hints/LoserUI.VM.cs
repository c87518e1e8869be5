namespace Brindlefog;

public static class LoserUI
{
    /// <summary>Brings up what there is to say after a lost fight: a hint, or else an offer of the shop. It has no screen of its own.</summary>
    public sealed class VM : ViewModel
    {
        readonly Hints hints;
        readonly IViews views;
        readonly Func<ViewModel?> findOffer;
        ViewModel? shown;

        /// <param name="findOffer">A popup for losers; none while nobody sells them anything.</param>
        public VM(Hints hints, IViews views, Func<ViewModel?> findOffer)
        {
            (this.hints, this.views, this.findOffer) = (hints, views, findOffer);
            hints.PropertyChanged += Hear;
        }

        protected override void onDispose()
        {
            hints.PropertyChanged -= Hear;
            shown?.Dispose();
        }

        void Hear(object sender, PropertyChange change)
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

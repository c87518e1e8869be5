/*
 * Holds the player's choice of stars while the popup is open, and passes it to Rating only in
 * ConfirmRate.
 */
namespace Brindlefog;

public sealed partial class RatingPopupUI
{
    /// <summary>The chosen stars only count when they are confirmed.</summary>
    [VMView<RatingPopupUI>(IsOverlay = true, DestroyOnHide = true)]
    public sealed class VM : ViewModel
    {
        readonly Rating rating;
        readonly IViews views;

        public VM(Rating rating, IViews views)
        {
            (this.rating, this.views) = (rating, views);
            // Starts from the stored rating and follows it; Rate below changes only this copy.
            observe(rating, its => GivenRating = its.GivenRating);
        }

        public int GivenRating { get; private set => setProperty(ref field, value); }

        public void Rate(int stars) => GivenRating = stars;

        public void RateNever()
        {
            rating.RateNever();
            Close();
        }

        public void ConfirmRate()
        {
            if (GivenRating == 0)
                return;
            // The stars must be stored first, because ConfirmRating reads them from Rating to
            // choose the page.
            rating.Rate(GivenRating);
            Close();
            rating.ConfirmRating();
        }

        public override void Close() => views.NavigateBack(this);
    }
}

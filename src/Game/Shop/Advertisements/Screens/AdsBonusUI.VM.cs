/*
 * Gathers what the screen with all boosts shows. The view models for the ad-free time and the
 * boosts are made once in the constructor, while each Resume picks a scene for the television at
 * random.
 */
namespace Brindlefog;

public sealed partial class AdsBonusUI
{
    [VMView<AdsBonusUI>]
    public sealed class VM : ViewModel
    {
        readonly IViews views;

        readonly FilmsConfig films;

        /// <param name="films">One of them is shown in the television.</param>
        public VM(Ads ads, Currencies currencies, FilmsConfig films, IViews views)
        {
            (this.films, this.views) = (films, views);
            FreeAdTimeViewModel = own(new FreeAdTimeUI.VM(ads));
            // The order here is the order in the grid, whose three columns make two rows of these
            // six.
            AdBonus[] boosts = [ads.AccelerateBonus, ads.RewardBonus, ads.HpBonus, ads.AttackBonus, ads.SpecialBonus, ads.SpeedBonus];
            BonusItemViewModels = [.. boosts.Select(boost => own(new AdsBonusItemUI.VM(ads, boost, currencies, views)))];
        }

        public FreeAdTimeUI.VM FreeAdTimeViewModel { get; }

        public IReadOnlyList<AdsBonusItemUI.VM> BonusItemViewModels { get; }

        /// <summary>The scene in the television. Null if there are no films.</summary>
        public FilmSceneConfig? Preview { get; private set => setProperty(ref field, value); }

        public override void Resume()
        {
            // Next(count) returns 0 to count - 1, so an empty list has to be skipped. A film
            // without scenes gives null, which leaves the television blank.
            if (films.Films.Count > 0)
                Preview = films.Films[Random.Shared.Next(films.Films.Count)].Scenes.FirstOrDefault();
        }

        public override void Close() => views.NavigateBack(this);
    }
}

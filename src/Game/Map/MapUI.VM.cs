namespace Brindlefog;

public sealed partial class MapUI
{
    /// <summary>The main screen, from which all others are opened.</summary>
    [VMView<MapUI>]
    public sealed partial class VM : ViewModel
    {
        readonly Features features;
        readonly ViewModel settings, profile;
        readonly SoundManager sound;
        readonly IViews views;
        readonly MapBuildingUpdater updater;

        /// <param name="profile">The screen where the player chooses a name and a picture.</param>
        public VM(Features features, ViewModel settings, ViewModel profile, SoundManager sound, IViews views)
        {
            (this.features, this.settings, this.profile, this.sound, this.views) = (features, settings, profile, sound, views);
            views.Show(CurrencyBar = own(new CurrencyUI.VM(features.Currencies)));
            views.Show(Boosts = own(new AdsInfoUI.VM(features.Ads, features.Currencies, features.Config.Films, views)));
            own(new RewardDialogs(features, views));

            Buildings = Enum.GetValues<MapBuilding>().ToDictionary(
                building => building, building => own(new MapBuildingButton.VM(building, features.MapUnlocks, views, () => GoTo(building))));
            observe(features.PlayerProfile, its => Profile = its.PublicProfile);
            observe(features.Achievements, its => HasAchievementAlert = its.HasNewClaimableAchievement);
            own(new LoserUI.VM(features.Hints, views, findOffer: () =>
                features.MapUnlocks.IsNewcomer ? null : ShopLoserPopupUI.VM.Create(features.Shop, features.Avatars, features.Currencies, views)));
            observe(features.Shop, its => UpdateOffer(its.CurrentSpecial, features.MapUnlocks.IsShopUnlocked));
            observe(features.MapUnlocks, its => UpdateOffer(features.Shop.CurrentSpecial, its.IsShopUnlocked));
            updater = own(new MapBuildingUpdater(features, this));
        }

        /// <summary>The currencies, shown above all screens except fights.</summary>
        public CurrencyUI.VM CurrencyBar { get; }

        /// <summary>The active boosts, shown above all screens.</summary>
        public AdsInfoUI.VM Boosts { get; }

        /// <summary>All houses and the two quest panels.</summary>
        public IReadOnlyDictionary<MapBuilding, MapBuildingButton.VM> Buildings { get; }

        public MapUnlocks MapUnlocks => features.MapUnlocks;

        /// <summary>The same object is updated in place, so every assignment raises a change.</summary>
        public PublicProfileData Profile { get; private set => setProperty(ref field, value, (_, _) => false); } = null!;

        /// <summary>The minions that walk around in the valley.</summary>
        public IReadOnlyList<IAvatar> Squad { get; private set => setProperty(ref field, value); } = [];

        /// <summary>An achievement is complete, and the player doesn't know it yet.</summary>
        public bool HasAchievementAlert { get; private set => setProperty(ref field, value); }

        /// <summary>The remaining time of the special offer; null if there is none.</summary>
        public ShopItemTimerUI.VM? SpecialOffer { get; private set => setProperty(ref field, value); }

        /// <summary>Whether the map shows this building at all, locked or not.</summary>
        public bool IsShown(MapBuilding building) => building switch
        {
            MapBuilding.EventRaid or MapBuilding.EventRaid_Leaderboard => features.Raids.IsEventRaidEnabled,
            MapBuilding.DailyQuest or MapBuilding.WeeklyQuest or MapBuilding.Arena or MapBuilding.Arena_Leaderboard => MapUnlocks.IsEnabled(building),
            _ => true,
        };

        /// <summary>Closes all screens above the map.</summary>
        public void GoToMap() => views.NavigateBack(typeof(VM));

        public override void Resume()
        {
            sound.CrossFadeToMenuMusic();
            Squad = [.. features.Avatars.RaidAvatars];
            features.Currencies.UpdateHasShop();
            updater.Update();
        }

        /// <summary>Asks for confirmation before the game quits.</summary>
        public override void Close() => views.Ask(
            LC.POPUP_TITLE_QUIT, Localizer.L(LC.POPUP_BODY_QUIT), LC.POPUP_BUTTON_QUIT, Game.Quit, noKey: LC.POPUP_BUTTON_STAY);

        protected override void onDispose()
        {
            specialOfferPopup?.Dispose();
            SpecialOffer?.Dispose();
        }

        void UpdateOffer(SpecialShopItem? offer, bool isShopOpen)
        {
            SpecialOffer?.Dispose();
            SpecialOffer = isShopOpen && offer is not null ? new(offer) : null;
        }
    }
}

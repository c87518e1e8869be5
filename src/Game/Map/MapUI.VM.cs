namespace Brindlefog;

public sealed partial class MapUI
{
    /// <summary>Home, and the way to every other screen.</summary>
    [VMView<MapUI>]
    public sealed partial class VM : ViewModel
    {
        readonly Features features;
        readonly ViewModel settings, profile;
        readonly SoundManager sound;
        readonly IViews views;
        readonly MapNews news;

        /// <param name="settings">The screen of the settings.</param>
        /// <param name="profile">Where the player chooses who he is.</param>
        public VM(Features features, ViewModel settings, ViewModel profile, SoundManager sound, IViews views)
        {
            (this.features, this.settings, this.profile, this.sound, this.views) = (features, settings, profile, sound, views);
            views.Show(CurrencyBar = own(new CurrencyUI.VM(features.Currencies)));
            views.Show(Boosts = own(new AdsInfoUI.VM(features.Ads, features.Currencies, features.Config.Films, views)));
            own(new RewardDialogs(features, views));

            Buildings = Enum.GetValues<MapBuilding>().ToDictionary(
                building => building, building => own(new MapBuildingButton.VM(building, features.MapUnlocks, views, () => GoTo(building))));
            follow(features.PlayerProfile, its => Profile = its.PublicProfile);
            follow(features.Achievements, its => HasAchievementAlert = its.HasNewClaimableAchievement);
            own(new LoserUI.VM(features.Hints, views, findOffer: () =>
                features.MapUnlocks.IsNewcomer ? null : ShopLoserPopupUI.VM.Create(features.Shop, features.Avatars, features.Currencies, views)));
            follow(features.Shop, its => Announce(its.CurrentSpecial, features.MapUnlocks.IsShopUnlocked));
            follow(features.MapUnlocks, its => Announce(features.Shop.CurrentSpecial, its.IsShopUnlocked));
            news = own(new MapNews(features, this));
        }

        /// <summary>What the player owns, above all screens. Fights hide it.</summary>
        public CurrencyUI.VM CurrencyBar { get; }

        /// <summary>The running boosts, above all screens.</summary>
        public AdsInfoUI.VM Boosts { get; }

        /// <summary>The houses, and the two panels of the quests.</summary>
        public IReadOnlyDictionary<MapBuilding, MapBuildingButton.VM> Buildings { get; }

        public MapUnlocks MapUnlocks => features.MapUnlocks;

        /// <summary>The record stays the same while it changes.</summary>
        public PublicProfileData Profile { get; private set => setProperty(ref field, value, (_, _) => false); } = null!;

        /// <summary>Those who walk about between the houses.</summary>
        public IReadOnlyList<IAvatar> Squad { get; private set => setProperty(ref field, value); } = [];

        /// <summary>A medal waits that the player doesn't know of.</summary>
        public bool HasAchievementAlert { get; private set => setProperty(ref field, value); }

        /// <summary>How long the offer stays that everybody should see.</summary>
        public ShopItemTimerUI.VM? SpecialOffer { get; private set => setProperty(ref field, value); }

        /// <summary>Whether there is a way to a building at all, open or not.</summary>
        public bool IsShown(MapBuilding building) => building switch
        {
            MapBuilding.EventRaid or MapBuilding.EventRaid_Leaderboard => features.Raids.IsEventRaidEnabled,
            MapBuilding.DailyQuest or MapBuilding.WeeklyQuest or MapBuilding.Arena or MapBuilding.Arena_Leaderboard => MapUnlocks.IsThere(building),
            _ => true,
        };

        /// <summary>Leaves whatever is open.</summary>
        public void GoToMap() => views.NavigateBack(typeof(VM));

        public override void Resume()
        {
            sound.CrossFadeToMenuMusic();
            Squad = [.. features.Avatars.RaidAvatars];
            features.Currencies.LookForShop();
            news.Update();
        }

        /// <summary>Asks before it leaves.</summary>
        public override void Close() => views.Ask(
            LC.POPUP_TITLE_QUIT, Localizer.L(LC.POPUP_BODY_QUIT), LC.POPUP_BUTTON_QUIT, Game.Quit, noKey: LC.POPUP_BUTTON_STAY);

        protected override void onDispose()
        {
            specialOffer?.Dispose();
            SpecialOffer?.Dispose();
        }

        void Announce(SpecialShopItem? offer, bool isShopOpen)
        {
            SpecialOffer?.Dispose();
            SpecialOffer = isShopOpen && offer is not null ? new(offer) : null;
        }
    }
}

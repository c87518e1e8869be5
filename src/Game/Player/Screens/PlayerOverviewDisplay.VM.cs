/*
 * Gathers the public data of one player, be it the user, somebody else or a bot, and turns it into
 * the texts and pictures that the popup observes. Open runs LoadUserDataAsync behind the loading
 * screen and navigates to the popup only if that returns true. The load starts its requests
 * together, checks the answers and only then assigns properties, so a failed load leaves the
 * previous player's data in place. Statistics come from tracked totals or, for a bot without game
 * data, from a generator seeded with its id; both ways end in Show.
 */
namespace Brindlefog;

public sealed partial class PlayerOverviewDisplay
{
    /// <summary>The public data of a player. Call <see cref="Open"/> again for another player.</summary>
    [VMView<PlayerOverviewDisplay>(IsOverlay = true)]
    public sealed class VM(IViews views, PlayerProfile playerProfile, Arena arena, GuildService guildService) : ViewModel
    {
        /// <summary>Prefix of the ids of computer-controlled players.</summary>
        public const string BotIdPrefix = "bot_";

        /// <summary>
        /// Null before the first load, and also for a bot whose profile request got no answer. For
        /// the user's own id it is the object that PlayerProfile itself keeps up to date, not a
        /// copy.
        /// </summary>
        public PublicProfileData? PublicProfile { get; private set => setProperty(ref field, value); }

        public string MaxCampaignLevelText { get; private set => setProperty(ref field, value); } = "";

        public string MinionCountText { get; private set => setProperty(ref field, value); } = "";

        public string TotalFightsText { get; private set => setProperty(ref field, value); } = "";

        public string TotalKillsText { get; private set => setProperty(ref field, value); } = "";

        public string TotalArenaWinsText { get; private set => setProperty(ref field, value); } = "";

        public string LeagueText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>From 0, the lowest league.</summary>
        public int LeagueIndex { get; private set => setProperty(ref field, value); }

        /// <summary>Null without a guild.</summary>
        public Picture? GuildEmblem { get; private set => setProperty(ref field, value); }

        public bool IsGuildMember { get; private set => setProperty(ref field, value); }

        public string GuildName { get; private set => setProperty(ref field, value); } = "";

        public string GuildLevelText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Shows a loading screen while waiting for the server, and a message if it doesn't answer.</summary>
        public async Task Open(string userId)
        {
            if (await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => LoadUserDataAsync(userId), views))
                views.NavigateTo(this);
            else
                views.ShowMessage(LC.CONNECTION_POPUP_TITLE, Localizer.L(LC.CONNECTION_POPUP_DESCRIPTION));
        }

        /// <returns>False if a part of the data couldn't be loaded. Nothing changes then.</returns>
        public async Task<bool> LoadUserDataAsync(string userId)
        {
            var (isOwn, isBot) = (userId == playerProfile.ID, userId.StartsWith(BotIdPrefix, StringComparison.Ordinal));
            // Sent at the same time, so that the player doesn't wait for four responses one after the other.
            var (entryRequest, guildRequest) = (arena.GetLatestArenaEntryForUser(userId), guildService.GetGuildForUser(userId));
            // The user's own data is wrapped in a finished task marked as known, so both cases can
            // be awaited alike without asking the server for it.
            var gameRequest = isOwn
                ? Task.FromResult<(bool, PublicGameData?)>((true, playerProfile.PublicGameData))
                : playerProfile.GetPublicGameDataForUser(userId);
            var profile = isOwn ? playerProfile.PublicProfile : await playerProfile.GetPublicProfileDataForUser(userId);
            var ((isGameKnown, game), (isEntryKnown, entry), (isGuildKnown, guild)) = (await gameRequest, await entryRequest, await guildRequest);
            // A bot passes without a profile or game data, but its arena entry and guild must have
            // been answered. For anybody else, a null game passes as long as isGameKnown is true:
            // the server answered that there is none, and ShowStatistics then gets an empty object
            // whose totals read 0.
            if ((!isBot && (profile is null || !isGameKnown)) || !isEntryKnown || !isGuildKnown)
                return false;

            PublicProfile = profile;
            if (game is null && isBot)
                GenerateBotStatistics(userId);
            else
                ShowStatistics(game ?? new());
            // An arena entry takes precedence. Without one, a bot draws 3 or 4, because the upper
            // bound is exclusive, and others get 0. The generator is a fresh one, so the result
            // doesn't depend on whether GenerateBotStatistics has run.
            LeagueIndex = entry?.League ?? (isBot ? CreateBotRandom(userId).Range(3, 5) : 0);
            // Needs the new LeagueIndex, from which the key is built: index 3 gives
            // arena_league_3.
            LeagueText = Localizer.L($"arena_league_{LeagueIndex}");
            IsGuildMember = guild is not null;
            GuildEmblem = guild is null ? null : guildService.Emblems.GetPicture(guild.PublicGuildProfile.Emblem);
            GuildName = guild?.Name ?? "";
            GuildLevelText = guild is null ? "" : new GuildLevelText(guild).Level;
            return true;
        }

        public override void Close() => views.NavigateBack(this);

        /// <summary>
        /// Total fights add up main raid, event raid and PVP battles. The arguments must keep the
        /// order of Show: they are all of type long, so the compiler wouldn't notice a swap.
        /// </summary>
        void ShowStatistics(PublicGameData game) => Show(
            game.GetTrackedStatisticValue(StatisticType.ReachedNewMaxMainRaidLevel),
            game.GetTrackedStatisticValue(StatisticType.CollectNewAvatar),
            game.GetTrackedStatisticValue(StatisticType.CompleteMainRaidBattle) + game.GetTrackedStatisticValue(StatisticType.CompleteEventRaidBattle)
                + game.GetTrackedStatisticValue(StatisticType.CompletePVPBattle),
            game.GetTrackedStatisticValue(StatisticType.KiledMinion),
            game.GetTrackedStatisticValue(StatisticType.WonPVPBattle));

        void GenerateBotStatistics(string userId)
        {
            // The seed is calculated from the letters because string.GetHashCode differs from one
            // run of .NET to the next.
            var random = CreateBotRandom(userId);
            // The order of the draws matters: an added, removed or moved one changes the values of
            // the draws after it for existing bots.
            var (level, minions, extraFights) = (random.Range(150, 200), random.Range(25, 33), random.Range(15, 498));
            var (extraKills, arenaWins) = (random.Range(15, 215), random.Range(121, 459));
            // Derived from the level so that the numbers fit together: level 150 with 15 extra
            // fights gives 15,015 fights, and with 15 extra kills 105,120 kills.
            var fights = 100 * level + extraFights;
            Show(level, minions, fights, 7 * fights + extraKills, arenaWins);
        }

        /// <summary>Seeded with the id, so that a bot always has the same statistics and league.</summary>
        static RandomGenerator CreateBotRandom(string userId) => new(userId.Aggregate(17, (hash, letter) => unchecked(hash * 31 + letter)));

        void Show(long level, long minions, long fights, long kills, long arenaWins) =>
            (MaxCampaignLevelText, MinionCountText, TotalFightsText, TotalKillsText, TotalArenaWinsText) = (
                Stringonicer.MakeFancyNumberString(level), Stringonicer.MakeFancyNumberString(minions), Stringonicer.MakeFancyNumberString(fights),
                Stringonicer.MakeFancyNumberString(kills), Stringonicer.MakeFancyNumberString(arenaWins));
    }
}

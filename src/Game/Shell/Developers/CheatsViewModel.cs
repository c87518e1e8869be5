/*
 * Offers a list of named actions that change the running game through its features, for CheatsView
 * to show as buttons. The constructor builds the list once, and each entry passes the typed number
 * on, raises it to a minimum or ignores it. Most methods hand over to a single feature. Those that
 * do more depend on order: time moves before it is simulated, and a lesson starts only after this
 * view is closed and, for traps, a fight has been requested.
 */
namespace Brindlefog;

/// <summary>Cheats with which developers reach every part of the running game. Players can't open them.</summary>
[VMView<CheatsView>(IsOverlay = true)]
public sealed class CheatsViewModel : ViewModel
{
    const int HighLevel = 300;
    const int StepBack = 10;

    /// <summary>As many shards as a player needs to own the minion.</summary>
    const int ShardsOfMinion = 5;

    /// <summary>The only one of these lessons that takes place on the battlefield.</summary>
    const int TrapLesson = 12;

    /// <summary>
    /// The position in this array is the index that StartTutorial receives, and each entry gets a
    /// button. The lesson number is a separate value: index 2 is lesson 14.
    /// </summary>
    static readonly (int Lesson, string Name)[] tutorials = [(TrapLesson, "Traps"), (13, "Daily Spin"), (14, "Replicator"), (15, "Tavern")];

    readonly GameTime gameTime;
    /// <summary>
    /// Game.VM passes its own Update, which does nothing while the game is paused.
    /// </summary>
    readonly Action<double> update;
    readonly IViews views;

    /// <param name="update">Simulates this many seconds.</param>
    public CheatsViewModel(Features features, GameTime gameTime, Action<double> update, IViews views)
    {
        (Features, this.gameTime, this.update, this.views) = (features, gameTime, update, views);
        // An empty number field arrives as 0. Math.Max turns it into the smallest useful amount, 1
        // or for the arena 10, so that the button still has an effect. Entries with the same group
        // must use the same text, because the view groups by it.
        Cheats =
        [
            .. Enum<Currency>.Values.Select(currency => new Cheat("Purse", $"{currency}", amount => GainCurrency(currency, amount))),

            new("Minions", "All at their best", _ => GainAllMinionsAtMaxLvl()),
            new("Minions", "New shards", GainNewShard),
            new("Minions", "More shards", GainExistingShard),
            new("Minions", "Shards of no. …", GainMinionsWithSid),
            new("Minions", "Artefact no. …", GenerateRandomArtefact),

            new("Road", "On by …", SkipForward),
            new("Road", $"Back by {StepBack}", _ => SkipBackward(StepBack)),
            new("Road", "Event on by …", SkipEventRaidLevel),
            new("Road", "Event points", amount => AddLeaderboardScore(amount)),
            new("Road", "Arena points", amount => AddPvpScore(Math.Max(10, amount))),

            new("Valley", "Open the mines", _ => UnlockDungeonBuildings()),
            new("Valley", "… hours later", amount => ForwardTime(Math.Max(1, amount))),
            new("Valley", "New offers", _ => RefreshSpecialShopTab()),
            new("Valley", "New quests", _ => GenerateNewDailyQuests()),
            new("Valley", "Finish quests", _ => CompleteAllDailyQuests()),
            new("Valley", "Achievement", amount => GainAnyAchievement(Math.Max(1, amount))),
            new("Valley", "Guild quest", amount => IncrementCurrentGuildQuest(Math.Max(1, amount))),
            new("Valley", "Beat the boss", _ => SkipCurrentBoss().Forget()),

            new("Passes", "No ads", _ => GainAdsFreeForever()),
            new("Passes", "Ads again", _ => RemoveAdsFree()),
            new("Passes", "Both passes", _ => GainAchievementPasses()),
            new("Passes", "No passes", _ => RemoveAchievementPasses()),

            .. GetTutorialNames().Select((name, index) => new Cheat("Lessons", name, _ => StartTutorial(index))),
        ];
    }

    public IReadOnlyList<Cheat> Cheats { get; }

    public IReadOnlyList<string> Languages => [.. Localizer.Instance!.AvailableLanguages];

    Features Features { get; }

    Raid MainRaid => Features.Raids.MainRaid;

    /// <summary>
    /// Creates three separate artefacts on each call, one for each slot that GainAllMinionsAtMaxLvl
    /// unlocks, so that no two minions share an object.
    /// </summary>
    public static List<ArtefactData> GenerateMaxLvlArtefacts() =>
    [
        .. Enumerable.Range(0, 3).Select(_ => new ArtefactData(
            "rarity_epic;artefacts_prefix_armoured;artefacts_basetype_crystalball;artefacts_suffix_oftoughness",
            baseType: 19, Rarity.Epic, health: 100, speed: 0, attack: 100, special: 100, level: 100)),
    ];

    public static IEnumerable<string> GetTutorialNames() => tutorials.Select(tutorial => tutorial.Name);

    /// <summary>
    /// Only navigates back. Game.VM keeps this view model and shows it again the next time.
    /// </summary>
    public override void Close() => views.NavigateBack(this);

    public void GainCurrency(Currency currency, int amount) => Features.Currencies.Add(currency, amount);

    /// <summary>
    /// Works in two passes: the first adds each receivable minion that is missing, the second
    /// upgrades all minions, those just added included. Minions that the player had before keep
    /// their evolution level and artefacts here.
    /// </summary>
    public void GainAllMinionsAtMaxLvl()
    {
        var avatars = Features.Avatars;
        // Loops over a copy, so that adding minions can't disturb the enumeration.
        foreach (var shardId in Features.AvatarGenerator.ReceivableShards.ToList())
        {
            // Skips minions that are already owned, so that none is added twice.
            if (avatars.AllAvatars.Any(avatar => avatar.ShardId == shardId))
                continue;
            avatars.AddNewAvatar(new()
            {
                ShardId = shardId,
                EvolutionLevel = AvatarData.MAX_EVOLUTION_LEVEL,
                // Enough for all evolutions and artefact slots.
                Shards = 210,
                HealthUpgradeLevel = HighLevel,
                AttackUpgradeLevel = HighLevel,
                SpecialUpgradeLevel = HighLevel,
                Artefacts = GenerateMaxLvlArtefacts(),
                UnlockedArtefactSlots = 3,
            });
        }
        foreach (var avatar in avatars.AllAvatars.ToList())
        {
            avatar.UpgradeAttack(HighLevel);
            avatar.UpgradeSpecial(HighLevel);
            avatar.UpgradeHealth(HighLevel);
        }
    }

    public void GainNewShard(int amount) => Features.Avatars.GainNewShard(amount);

    public void GainExistingShard(int amount) => Features.Avatars.GainExistingShard(amount);

    /// <summary>
    /// The typed number chooses the minion. The amount is fixed.
    /// </summary>
    public void GainMinionsWithSid(int shardId) => Features.Avatars.GainSpecificShard(shardId, ShardsOfMinion);

    public void GenerateRandomArtefact(int seed)
    {
        // The typed number is the seed, not an amount. If no artefact results, nothing is gained.
        if (Features.Artefacts.GenerateRandomArtefact(seed) is { } artefact)
            Features.Artefacts.GainArtefact(artefact);
    }

    public void GenerateNewDailyQuests() => Features.DailyQuests.Regenerate();

    public void CompleteAllDailyQuests() => Features.DailyQuests.UnlockDailyQuestRewards();

    /// <summary>Counts every skipped stage as won, so that the rooms of the dungeon open, too.</summary>
    public void SkipForward(int levels)
    {
        // Must be read before the skip. If the maximum rises from 40 to 52, the dungeon counts 12
        // stages. If the player only catches up after going back and the maximum stays, it counts
        // 0.
        var previousMax = MainRaid.MaxStageIndex;
        MainRaid.SkipTo(MainRaid.CurrentStageIndex + levels);
        Features.Dungeon.IncreaseUnlockProgressForAllBuildings(MainRaid.MaxStageIndex - previousMax);
    }

    /// <summary>
    /// Stops at the first stage: 10 back from stage index 4 gives 0, not -6.
    /// </summary>
    public void SkipBackward(int levels) => MainRaid.SkipTo(Math.Max(0, MainRaid.CurrentStageIndex - levels));

    public void SkipEventRaidLevel(int levels)
    {
        // Does nothing while there is no event.
        if (Features.Raids.EventRaid is { } raid)
            raid.SkipTo(raid.CurrentStageIndex + levels);
    }

    /// <param name="score">As players see it.</param>
    public void AddLeaderboardScore(float score) => Features.EventRaidLeaderboard.AddScore(score / RewardView.VM.ScoreMultiplier);

    public void AddPvpScore(int score) => Features.Arena.AddScore(score);

    public void ChangeLanguage(string code) => Localizer.Instance!.ChangeLanguage(code);

    public void UnlockDungeonBuildings() => Features.Dungeon.ForcedUnlock();

    public void ForwardTime(int hours)
    {
        // Moves the clock first, so that features already see the new time when they are updated.
        // Two hours are then simulated as a single step of 7200 seconds, which also exceeds the
        // auto-save interval of Game.VM.
        var span = TimeSpan.FromHours(hours);
        gameTime.Forwards(span);
        update(span.TotalSeconds);
    }

    public void RefreshSpecialShopTab() => Features.Shop.RefreshSpecialOffers();

    /// <summary>Adds to a random achievement that isn't finished.</summary>
    public void GainAnyAchievement(int amount)
    {
        // If all are finished, nothing happens, because there would be none to pick from.
        if (Features.Achievements.Active.Where(step => !step.IsFinished).ToList() is { Count: > 0 } unfinished)
            Features.Achievements.Increase(unfinished.GetRandom().Id, amount);
    }

    /// <summary>Adds to a random task that isn't finished.</summary>
    public void IncrementCurrentGuildQuest(int amount)
    {
        // Null without a current quest, empty if its tasks are finished. The next condition covers
        // both.
        var tasks = Features.Guilds.QuestService.CurrentGuildQuest?.Tasks.Where(task => !task.IsFinished).ToList();
        if (tasks is not { Count: > 0 } || !Enum.TryParse<StatisticType>(tasks.GetRandom().TrackedStatistic, out var statistic))
            return;
        // Takes the same way as a contribution from play: the quest service receives the statistic
        // that the task tracks, not the task itself.
        var contribution = new QuestContribution(statistic);
        contribution.Add(amount);
        Features.Guilds.QuestService.TrackEvent(contribution).Forget();
    }

    /// <summary>Sends as many fights as needed, because the server rejects too many kills in one fight.</summary>
    public async Task SkipCurrentBoss()
    {
        // Gives up without an active fight, without a configured boss, or if a fight allows no
        // kills. In the last case the loop below would never come to an end.
        var bosses = Features.Config.Bosses;
        if (Features.Guilds.MyGuild is not { IsBossFightActive: true, BossFight: { } fight }
            || bosses.Find(fight.BossId) is not { } boss
            || bosses.MaxKillsPerFight < 1)
            return;
        // Sends one result after the other. With 25 kills required, 4 won and at most 10 per
        // fight, 21 remain and are sent as 10, 10 and 1. If enough are won already, nothing is
        // sent.
        for (var remaining = boss.KillsRequired - fight.WonFights; remaining > 0; remaining -= bosses.MaxKillsPerFight)
            await Features.Guilds.SendBossKillResult(Math.Min(remaining, bosses.MaxKillsPerFight), fight.FightNr);
    }

    public void GainAdsFreeForever() => Features.Ads.ExtendAdsFreeExpirationDate(seconds: -1);

    public void RemoveAdsFree() => Features.Ads.RemoveAdsFree();

    public void GainAchievementPasses()
    {
        Features.Save.Achievements.UnlockPass(PassType.SOUL);
        Features.Save.Achievements.UnlockPass(PassType.PORTAL);
    }

    /// <summary>
    /// Empties the whole collection in the save, not just the two passes that GainAchievementPasses
    /// unlocks.
    /// </summary>
    public void RemoveAchievementPasses() => Features.Save.Achievements.OwnedPasses.Clear();

    /// <summary>Starts the lesson where it belongs: on the map, or before a fight.</summary>
    public void StartTutorial(int index)
    {
        // Leaves the cheats first, so that they don't cover the lesson.
        Close();
        var lesson = tutorials[index].Lesson;
        if (lesson == TrapLesson)
            PrepareFightWithTrap();
        Features.Tutorial.Activate(new(lesson, SubStep: 0));
    }

    void PrepareFightWithTrap()
    {
        // The lesson needs a trap, so a player without any gets one of the first configured kind.
        if (!Features.Traps.HasAnyTrap)
            Features.Traps.GainTrap(new(Features.Traps.Config.Traps[0].Id, 1));
        // Otherwise an offer would open first, and the lesson would find no battlefield.
        var ads = Features.Ads;
        // Remembers the setting and restores it after the start, so that later fights can open
        // offers as before.
        var isOffering = ads.AllowPreBattlePopup;
        ads.AllowPreBattlePopup = false;
        // Without a map on the stack no fight starts, and the lesson is activated all the same.
        views.GetFromStack<MapUI.VM>()?.MainRaid.StartBattle();
        ads.AllowPreBattlePopup = isOffering;
    }
}

/*
 * Translates changes in the game's models into pairs of a statistic and an amount. The constructor
 * does the wiring: property bindings follow values such as gold or levels, and plain events report
 * hits, finished missions and collected storage. Handlers that measure growth pass the difference
 * to TrackGain, which drops what isn't positive and limits the rest to an int, while single steps
 * and damage go straight to Track. Everything reaches the listeners through Track, so IsCounting
 * is checked only there. The bindings for minions and artefacts stay in fields, because objects
 * that arrive later have to be bound as well.
 */
namespace Brindlefog;

/// <summary>
/// Raises an event for everything that players do and that is counted. Quests, achievements and the public statistics subscribe:
/// <code>
/// statistics.OnTrackedEvent += (statistic, amount) => ...
/// </code>
/// It keeps no totals. The event is raised in the middle of the change, and in a fight for every hit, so subscribers should only
/// count and leave lists and texts for later.
/// </summary>
public sealed class StatisticTracker
{
    /// <summary>
    /// TrackShards reads the second column and TrackFighters the third. A faction without a row has
    /// no statistics of its own. HasFlag is true for a flag of zero, so a row with such a faction
    /// would match every minion.
    /// </summary>
    static readonly (AvatarFaction Faction, StatisticType Shards, StatisticType Fighters)[] factionStatistics =
    [
        (AvatarFaction.Greenskins, StatisticType.CollectGreenskinShard, StatisticType.BattleWithGreenskins),
        (AvatarFaction.Beasts, StatisticType.CollectBeastShard, StatisticType.BattleWithBeasts),
        (AvatarFaction.Demons, StatisticType.CollectDemonShard, StatisticType.BattleWithDemons),
        (AvatarFaction.Elementals, StatisticType.CollectElementalShard, StatisticType.BattleWithElementals),
        (AvatarFaction.Undead, StatisticType.CollectUndeadShard, StatisticType.BattleWithUndead),
    ];

    readonly Avatars avatars;
    readonly PropertyBinding minionUpgrades, artefactUpgrades;

    /// <summary>An array is faster than an event's invocation list, which would take most of the time in a fight.</summary>
    Action<StatisticType, int>[] listeners = [];

    public StatisticTracker(
        Avatars avatars, Archive archive, Dungeon dungeon, Artefacts artefacts, DailySpins dailySpins, Reset reset, Currencies currencies,
        Raids raids, Arena arena, Tavern tavern)
    {
        this.avatars = avatars;
        var mainRaidBinding = CreateRaidBinding(StatisticType.CompleteMainRaidBattle, StatisticType.WonMainRaidBattle)
            .Register(nameof(Raid.MaxStageIndex), TrackIncreaseAs(StatisticType.ReachedNewMaxMainRaidLevel))
            .Bind(raids.MainRaid);
        // A finished event is still followed, because the player may be in its last fight.
        var eventRaidBinding = CreateRaidBinding(StatisticType.CompleteEventRaidBattle, StatisticType.WonEventRaidBattle).Bind(raids.EventRaid);
        // Raids can replace its raid objects. Unless each new one is bound, its fights aren't
        // counted.
        new PropertyBinding()
            .Register(nameof(Raids.MainRaid), () => mainRaidBinding.Bind(raids.MainRaid))
            .Register(nameof(Raids.EventRaid), () => eventRaidBinding.Bind(raids.EventRaid))
            .Bind(raids);
        new PropertyBinding()
            .Register(nameof(Avatars.GainSpecificShard), TrackShards)
            .Register(nameof(Avatars.NewAvatarGainedThisSession), change =>
            {
                // Without this, upgrades of the new minion wouldn't be counted. It uses
                // minionUpgrades and artefactUpgrades, which are set further down, so this handler
                // must not run before that.
                BindMinions();
                TrackGain(StatisticType.CollectNewAvatar, GetIncrease(change));
            })
            .Bind(avatars);
        new PropertyBinding().Register(nameof(Artefacts.GainArtefact), TrackIncreaseAs(StatisticType.CollectArtefact)).Bind(artefacts);
        new PropertyBinding().Register(nameof(DailySpins.SpinsUsed), TrackIncreaseAs(StatisticType.SpinWheel)).Bind(dailySpins);
        // A payout from 120 to 0 is an increase of -120, which the minus turns into a gain of 120.
        // While the souls pile up, the result is negative and TrackGain drops it.
        new PropertyBinding()
            // The number falls when the souls are paid out.
            .Register(nameof(Reset.SoulsForReset), change => TrackGain(StatisticType.CollectResetSoul, -GetIncrease(change)))
            .Bind(reset);
        new PropertyBinding()
            .Register(nameof(Currencies.Gold), change =>
            {
                // Gold is a long, so GetIncrease can't be used, and the saturated sum keeps an
                // extreme difference from wrapping round. From 500 to 300 the gain is -200,
                // tracked as 200 of SpendGold. Zero takes that branch, too, and TrackGain drops
                // it.
                var gain = OverflowUtility.AddSaturated(change.NewValue<long>(), -change.OldValue<long>());
                TrackGain(gain > 0 ? StatisticType.CollectGold : StatisticType.SpendGold, gain > 0 ? gain : -gain);
            })
            .Register(nameof(Currencies.Souls), change =>
                TrackGain(StatisticType.CollectSoul, OverflowUtility.AddSaturated(change.NewValue<long>(), -change.OldValue<long>())))
            .Bind(currencies);
        new PropertyBinding()
            .Register(nameof(Arena.WonBattlesInThisSession), TrackIncreaseAs(StatisticType.WonPVPBattle))
            .Register(nameof(Arena.TotalBattlesInThisSession), change =>
            {
                TrackGain(StatisticType.CompletePVPBattle, GetIncrease(change));
                TrackFighters();
            })
            .Register(nameof(Arena.TotalMinionKillsInThisSession), TrackIncreaseAs(StatisticType.KiledMinion))
            .Register(nameof(Arena.TotalTrapsUsedInThisSession), TrackIncreaseAs(StatisticType.UseTrap))
            .Bind(arena);
        new PropertyBinding()
            .Register(nameof(Archive.OwnedCount), TrackIncreaseAs(StatisticType.CollectMinions))
            .Register(nameof(Archive.ClaimableCollectionsCount), TrackIncreaseAs(StatisticType.CollectCollections))
            .Bind(archive);
        minionUpgrades = new PropertyBinding()
            .Register(nameof(IAvatar.AttackUpgradeLevel), TrackIncreaseAs(StatisticType.UpgradeMinion))
            .Register(nameof(IAvatar.SpecialUpgradeLevel), TrackIncreaseAs(StatisticType.UpgradeMinion))
            .Register(nameof(IAvatar.SpeedUpgradeLevel), TrackIncreaseAs(StatisticType.UpgradeMinion))
            .Register(nameof(IAvatar.HealthUpgradeLevel), TrackIncreaseAs(StatisticType.UpgradeMinion))
            .Register(nameof(IAvatar.EvolutionLevel), () => Track(StatisticType.EvolvedMinion, 1));
        // Counts one for each change, whatever its size, like EvolutionLevel above. The other
        // upgrade levels count the difference: from 3 to 5 they add two.
        artefactUpgrades = new PropertyBinding().Register(nameof(Artefact.Level), () => Track(StatisticType.UpgradeArtefact, 1));
        BindMinions();
        foreach (var artefact in artefacts.AllArtefacts)
            artefactUpgrades.Bind(artefact);
        artefacts.OnItemAdded += (artefact, _) => artefactUpgrades.Bind(artefact);
        var roomUpgrades = new PropertyBinding()
            .Register(nameof(Building.ProductionUpgradeLevel), TrackIncreaseAs(StatisticType.UpgradeDungeon))
            .Register(nameof(Building.StorageUpgradeLevel), TrackIncreaseAs(StatisticType.UpgradeDungeon));
        foreach (var building in dungeon.Buildings)
        {
            roomUpgrades.Bind(building);
            building.OnStorageCollected += (_, amount) => TrackCollectedProduct(building.Product, amount);
        }
        tavern.OnMissionFinished += _ => Track(StatisticType.CompleteTavernMission, 1);
        // Events, because a fight has too many hits to raise property changes.
        raids.OnPlayerCausedDamage += TrackDamage;
        raids.OnPlayerCriticalCausedDamage += TrackCriticalDamage;
        raids.OnPlayerEvaded += TrackEvasion;
        arena.OnPlayerCausedDamage += TrackDamage;
        arena.OnPlayerCriticalCausedDamage += TrackCriticalDamage;
        arena.OnPlayerEvaded += TrackEvasion;
    }

    /// <summary>Raised with the statistic and the amount to add.</summary>
    public event Action<StatisticType, int> OnTrackedEvent
    {
        // Both accessors replace the array instead of changing it, so a subscriber can add or
        // remove listeners while Track still loops over the old one.
        add => listeners = [.. listeners, value];
        // Drops every equal entry, so a listener that was added twice is gone after one removal.
        remove => listeners = [.. listeners.Where(listener => listener != value)];
    }

    /// <summary>Switched off during changes that the player hasn't caused.</summary>
    public bool IsCounting { get; set; } = true;

    /// <summary>An exception in a subscriber is logged and doesn't stop the others.</summary>
    void Track(StatisticType statistic, int amount)
    {
        // What happens while counting is off isn't made up for later, because a handler compares
        // only the two values of a single change.
        if (!IsCounting)
            return;
        foreach (var listener in listeners)
        {
            try
            {
                listener(statistic, amount);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, nameof(OnTrackedEvent));
            }
        }
    }

    /// <summary>
    /// The cast cuts off the fraction: a hit of 12.9 counts as 12. One of .7 still reaches the
    /// listeners as 0, since damage bypasses TrackGain.
    /// </summary>
    void TrackDamage(float damage) => Track(StatisticType.CausedDamage, (int)damage);

    void TrackCriticalDamage(float damage) => Track(StatisticType.CausedCriticalDamage, (int)damage);

    void TrackEvasion() => Track(StatisticType.Evaded, 1);

    void TrackGain(StatisticType statistic, long gain)
    {
        // Lets handlers pass on a difference without checking its sign. Listeners take an int, so
        // a gain of 3,000,000,000 is reported as 2,147,483,647.
        if (gain > 0)
            Track(statistic, (int)Math.Min(gain, int.MaxValue));
    }

    /// <summary>Creates a handler that tracks by how much an integer property has grown.</summary>
    Action<VMPropertyChangedEventArgs> TrackIncreaseAs(StatisticType statistic) => change => TrackGain(statistic, GetIncrease(change));

    /// <summary>
    /// The property has to be an int. Subtracting as long keeps the difference from wrapping round,
    /// for example from -2 to int.MaxValue.
    /// </summary>
    static long GetIncrease(VMPropertyChangedEventArgs change) => (long)change.NewValue<int>() - change.OldValue<int>();

    /// <summary>
    /// A stage index that goes from 4 to 7 counts three wins. When IsFinished becomes false, the
    /// handler passes 0, which TrackGain drops.
    /// </summary>
    PropertyBinding CreateRaidBinding(StatisticType fought, StatisticType won) => new PropertyBinding()
        .Register(nameof(Raid.Portal), () => Track(StatisticType.UsePortal, 1))
        .Register(nameof(Raid.TotalFightsInThisSession), change =>
        {
            // TrackGain alone would ignore a falling counter, but TrackFighters would still count
            // the squad, so both are skipped here.
            var fights = GetIncrease(change);
            if (fights <= 0)
                return;
            TrackGain(fought, fights);
            TrackFighters();
        })
        .Register(nameof(Raid.TotalMinionKillsInThisSession), TrackIncreaseAs(StatisticType.KiledMinion))
        .Register(nameof(Raid.TotalTrapsUsedInThisSession), TrackIncreaseAs(StatisticType.UseTrap))
        // Stages that a portal skips count as won, too.
        .Register(nameof(Raid.CurrentStageIndex), TrackIncreaseAs(won))
        // The last stage doesn't change the index, because there is no next one.
        .Register(nameof(Raid.IsFinished), change => TrackGain(won, change.NewValue<bool>() ? 1 : 0));

    /// <summary>
    /// Goes through all minions again whenever one is gained, so counting an upgrade once relies on
    /// Bind not subscribing twice to the same object.
    /// </summary>
    void BindMinions()
    {
        foreach (var avatar in avatars.AllAvatars)
        {
            minionUpgrades.Bind(avatar);
            foreach (var artefact in avatar.Artefacts)
                artefactUpgrades.Bind(artefact);
        }
    }

    void TrackShards(VMPropertyChangedEventArgs change)
    {
        // The handler is registered on Avatars, but the sender of the change has to be the minion.
        // One with two factions counts for both: five shards of an undead demon add 5 each to
        // CollectAvatarShard, CollectDemonShard and CollectUndeadShard.
        var (avatar, gain) = (change.Sender<IAvatar>(), GetIncrease(change));
        TrackGain(StatisticType.CollectAvatarShard, gain);
        foreach (var (faction, shards, _) in factionStatistics)
            if (avatar.Faction.HasFlag(faction))
                TrackGain(shards, gain);
    }

    /// <summary>Each minion of the raid squad counts for its faction, even after a fight in the arena.</summary>
    void TrackFighters()
    {
        // The copy is gone through once for each faction. Two demons and a beast give
        // BattleWithDemons 2 and BattleWithBeasts 1; the zeros of the others are dropped by
        // TrackGain.
        var squad = avatars.RaidAvatars.ToList();
        foreach (var (faction, _, fighters) in factionStatistics)
            TrackGain(fighters, squad.Count(minion => minion.Faction.HasFlag(faction)));
    }

    void TrackCollectedProduct(Building.ProductType productType, long amount)
    {
        // Null marks a product without a statistic. The default value can't do that, because 0 is
        // CollectGold.
        StatisticType? statistic = productType switch
        {
            Building.ProductType.Gold => StatisticType.CollectGoldInGoldmine,
            Building.ProductType.Diamond => StatisticType.CollectDiamondsInDiamondmine,
            Building.ProductType.Soul => StatisticType.CollectSoulsInSoulmine,
            Building.ProductType.Portal => StatisticType.CollectPortalsInPortalmine,
            Building.ProductType.Artefact => StatisticType.CollectArtefactsInArtefactmine,
            Building.ProductType.Trap => StatisticType.CollectTrapsInTrapmine,
            _ => null,
        };
        if (statistic is { } collected)
            TrackGain(collected, amount);
    }
}

namespace Brindlefog.Balance;

// Fights on the main road, in events, and all others.
public sealed partial class Player
{
    const float BattleSpeed = 1.25f;
    const float SecondsAroundFight = 15;
    const float SecondsPerPortal = 8;

    /// <summary>After this many losses the player leaves an event until it restarts.</summary>
    const int MaxEventLosses = 2;

    /// <summary>The fraction of the playing time for fights besides the main road: in events, in the arena and with the boss.</summary>
    const double SideFightFraction = .4;

    double closestDefeat = 1, strengthAtDefeat;
    int losses, eventLosses, defeatStageIndex = int.MaxValue;
    DateTime eventReset;
    double sideFightTime;

    /// <summary>Stages of the main road won for the first time, with the seconds of play.</summary>
    public List<(int Stage, double Time)> Records { get; } = [];

    public List<RoadFight> RoadFights { get; } = [];

    /// <summary>How often each stage was lost before it was won.</summary>
    public Dictionary<int, int> Losses { get; } = [];

    public double GoldOfFights { get; private set; }

    public int Fights { get; private set; }

    public int Timeouts { get; private set; }

    /// <summary>Seconds, measured by the clock of the fights, which players speed up.</summary>
    public double TimeInFights { get; private set; }

    /// <summary>The furthest stage reached in any event.</summary>
    public int BestEventStage { get; private set; }

    /// <summary>How often minions of each kind have fought.</summary>
    public Dictionary<(AvatarFaction, AvatarType), int> Fighters { get; } = [];

    /// <summary>Fights the next stage of the main road.</summary>
    public bool Fight()
    {
        var stage = Raid.CurrentStage;
        var isWon = Fight(Raid, BattleRewards.ForCampaignVictory(features.Raids, stage, Minions, features.CurrencyBoni, Raid.MaxStageIndex),
            BattleRewards.ForCampaignDefeat(features.Raids, stage, features.CurrencyBoni));
        if (!isWon)
            (defeatStageIndex, Losses[stage.Level]) = (Raid.DataStageIndex, Losses.GetValueOrDefault(stage.Level) + 1);
        return isWon;
    }

    bool Fight(Raid raid, BattleRewards victory, BattleRewards defeat)
    {
        var stage = raid.CurrentStage;
        var enemies = stage.EnemySquad;
        var fight = Fight(features.Raids, enemies, features.Raids.MaxFightDuration, stage.Level);
        var result = fight.BattleResult;
        if (raid == Raid)
        {
            RoadFights.Add(new(Age, result.IsPlayerWinner, enemies.NormalizedSquadHealth));
            strengthAtDefeat = SquadStrength;
            (losses, closestDefeat) = result.IsPlayerWinner ? (0, 1) : (losses + 1, Math.Min(closestDefeat, enemies.NormalizedSquadHealth));
        }
        raid.TotalFightsInThisSession++;
        raid.TotalMinionKillsInThisSession += result.AvatarKills;
        raid.TotalTrapsUsedInThisSession += result.TrapUses;
        var rewards = result.IsPlayerWinner ? victory : defeat;
        var (previousCount, previousRecord) = (CountMinions(), Raid.MaxStageIndex);
        features.Rewards.Reward(rewards);
        GoldOfFights += rewards.Gold;
        if (CountMinions() > previousCount)
            JoinTimes.Add(Time);
        if (!result.IsPlayerWinner)
            return false;
        stage.Complete();
        CountWins(1);
        ProgressTimes.Add(Time);
        if (Raid.MaxStageIndex > previousRecord)
            Records.Add((stage.Level, Time));
        return true;
    }

    Battle Fight(IDamageObserver observer, ISquad enemies, float duration, int raidLevel = 0)
    {
        var squad = FormSquad(features.Avatars.RaidGroup);
        foreach (var minion in squad)
            Fighters[(minion.Faction, minion.Type)] = Fighters.GetValueOrDefault((minion.Faction, minion.Type)) + 1;
        var own = features.Avatars.RaidSquad;
        using var relay = new DamageRelay(observer, own, enemies);
        var fight = Simulation.Run(ground, own, enemies, duration, fight =>
        {
            if (losses > 0 && raidLevel > 0)
                PlaceTraps(fight, raidLevel);
        });
        // Duration is the time that remains.
        var fightTime = duration - fight.Duration;
        TimeInFights += fightTime;
        Fights++;
        Timeouts += fight.BattleResult.IsTimeout ? 1 : 0;
        PassTime(fightTime / Math.Max(BattleSpeed, features.Ads.AccelerateBonus.ActiveBonusFactor) + SecondsAroundFight);
        return fight;
    }

    /// <summary>Places up to two traps where the enemies pass.</summary>
    void PlaceTraps(Battle fight, int raidLevel)
    {
        var shelf = new TrapShelf(ground, features.Traps, raidLevel);
        var count = 0;
        foreach (var trap in features.Config.Traps.Traps)
            if (count < 2 && shelf.Place(trap.Id, count + 1) is not null)
                count++;
        shelf.Use(fight);
    }

    /// <param name="portalsToKeep">Portals that are kept for better uses.</param>
    bool UsePortal(Raid raid, int portalsToKeep, Action<float> addScore)
    {
        if (!raid.CanPortal || features.Currencies.Portals <= portalsToKeep)
            return false;
        var dependencies = new RaidDependencies(features, new HeadlessBattleStarter(ground), new NullViews()) { RecordWins = CountWins };
        var portal = new UsePortalView.VM(raid, dependencies, addScore);
        portal.UsePortal();
        portal.Dispose();
        ProgressTimes.Add(Time);
        PassTime(SecondsPerPortal);
        OpenRewards();
        return true;
    }

    /// <returns>Null, because no screen shows what the wins have unlocked.</returns>
    UnlockNotificationPopup.VM? CountWins(int wins)
    {
        features.Dungeon.IncreaseUnlockProgressForAllBuildings(wins);
        return null;
    }

    /// <summary>Fights somewhere besides the main road, unless too much time has gone to that already.</summary>
    /// <returns>False if no such fight took place.</returns>
    bool TrySideFightIfDue()
    {
        var begin = Time;
        if (schedule is null || isSaving || sideFightTime > SideFightFraction * Time || !TrySideFight())
            return false;
        sideFightTime += Time - begin;
        return true;
    }

    bool TrySideFight() => WithSource("events", UsePortalInEvent)
        || WithSource("arena", FightInArena)
        || WithSource("guild", FightBoss)
        || WithSource("events", FightInEvent);

    /// <summary>Returns to the stage that the player had reached before the event restarted, which pays a lot for little time.</summary>
    bool UsePortalInEvent() =>
        features.MapUnlocks.IsEventRaidUnlocked && UsePortal(features.Raids.EventRaid, portalsToKeep: PortalsToRecord, AddEventScore);

    bool FightInEvent()
    {
        if (!features.MapUnlocks.IsEventRaidUnlocked)
            return false;
        if (eventReset != features.Raids.ActiveEventReset)
            (eventReset, eventLosses) = (features.Raids.ActiveEventReset, 0);
        var raid = features.Raids.EventRaid;
        if (eventLosses >= MaxEventLosses || raid.IsFinished)
            return false;
        var stage = raid.CurrentStage;
        if (Fight(raid, BattleRewards.ForEventVictory(features.Raids, stage, Minions, raid.MaxStageIndex), BattleRewards.ForEventDefeat(features.Raids, stage)))
            AddEventScore(stage.ScoreReward);
        else
            eventLosses++;
        BestEventStage = Math.Max(BestEventStage, raid.MaxStageIndex);
        return true;
    }

    int CountMinions() => Minions.AllAvatars.Count(minion => minion.IsRecruitable);
}

/// <param name="Age">When it took place, in seconds since the game was first started.</param>
/// <param name="EnemyHealthLeft">The fraction of the enemies' health that remained.</param>
public readonly record struct RoadFight(double Age, bool IsWon, float EnemyHealthLeft)
{
    public bool IsCrushing => EnemyHealthLeft > .5;
}

namespace Brindlefog.Balance;

// Fights on the main road, in events, and all others.
public sealed partial class Player
{
    const float BattleSpeed = 1.25f;
    const float SecondsAroundFight = 15;
    const float SecondsPerJump = 8;

    /// <summary>Losses after which an event is left until it restarts.</summary>
    const int EventPatience = 2;

    /// <summary>The share of playing time that goes to events, arena and boss.</summary>
    const double ShareOfOthers = .4;

    double closest = 1, strengthOfDefeat;
    int losses, eventLosses, stageOfDefeat = int.MaxValue;
    DateTime eventReset;
    double timeForOthers;

    /// <summary>Stages of the main road won for the first time, with the seconds of play.</summary>
    public List<(int Stage, double Time)> Records { get; } = [];

    public List<RoadFight> RoadFights { get; } = [];

    /// <summary>How often each stage was lost before it was won.</summary>
    public Dictionary<int, int> Losses { get; } = [];

    public double GoldOfFights { get; private set; }

    public int Fights { get; private set; }

    public int Timeouts { get; private set; }

    /// <summary>Seconds by the clock of the fights.</summary>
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
            (stageOfDefeat, Losses[stage.Level]) = (Raid.DataStageIndex, Losses.GetValueOrDefault(stage.Level) + 1);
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
            strengthOfDefeat = StrengthOfSquad;
            (losses, closest) = result.IsPlayerWinner ? (0, 1) : (losses + 1, Math.Min(closest, enemies.NormalizedSquadHealth));
        }
        raid.TotalFightsInThisSession++;
        raid.TotalMinionKillsInThisSession += result.AvatarKills;
        raid.TotalTrapsUsedInThisSession += result.TrapUses;
        var pay = result.IsPlayerWinner ? victory : defeat;
        var (before, best) = (CountMinions(), Raid.MaxStageIndex);
        features.Rewards.Reward(pay);
        GoldOfFights += pay.Gold;
        if (CountMinions() > before)
            Joinings.Add(Time);
        if (!result.IsPlayerWinner)
            return false;
        stage.Complete();
        CountWins(1);
        ProgressTimes.Add(Time);
        if (Raid.MaxStageIndex > best)
            Records.Add((stage.Level, Time));
        return true;
    }

    Battle Fight(IDamageObserver observer, ISquad enemies, float duration, int raidLevel = 0)
    {
        var squad = LineUp(features.Avatars.RaidGroup);
        foreach (var minion in squad)
            Fighters[(minion.Faction, minion.Type)] = Fighters.GetValueOrDefault((minion.Faction, minion.Type)) + 1;
        var own = features.Avatars.RaidSquad;
        using var relay = new DamageRelay(observer, own, enemies);
        var fight = Simulation.Run(ground, own, enemies, duration, fight =>
        {
            if (losses > 0 && raidLevel > 0)
                LayTraps(fight, raidLevel);
        });
        var length = duration - fight.Duration;
        TimeInFights += length;
        Fights++;
        Timeouts += fight.BattleResult.IsTimeout ? 1 : 0;
        Pass(length / Math.Max(BattleSpeed, features.Ads.AccelerateBonus.ActiveBonusFactor) + SecondsAroundFight);
        return fight;
    }

    /// <summary>Lays traps where the enemies pass.</summary>
    void LayTraps(Battle fight, int raidLevel)
    {
        var shelf = new TrapShelf(ground, features.Traps, raidLevel);
        var place = 0;
        foreach (var trap in features.Config.Traps.Traps)
            if (place < 2 && shelf.Place(trap.Id, place + 1) is not null)
                place++;
        shelf.Use(fight);
    }

    /// <param name="left">Portals to keep for better uses.</param>
    bool Jump(Raid raid, int left, Action<float> addScore)
    {
        if (!raid.CanPortal || features.Currencies.Portals <= left)
            return false;
        var door = new UsePortalView.VM(raid, new(features, new HeadlessBattleStarter(ground), new NullViews()) { RecordWins = CountWins }, addScore);
        door.UsePortal();
        door.Dispose();
        ProgressTimes.Add(Time);
        Pass(SecondsPerJump);
        TakePresents();
        return true;
    }

    UnlockNotificationPopup.VM? CountWins(int wins)
    {
        features.Dungeon.IncreaseUnlockProgressForAllBuildings(wins);
        return null;
    }

    /// <returns>False if there was nothing to do besides the main road.</returns>
    bool FightOthers()
    {
        var begin = Time;
        if (schedule is null || isSaving || timeForOthers > ShareOfOthers * Time || !FindOthers())
            return false;
        timeForOthers += Time - begin;
        return true;
    }

    bool FindOthers() => From("events", JumpInEvent) || From("arena", FightInArena) || From("guild", FightBoss) || From("events", FightInEvent);

    /// <summary>Returns to where the event was left before it restarted, which pays a lot for little time.</summary>
    bool JumpInEvent() => features.MapUnlocks.IsEventRaidUnlocked && Jump(features.Raids.EventRaid, left: PortalsForRoad, AddEventScore);

    bool FightInEvent()
    {
        if (!features.MapUnlocks.IsEventRaidUnlocked)
            return false;
        if (eventReset != features.Raids.ActiveEventReset)
            (eventReset, eventLosses) = (features.Raids.ActiveEventReset, 0);
        var raid = features.Raids.EventRaid;
        if (eventLosses >= EventPatience || raid.IsFinished)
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
/// <param name="EnemyHealthLeft">The share of the enemies' health that was left.</param>
public readonly record struct RoadFight(double Age, bool IsWon, float EnemyHealthLeft)
{
    public bool IsCrushing => EnemyHealthLeft > .5;
}

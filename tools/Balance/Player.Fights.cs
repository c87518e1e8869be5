namespace Brindlefog.Balance;

// Fights on the main road, in events, and whatever else there is to fight.
public sealed partial class Player
{
    const float BattleSpeed = 1.25f;
    const float SecondsAroundFight = 15;
    const float SecondsPerJump = 8;

    /// <summary>After so many losses in an event it is left until it begins anew.</summary>
    const int EventPatience = 2;

    /// <summary>The part of all play that goes to events, arena and boss.</summary>
    const double ShareOfOthers = .4;

    double closest = 1, strengthOfDefeat;
    int losses, eventLosses, stageOfDefeat = int.MaxValue;
    DateTime eventReset;
    double timeForOthers;

    /// <summary>Which stage of the main road was won for the first time, and when.</summary>
    public List<(int Stage, double Time)> Records { get; } = [];

    /// <summary>All fights on the main road.</summary>
    public List<RoadFight> RoadFights { get; } = [];

    /// <summary>How often each stage was lost before it was won.</summary>
    public Dictionary<int, int> Losses { get; } = [];

    public double GoldOfFights { get; private set; }

    public int Fights { get; private set; }

    public int Timeouts { get; private set; }

    /// <summary>In seconds of the fights' own time.</summary>
    public double TimeInFights { get; private set; }

    /// <summary>How far the player ever came in an event.</summary>
    public int BestEventStage { get; private set; }

    /// <summary>How often somebody of each kind has fought.</summary>
    public Dictionary<(AvatarFaction, AvatarType), int> Fighters { get; } = [];

    /// <summary>The next fight of the main road.</summary>
    public bool Fight()
    {
        var stage = Raid.CurrentStage;
        var isWon = Fight(Raid, BattleRewards.ForCampaignVictory(game.Raids, stage, Minions, game.CurrencyBoni, Raid.MaxStageIndex),
            BattleRewards.ForCampaignDefeat(game.Raids, stage, game.CurrencyBoni));
        if (!isWon)
            (stageOfDefeat, Losses[stage.Level]) = (Raid.DataStageIndex, Losses.GetValueOrDefault(stage.Level) + 1);
        return isWon;
    }

    bool Fight(Raid raid, BattleRewards victory, BattleRewards defeat)
    {
        var stage = raid.CurrentStage;
        var enemies = stage.EnemySquad;
        var fight = Fight(game.Raids, enemies, game.Raids.MaxFightDuration, stage.Level);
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
        game.Rewards.Reward(pay);
        GoldOfFights += pay.Gold;
        if (CountMinions() > before)
            Joinings.Add(Time);
        if (!result.IsPlayerWinner)
            return false;
        stage.Complete();
        CountWins(1);
        Deeds.Add(Time);
        if (Raid.MaxStageIndex > best)
            Records.Add((stage.Level, Time));
        return true;
    }

    Battle Fight(IFightWitness witness, ISquad enemies, float duration, int raidLevel = 0)
    {
        var squad = LineUp(game.Avatars.RaidGroup);
        foreach (var minion in squad)
            Fighters[(minion.Faction, minion.Type)] = Fighters.GetValueOrDefault((minion.Faction, minion.Type)) + 1;
        var own = game.Avatars.RaidSquad;
        using var relay = new DamageRelay(witness, own, enemies);
        var fight = Simulation.Run(ground, own, enemies, duration, fight =>
        {
            if (losses > 0 && raidLevel > 0)
                LayTraps(fight, raidLevel);
        });
        var length = duration - fight.Duration;
        TimeInFights += length;
        Fights++;
        Timeouts += fight.BattleResult.IsTimeout ? 1 : 0;
        Pass(length / Math.Max(BattleSpeed, game.Ads.AccelerateBonus.ActiveBonusFactor) + SecondsAroundFight);
        return fight;
    }

    /// <summary>Where the enemies come by.</summary>
    void LayTraps(Battle fight, int raidLevel)
    {
        var shelf = new TrapShelf(ground, game.Traps, raidLevel);
        var place = 0;
        foreach (var trap in game.Config.Traps.Traps)
            if (place < 2 && shelf.Place(trap.Id, place + 1) is not null)
                place++;
        shelf.Use(fight);
    }

    /// <param name="left">So many portals are kept for better places.</param>
    bool Jump(Raid raid, int left, Action<float> addScore)
    {
        if (!raid.CanPortal || game.Currencies.Portals <= left)
            return false;
        var door = new UsePortalView.VM(raid, new(game, new InstantBattles(ground), new Desk()) { CountWins = CountWins }, addScore);
        door.UsePortal();
        door.Dispose();
        Deeds.Add(Time);
        Pass(SecondsPerJump);
        TakePresents();
        return true;
    }

    UnlockNotificationPopup.VM? CountWins(int wins)
    {
        game.Dungeon.IncreaseUnlockProgressForAllBuildings(wins);
        return null;
    }

    /// <returns>Whether there was anything to do besides the main road.</returns>
    bool FightOthers()
    {
        var begin = Time;
        if (habit is null || isSaving || timeForOthers > ShareOfOthers * Time || !FindOthers())
            return false;
        timeForOthers += Time - begin;
        return true;
    }

    bool FindOthers() => From("events", JumpInEvent) || From("arena", FightInArena) || From("guild", FightBoss) || From("events", FightInEvent);

    /// <summary>Back to where the event was left before it began anew: that pays a lot for a moment's time.</summary>
    bool JumpInEvent() => game.MapUnlocks.IsEventRaidUnlocked && Jump(game.Raids.EventRaid, left: PortalsForRoad, AddEventScore);

    bool FightInEvent()
    {
        if (!game.MapUnlocks.IsEventRaidUnlocked)
            return false;
        if (eventReset != game.Raids.ActiveEventReset)
            (eventReset, eventLosses) = (game.Raids.ActiveEventReset, 0);
        var raid = game.Raids.EventRaid;
        if (eventLosses >= EventPatience || raid.IsFinished)
            return false;
        var stage = raid.CurrentStage;
        if (Fight(raid, BattleRewards.ForEventVictory(game.Raids, stage, Minions, raid.MaxStageIndex), BattleRewards.ForEventDefeat(game.Raids, stage)))
            AddEventScore(stage.ScoreReward);
        else
            eventLosses++;
        BestEventStage = Math.Max(BestEventStage, raid.MaxStageIndex);
        return true;
    }

    int CountMinions() => Minions.AllAvatars.Count(minion => minion.IsRecruitable);
}

/// <param name="Age">When it was, in seconds since the game was started first.</param>
/// <param name="Left">The part of the enemies' health that was left.</param>
public readonly record struct RoadFight(double Age, bool IsWon, float Left)
{
    public bool IsCrushing => Left > .5;
}

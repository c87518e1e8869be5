namespace Brindlefog.Balance;

// Fights on the main road and in events, and when it is time to start over.
public sealed partial class Player
{
    const float BattleSpeed = 1.25f;
    const float SecondsAroundFight = 15;
    const float SecondsPerJump = 8;

    /// <summary>So often somebody tries who comes close; and once more for so many seconds that the way back would take.</summary>
    const int FewestTries = 5, WayBackForATry = 600;

    /// <summary>Who leaves more than that of the enemies' health, with all help that there is, doesn't come close.</summary>
    const double Close = .5;

    /// <summary>After so many losses in an event it is left until it begins anew.</summary>
    const int EventPatience = 2;

    /// <summary>The part of all play that goes to events, arena and boss.</summary>
    const double ShareOfOthers = .4;

    /// <summary>Nobody starts over who needs more days than that to come back.</summary>
    const double LongestWayBack = 4;

    /// <summary>For one that is easily won.</summary>
    const double SecondsPerStage = 25;

    /// <summary>Who has given up comes again when the squad has grown by a level or two.</summary>
    const double WorthAnotherTry = 1.08;

    double closest = 1, strengthOfDefeat;
    int stageOfDefeat = int.MaxValue;

    /// <summary>
    /// Upgrades are gone after a new start, and gold isn't. So whoever was stopped climbs once more before he buys anything: twice the gold
    /// is six to nine levels more.
    /// </summary>
    bool isSaving;

    int losses, eventLosses;
    DateTime eventReset;
    double timeForOthers;

    /// <summary>The last one isn't over yet.</summary>
    public List<Round> Rounds { get; } = [new(begin: 0, record: 0, goldBoost: 0)];

    /// <summary>Which stage of the main road was won for the first time, and when.</summary>
    public List<(int Stage, double Time)> Records { get; } = [];

    /// <summary>All fights on the main road.</summary>
    public List<RoadFight> RoadFights { get; } = [];

    /// <summary>When the player has started over, in seconds since the game was started first.</summary>
    public List<double> Resets { get; } = [];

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
            stageOfDefeat = stage.Level - 1;
        if (!isWon)
            Losses[stage.Level] = Losses.GetValueOrDefault(stage.Level) + 1;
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

    /// <summary>Jumps as long as there are portals, and fights as long as that leads anywhere. Then it is time to start over.</summary>
    void FightOnRoad()
    {
        // Whoever saves fights as long as that is easy, and jumps over the rest.
        while ((!isSaving || game.Currencies.Portals * UsePortalView.VM.SKIP_LEVEL_PORTAL >= Raid.MaxStageIndex - Raid.DataStageIndex)
            && From("portals", () => Jump(Raid, left: 0, _ => { })))
            NoteRound();
        if (isSaving && !Raid.CanPortal && IsWayBackShort)
        {
            StartOver();
            return;
        }
        isSaving &= Raid.CanPortal && !HasTriedEnough;
        Spend();
        if (!isSaving && IsStuck && StrengthOfSquad > WorthAnotherTry * strengthOfDefeat)
            (losses, closest) = (0, 1);
        if (!isSaving && IsStuck)
        {
            if (IsWayBackShort)
                StartOver();
            else if (!FindOthers())
                sessionEnd = Age;
            return;
        }
        if (Raid.DataStageIndex >= stageOfDefeat && !game.Ads.HpBonus.IsActive)
            TakeHelp();
        Fight();
        NoteRound();
    }

    /// <summary>Before the altar is there, it can only be tried again.</summary>
    bool IsStuck => game.MapUnlocks.IsResetUnlocked
        && (Raid.IsFinished || HasTriedEnough || (losses > 1 && closest > Close));

    double StrengthOfSquad
    {
        get
        {
            LineUp(game.Avatars.RaidGroup);
            return game.Avatars.RaidSquad.MaxSquadHealth;
        }
    }

    bool IsWayBackShort => WayBack < LongestWayBack * (habit?.PlayADay ?? 3600);

    /// <summary>So many seconds it takes somebody to get to the record who starts over.</summary>
    double WayBack
    {
        get
        {
            var jumps = Math.Min(game.Currencies.Portals, PortalsForRoad);
            return jumps * SecondsPerJump + (PortalsForRoad - jumps) * UsePortalView.VM.SKIP_LEVEL_PORTAL * SecondsPerStage;
        }
    }

    bool HasTriedEnough => losses >= FewestTries + (int)WayBack / WayBackForATry;

    void TakeHelp()
    {
        Pass(SecondsPerFilm);
        game.Ads.ExtendAllBoniALittleBit();
    }

    void StartOver()
    {
        NoteRound();
        isSaving = !isSaving;
        game.Reset.Perform();
        Resets.Add(Age);
        Rounds.Add(new(Time - timeForOthers, Rounds.Max(round => round.Stage), game.Reset.GoldBoost));
        (losses, closest) = (0, 1);
    }

    void NoteRound() => Rounds[^1].Note(Raid.DataStageIndex + 1, Time - timeForOthers);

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
        if (habit is null || timeForOthers > ShareOfOthers * Time || !FindOthers())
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

    /// <summary>So many bring somebody back to the record who has started over.</summary>
    int PortalsForRoad => (Raid.MaxStageIndex + UsePortalView.VM.SKIP_LEVEL_PORTAL - 1) / UsePortalView.VM.SKIP_LEVEL_PORTAL;

    int CountMinions() => Minions.AllAvatars.Count(minion => minion.IsRecruitable);
}

/// <param name="Age">When it was, in seconds since the game was started first.</param>
/// <param name="Left">The part of the enemies' health that was left.</param>
public readonly record struct RoadFight(double Age, bool IsWon, float Left)
{
    public bool IsCrushing => Left > .5;
}

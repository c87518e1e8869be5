namespace Brindlefog.Balance;

// The main road: how often a stage is tried, when to reset, and the way back.
public sealed partial class Player
{
    /// <summary>Tries of a player who comes close, and the seconds of way back that are worth one more.</summary>
    const int FewestTries = 5, WayBackForATry = 600;

    /// <summary>A player comes close if at most this share of the enemies' health is left, with all help used.</summary>
    const double Close = .5;

    /// <summary>Nobody resets who needs more days than this for the way back.</summary>
    const double LongestWayBack = 4;

    /// <summary>Seconds for a stage that is easily won.</summary>
    const double SecondsPerStage = 25;

    /// <summary>Growth of the squad, by a level or two, after which a stage is tried again.</summary>
    const double WorthAnotherTry = 1.08;

    /// <summary>
    /// A reset removes upgrades, but not gold. So a player who is stuck climbs once more before buying anything: twice the gold gives
    /// six to nine more levels.
    /// </summary>
    bool isSaving;

    /// <summary>Whether the gold is spent on the squad. It isn't right after a reset, or while saving.</summary>
    public bool IsArmed => !isSaving && Squad.Any(minion => minion.AttackUpgradeLevel > 0);

    /// <summary>While saving, a fifth may be spent after a defeat, otherwise nothing.</summary>
    long GoldToKeep => !isSaving ? 0 : losses == 0 ? features.Currencies.Gold : features.Currencies.Gold * 4 / 5;

    /// <summary>The last one is still running.</summary>
    public List<ResetCycle> ResetCycles { get; } = [new(begin: 0, record: 0, goldBoost: 0)];

    /// <summary>When the player has reset, in seconds since the game was first started.</summary>
    public List<double> Resets { get; } = [];

    /// <summary>Uses all portals, and fights as long as that leads further. Then it is time to reset.</summary>
    void FightOnRoad()
    {
        // While saving, fights as long as that is easy, and uses portals for the rest.
        while ((!isSaving || features.Currencies.Portals >= JumpsTo(Raid.MaxStageIndex - Raid.DataStageIndex)) && From("portals", () => Jump(Raid, left: 0, _ => { })))
            NoteRound();
        if (isSaving && !Raid.CanPortal && IsWayBackShort)
        {
            StartOver();
            return;
        }
        isSaving &= Raid.CanPortal && !HasTriedEnough;
        Spend();
        if (IsStuck && StrengthOfSquad > WorthAnotherTry * strengthOfDefeat)
            (losses, closest) = (0, 1);
        if (IsStuck)
        {
            if (IsWayBackShort)
                StartOver();
            else if (!FindOthers())
                sessionEnd = Age;
            return;
        }
        if (Raid.DataStageIndex >= stageOfDefeat && !features.Ads.HpBonus.IsActive)
            TakeHelp();
        Fight();
        NoteRound();
    }

    /// <summary>Before the altar is unlocked, a player can only try again.</summary>
    bool IsStuck => features.MapUnlocks.IsResetUnlocked && !isSaving
        && (Raid.IsFinished || HasTriedEnough || (losses > 1 && closest > Close));

    double StrengthOfSquad
    {
        get
        {
            LineUp(features.Avatars.RaidGroup);
            return features.Avatars.RaidSquad.MaxSquadHealth;
        }
    }

    bool IsWayBackShort => WayBack < LongestWayBack * (schedule?.PlayADay ?? 3600);

    /// <summary>Seconds from a reset back to the record.</summary>
    double WayBack
    {
        get
        {
            var jumps = Math.Min(features.Currencies.Portals, PortalsForRoad);
            return jumps * SecondsPerJump + (PortalsForRoad - jumps) * UsePortalView.VM.SKIP_LEVEL_PORTAL * SecondsPerStage;
        }
    }

    bool HasTriedEnough => losses >= FewestTries + (int)WayBack / WayBackForATry;

    void TakeHelp()
    {
        Pass(SecondsPerFilm);
        features.Ads.ExtendAllBoniALittleBit();
    }

    void StartOver()
    {
        NoteRound();
        isSaving = !isSaving;
        features.Reset.Perform();
        Resets.Add(Age);
        ResetCycles.Add(new(Time - timeForOthers, ResetCycles.Max(cycle => cycle.Stage), features.Reset.GoldBoost));
        (losses, closest) = (0, 1);
    }

    void NoteRound() => ResetCycles[^1].Note(Raid.DataStageIndex + 1, Time - timeForOthers);

    /// <summary>Portals that lead from a reset back to the record.</summary>
    int PortalsForRoad => JumpsTo(Raid.MaxStageIndex);

    static int JumpsTo(int stages) => (stages + UsePortalView.VM.SKIP_LEVEL_PORTAL - 1) / UsePortalView.VM.SKIP_LEVEL_PORTAL;
}

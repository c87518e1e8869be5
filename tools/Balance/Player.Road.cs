namespace Brindlefog.Balance;

// The main road: how often the player tries a stage, when to reset, and how to return.
public sealed partial class Player
{
    /// <summary>After close defeats, a player tries a stage at least this often before a reset.</summary>
    const int MinAttempts = 5;

    /// <summary>There is another attempt for each time that this many seconds fit into the return after a reset.</summary>
    const int ReturnTimePerAttempt = 600;

    /// <summary>A defeat is close if at most this fraction of the enemies' health remains, with all boosts and traps used.</summary>
    const double CloseDefeat = .5;

    /// <summary>Players don't reset if it would take them more days than this to return.</summary>
    const double MaxDaysToReturn = 4;

    /// <summary>Seconds for a stage that is easily won.</summary>
    const double SecondsPerStage = 25;

    /// <summary>After a defeat, players try again when their squad is this many times as strong, which takes a level or two.</summary>
    const double GrowthForRetry = 1.08;

    /// <summary>
    /// A reset removes upgrades, but not gold. So a player who is stuck climbs once more before buying anything: twice the gold gives
    /// six to nine more levels.
    /// </summary>
    bool isSaving;

    /// <summary>Whether the squad has upgrades, and the player isn't saving gold instead.</summary>
    public bool HasUpgradedSquad => !isSaving && Squad.Any(minion => minion.AttackUpgradeLevel > 0);

    /// <summary>While saving, the player spends a fifth of the gold after a defeat, otherwise nothing.</summary>
    long GoldToKeep => !isSaving ? 0 : losses == 0 ? features.Currencies.Gold : features.Currencies.Gold * 4 / 5;

    /// <summary>The last one is still running.</summary>
    public List<ResetCycle> ResetCycles { get; } = [new(begin: 0, record: 0, goldBoost: 0)];

    /// <summary>When the player has reset, in seconds since the game was first started.</summary>
    public List<double> Resets { get; } = [];

    /// <summary>Uses portals and fights. Resets when the player is stuck.</summary>
    void FightOnRoad()
    {
        // While saving, the player uses no portals until they suffice for the rest of the road to the record.
        while ((!isSaving || features.Currencies.Portals >= CountPortals(Raid.MaxStageIndex - Raid.DataStageIndex))
            && WithSource("portals", () => UsePortal(Raid, portalsToKeep: 0, _ => { })))
            RecordStage();
        if (isSaving && !Raid.CanPortal && IsReturnShort)
        {
            ResetProgress();
            return;
        }
        isSaving &= Raid.CanPortal && !HasTriedEnough;
        Spend();
        if (IsStuck && SquadStrength > GrowthForRetry * strengthAtDefeat)
            (losses, closestDefeat) = (0, 1);
        if (IsStuck)
        {
            if (IsReturnShort)
                ResetProgress();
            else if (!TrySideFight())
                sessionEnd = Age;
            return;
        }
        if (Raid.DataStageIndex >= defeatStageIndex && !features.Ads.HpBonus.IsActive)
            ActivateBoosts();
        Fight();
        RecordStage();
    }

    /// <summary>Before the altar is unlocked, a player can only try again.</summary>
    bool IsStuck => features.MapUnlocks.IsResetUnlocked && !isSaving
        && (Raid.IsFinished || HasTriedEnough || (losses > 1 && closestDefeat > CloseDefeat));

    double SquadStrength
    {
        get
        {
            FormSquad(features.Avatars.RaidGroup);
            return features.Avatars.RaidSquad.MaxSquadHealth;
        }
    }

    bool IsReturnShort => ReturnTime < MaxDaysToReturn * (schedule?.PlayADay ?? 3600);

    /// <summary>Seconds from a reset back to the record.</summary>
    double ReturnTime
    {
        get
        {
            var portals = Math.Min(features.Currencies.Portals, PortalsToRecord);
            return portals * SecondsPerPortal + (PortalsToRecord - portals) * UsePortalView.VM.SKIP_LEVEL_PORTAL * SecondsPerStage;
        }
    }

    bool HasTriedEnough => losses >= MinAttempts + (int)ReturnTime / ReturnTimePerAttempt;

    void ActivateBoosts()
    {
        PassTime(SecondsPerFilm);
        features.Ads.ExtendAllBoniALittleBit();
    }

    void ResetProgress()
    {
        RecordStage();
        isSaving = !isSaving;
        features.Reset.Perform();
        Resets.Add(Age);
        ResetCycles.Add(new(Time - sideFightTime, ResetCycles.Max(cycle => cycle.Stage), features.Reset.GoldBoost));
        (losses, closestDefeat) = (0, 1);
    }

    void RecordStage() => ResetCycles[^1].Note(Raid.DataStageIndex + 1, Time - sideFightTime);

    /// <summary>Portals that lead from a reset back to the record.</summary>
    int PortalsToRecord => CountPortals(Raid.MaxStageIndex);

    static int CountPortals(int stages) => (stages + UsePortalView.VM.SKIP_LEVEL_PORTAL - 1) / UsePortalView.VM.SKIP_LEVEL_PORTAL;
}

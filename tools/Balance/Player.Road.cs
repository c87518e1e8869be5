namespace Brindlefog.Balance;

// The main road: how long somebody tries, when it is time to start over, and the way back.
public sealed partial class Player
{
    /// <summary>So often somebody tries who comes close; and once more for so many seconds that the way back would take.</summary>
    const int FewestTries = 5, WayBackForATry = 600;

    /// <summary>Who leaves more than that of the enemies' health, with all help that there is, doesn't come close.</summary>
    const double Close = .5;

    /// <summary>Nobody starts over who needs more days than that to come back.</summary>
    const double LongestWayBack = 4;

    /// <summary>For one that is easily won.</summary>
    const double SecondsPerStage = 25;

    /// <summary>Who has given up comes again when the squad has grown by a level or two.</summary>
    const double WorthAnotherTry = 1.08;

    /// <summary>
    /// Upgrades are gone after a new start, and gold isn't. So whoever was stopped climbs once more before he buys anything: twice the gold
    /// is six to nine levels more.
    /// </summary>
    bool isSaving;

    /// <summary>Whether all gold is in the squad: there is none right after a new start, and whoever saves keeps his.</summary>
    public bool IsArmed => !isSaving && Squad.Any(minion => minion.AttackUpgradeLevel > 0);

    /// <summary>Whoever saves spends a fifth after a defeat, and else nothing.</summary>
    long GoldToKeep => !isSaving ? 0 : losses == 0 ? game.Currencies.Gold : game.Currencies.Gold * 4 / 5;

    /// <summary>The last one isn't over yet.</summary>
    public List<Round> Rounds { get; } = [new(begin: 0, record: 0, goldBoost: 0)];

    /// <summary>When the player has started over, in seconds since the game was started first.</summary>
    public List<double> Resets { get; } = [];

    /// <summary>Jumps as long as there are portals, and fights as long as that leads anywhere. Then it is time to start over.</summary>
    void FightOnRoad()
    {
        // Whoever saves fights as long as that is easy, and jumps over the rest.
        while ((!isSaving || game.Currencies.Portals >= JumpsTo(Raid.MaxStageIndex - Raid.DataStageIndex)) && From("portals", () => Jump(Raid, left: 0, _ => { })))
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
        if (Raid.DataStageIndex >= stageOfDefeat && !game.Ads.HpBonus.IsActive)
            TakeHelp();
        Fight();
        NoteRound();
    }

    /// <summary>Before the altar is there, it can only be tried again.</summary>
    bool IsStuck => game.MapUnlocks.IsResetUnlocked && !isSaving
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

    /// <summary>So many bring somebody back to the record who has started over.</summary>
    int PortalsForRoad => JumpsTo(Raid.MaxStageIndex);

    static int JumpsTo(int stages) => (stages + UsePortalView.VM.SKIP_LEVEL_PORTAL - 1) / UsePortalView.VM.SKIP_LEVEL_PORTAL;
}

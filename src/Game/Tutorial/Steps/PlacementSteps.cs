namespace Brindlefog;

/// <summary>Steps on the battlefield before a fight, about Tonka himself.</summary>
abstract class TonkaTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    public const int TonkaID = 18;

    /// <summary>Null unless he is on the battlefield and the fight hasn't started.</summary>
    public IBattleAvatar? Tonka => Screens.CurrentBattle is { IsBattleStarted: false } battle
        ? battle.PlayerSquad.Members.OfType<IBattleAvatar>().FirstOrDefault(unit => unit.ShardId == TonkaID) : null;

    protected override bool CanBeDone => Tonka is not null;
}

/// <summary>The player drags Tonka to the front, in his first fight together with others. Meanwhile no other unit can be moved.</summary>
sealed class DragBattleAvatarTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TonkaTutorialStepUIVM(step, screens)
{
    /// <summary>The middle of the front row first, then the slots beside it.</summary>
    static readonly int[] frontSlots = [2, 3, 1, 4, 0, 5];

    /// <summary>In the last row, where he starts.</summary>
    const int BackSlot = 19;

    public override bool IsDoneOnScreen => true;

    protected override bool CanBeDone => Tonka is not null && Screens.CurrentBattle is { PlayerSquad.Members.Count: > 1 };

    protected override void onWatchForStart() => WatchUntilDone(Screens.Raid, nameof(RaidVM.CurrentBattle), () =>
    {
        if (Tutorial.IsActive && CanBeDone)
            Activate();
    });

    protected override void onPrepare()
    {
        var battle = Screens.CurrentBattle!;
        var tonka = Tonka!;
        battle.TryMove(tonka, BackSlot);
        ISquadMember[] others = [.. battle.PlayerSquad.Members.Concat(battle.EnemySquad.Members).Where(unit => unit != tonka)];
        var goalSlot = frontSlots.First(slot => battle.FindUnit(slot, isPlayer: true) is null);
        battle.IsBackButtonVisible = false;
        ChangeWhileShown(() => battle.HighlightedPosition = goalSlot, () => battle.HighlightedPosition = -1);
        ChangeWhileShown(() => SetInteraction(others, isAllowed: false), () => SetInteraction(others, isAllowed: true));
        Watch(tonka, nameof(tonka.Placement), () =>
        {
            if (tonka.Placement == goalSlot)
                Complete();
        });
        // Keys can start the fight even while he is being dragged.
        Watch(battle.Battle, nameof(Battle.IsStarted), Complete);
    }

    static void SetInteraction(ISquadMember[] units, bool isAllowed)
    {
        foreach (var unit in units)
            unit.CanInteract = isAllowed;
    }
}

/// <summary>A click on Tonka opens his details.</summary>
sealed class OpenAvatarDetailsTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TonkaTutorialStepUIVM(step, screens)
{
    protected override void onComplete()
    {
        if (Screens.CurrentBattle is { } battle)
            (battle.CurrentOpenAvatarInfoView, battle.IsBehaviourSelectorVisible) = (Tonka, true);
    }
}

/// <summary>Gives Tonka the default behaviour of his type, which fights in front.</summary>
sealed class SelectAvatarBehaviourTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TonkaTutorialStepUIVM(step, screens)
{
    protected override void onComplete()
    {
        if (Tonka is { } tonka)
            tonka.SetBehaviour(AvatarBehaviourFactory.GetDefaultBehaviourForAvatar(tonka));
        Screens.CurrentBattle?.CloseInfo();
    }
}

/// <summary>Starts when the player prepares a fight and has a trap.</summary>
sealed class UnlockedTrapsTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    protected override bool CanBeDone => Screens.CurrentBattle is { IsBattleStarted: false };

    protected override void onWatchForStart() => WatchUntilDone(Screens.Raid, nameof(RaidVM.CurrentBattle), () =>
    {
        if (!Tutorial.IsActive && Screens.CurrentBattle is { HasTraps: true })
            Activate();
    });

    /// <summary>The shelf stays closed until Tonka talks about it.</summary>
    protected override void onPrepare() => Screens.CurrentBattle!.IsTrapShelfVisible = false;
}

/// <summary>The player places a trap between the squads or on the enemies' side.</summary>
sealed class DragBattleTrapTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    public override bool IsDoneOnScreen => true;

    /// <summary>The first trap that isn't among the player's units.</summary>
    public static ITrap? FindTrap(Battlefield.VM? battle) =>
        battle?.PlacedTraps.FirstOrDefault(trap => trap.Placement >= Battleground.PositionSlotCount);

    protected override bool CanBeDone => Screens.CurrentBattle is { IsBattleStarted: false, HasTraps: true } battle && FindTrap(battle) is null;

    protected override void onPrepare()
    {
        var battle = Screens.CurrentBattle!;
        // The second click of a double click on its button would close the shelf, and the player couldn't open it again.
        battle.IsTrapShelfVisible = true;
        Watch(battle, nameof(battle.IsTrapShelfVisible), () => battle.IsTrapShelfVisible = true);
        Watch(battle, nameof(battle.PlacedTraps), () =>
        {
            if (FindTrap(battle) is not null)
                Complete();
        });
        // Keys can start the fight even while a trap is being dragged.
        Watch(battle.Battle, nameof(Battle.IsStarted), Complete);
    }
}

/// <summary>A click on the trap shows what it does.</summary>
sealed class OpenTrapDetailsTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    protected override bool CanBeDone => DragBattleTrapTutorialStepUIVM.FindTrap(Screens.CurrentBattle) is not null;

    protected override void onComplete()
    {
        if (Screens.CurrentBattle is { } battle)
            battle.CurrentOpenTrapInfoView = DragBattleTrapTutorialStepUIVM.FindTrap(battle);
    }
}

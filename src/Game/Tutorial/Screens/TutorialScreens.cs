namespace Brindlefog;

/// <summary>The screens that the tutorial uses. Through them it performs a step when the player clicks the ring.</summary>
public sealed class TutorialScreens(Features features, MapUI.VM map, IViews views)
{
    /// <summary>Minions that left the squad for the mission of the lesson.</summary>
    IReadOnlyList<AvatarGroupEntry> removedFromSquad = [];

    public Features Features => features;

    public MapUI.VM Map => map;

    public IViews Views => views;

    public MainRaidVM Raid => map.MainRaid;

    public SquadSetupUI.VM SquadSetup => map.Trainer.SquadSetupViewModel;

    /// <summary>The fight on the screen, from its preparation to its result.</summary>
    public Battlefield.VM? CurrentBattle => views.GetFromStack<Battlefield.VM>();

    public ReplicatorSlotDetailUI.VM? CurrentReplicatorSlot => views.GetFromStack<ReplicatorSlotDetailUI.VM>();

    public TavernDetailsUI.VM? CurrentTavernSlot => views.GetFromStack<TavernDetailsUI.VM>();

    public AvatarDetailedView.VM? CurrentAvatarDetails => views.GetFromStack<AvatarDetailedView.VM>();

    /// <summary>The minion on which things are explained: Nibknuckle, or any other if the player doesn't have him.</summary>
    public IAvatar TutorialAvatar =>
        features.Avatars.AllAvatars.FirstOrDefault(minion => minion.ShardId == Tutorial.TutorialAvatarID)
        ?? features.Avatars.RaidAvatars.FirstOrDefault()
        ?? features.Avatars.AllAvatars[0];

    public AvatarDetailedView.VM TutorialAvatarDetails => map.DetailsOf(TutorialAvatar);

    public AvatarArtefactSlotView.VM FirstArtefactSlot => TutorialAvatarDetails.InventoryViewModel.AvatarArtefactViewModels[0];

    /// <summary>Minions that can go on a mission.</summary>
    public IEnumerable<IAvatar> IdleMinions => features.Avatars.AllAvatars.Where(minion => minion is { IsRecruitable: true, IsAvailable: true });

    /// <summary>Whether a minion of the raid squad was upgraded. Its power is the sum of its upgrade levels.</summary>
    public bool HasAnyUpgrades => features.Avatars.RaidAvatars.Any(minion => minion.Power > 0);

    bool WearsArtefact => features.Avatars.AllAvatars.Any(minion => minion.Artefacts.Any());

    /// <summary>Whether the fight on the screen is the one against Gerkin.</summary>
    public bool IsAtGerkin => CurrentBattle is not null && Raid.CurrentRaidStageViewModel.Level == Tutorial.GerkinLevel;

    public bool IsMet(TutorialCondition condition) => condition switch
    {
        TutorialCondition.IsHome => views.GetTop() is MapUI.VM,
        TutorialCondition.HasArtefact => features.Artefacts.ArtefactCount > 0 || WearsArtefact,
        TutorialCondition.HasPocket => FirstArtefactSlot.LockType == ArtefactSlot.Type.Unlocked || WearsArtefact,
        TutorialCondition.WearsArtefact => WearsArtefact,
        _ => false,
    };

    /// <summary>Leaves the fight and its result, and returns to the map.</summary>
    public void QuitBattle()
    {
        if (Raid.CurrentBattleResult is { } result && views.IsOnStack(result))
            result.Close();
        map.GoToMap();
    }

    /// <summary>Opens the choice for the first special, or for the second if the first one was already chosen.</summary>
    public void OpenFreeSpecialSlot()
    {
        if (CurrentAvatarDetails?.SpecialViewModel is not { } specials)
            return;
        var free = specials.AvatarSpecialView1.State == SpecialInfoView.ViewState.Selected ? specials.AvatarSpecialView2 : specials.AvatarSpecialView1;
        if (free.State == SpecialInfoView.ViewState.Choosable)
            free.ShowSpecialSelection();
    }

    /// <summary>Confirms that a minion leaves its squad for the mission, and returns to the mission board.</summary>
    public void CloseGroupAssignmentPopup()
    {
        var mission = CurrentTavernSlot;
        var squad = features.Avatars.RaidGroup.Members.ToList();
        if (mission is { Mission.IsStarted: false })
            mission.StartMission();
        removedFromSquad = [.. squad.Except(features.Avatars.RaidGroup.Members)];
        if (mission is not null)
            views.NavigateBack(typeof(TavernUI.VM));
    }

    /// <summary>Collects the reward. Minions that left the squad for this mission return to it, because it took only a moment.</summary>
    public void CollectTavernMission()
    {
        map.Tavern.MissionVMs[0].Claim();
        features.Avatars.ReturnToRaidSquad(removedFromSquad);
        removedFromSquad = [];
    }
}

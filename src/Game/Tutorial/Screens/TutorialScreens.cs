namespace Brindlefog;

/// <summary>The screens of the game as the tutorial needs them: it shows the way by going it.</summary>
public sealed class TutorialScreens(Features features, MapUI.VM map, IViews views)
{
    IReadOnlyList<AvatarGroupEntry> borrowed = [];

    public Features Features => features;

    public MapUI.VM Map => map;

    public IViews Views => views;

    public MainRaidVM Raid => map.MainRaid;

    public SquadSetupUI.VM SquadSetup => map.Trainer.SquadSetupViewModel;

    /// <summary>The fight on the screen, from its preparation to its result.</summary>
    public Battlefield.VM? CurrentBattle => views.GetFromStack<Battlefield.VM>();

    public ReplicatorSlotDetailUI.VM? CurrentReplicatorSlot => views.GetFromStack<ReplicatorSlotDetailUI.VM>();

    public TavernDetailsUI.VM? CurrentTavernSlot => views.GetFromStack<TavernDetailsUI.VM>();

    public AvatarDetailedView.VM? OpenAvatar => views.GetFromStack<AvatarDetailedView.VM>();

    /// <summary>Whose card is read: Nibknuckle's, or that of whoever is there.</summary>
    public IAvatar TutorialAvatar =>
        features.Avatars.AllAvatars.FirstOrDefault(minion => minion.ShardId == Tutorial.TutorialAvatarID)
        ?? features.Avatars.RaidAvatars.FirstOrDefault()
        ?? features.Avatars.AllAvatars[0];

    public AvatarDetailedView.VM TutorialAvatarDetails => map.DetailsOf(TutorialAvatar);

    public AvatarArtefactSlotView.VM FirstArtefactSlot => TutorialAvatarDetails.InventoryViewModel.AvatarArtefactViewModels[0];

    /// <summary>Those who could go on a mission.</summary>
    public IEnumerable<IAvatar> IdleMinions => features.Avatars.AllAvatars.Where(minion => minion is { IsRecruitable: true, IsAvailable: true });

    public bool HasAnyUpgrades => features.Avatars.RaidAvatars.Any(minion => minion.Power > 0);

    bool WearsArtefact => features.Avatars.AllAvatars.Any(minion => minion.Artefacts.Any());

    /// <summary>Whether the fight that was begun last is the one against Gerkin.</summary>
    public bool IsAtGerkin => CurrentBattle is not null && Raid.CurrentRaidStageViewModel.Level == Tutorial.GerkinLevel;

    public bool Is(TutorialCondition condition) => condition switch
    {
        TutorialCondition.IsHome => views.GetTop() is MapUI.VM,
        TutorialCondition.HasArtefact => features.Artefacts.ArtefactCount > 0 || WearsArtefact,
        TutorialCondition.HasPocket => FirstArtefactSlot.LockType == ArtefactSlot.Type.Unlocked || WearsArtefact,
        TutorialCondition.WearsArtefact => WearsArtefact,
        _ => false,
    };

    /// <summary>Leaves the fight and its result, and goes home.</summary>
    public void QuitBattle()
    {
        if (Raid.CurrentBattleResult is { } result && views.IsOnStack(result))
            result.Close();
        map.GoToMap();
    }

    /// <summary>The first special that is free, or else the second one.</summary>
    public void OpenFreeSpecialSlot()
    {
        if (OpenAvatar?.SpecialViewModel is not { } specials)
            return;
        var free = specials.AvatarSpecialView1.State == SpecialInfoView.ViewState.Selected ? specials.AvatarSpecialView2 : specials.AvatarSpecialView1;
        if (free.State == SpecialInfoView.ViewState.Choosable)
            free.ShowSpecialSelection();
    }

    /// <summary>Says yes where a squad would lose somebody, and goes back to the board.</summary>
    public void CloseGroupAssignmentPopup()
    {
        var mission = CurrentTavernSlot;
        var squad = features.Avatars.RaidGroup.Members.ToList();
        if (mission is { Mission.IsStarted: false })
            mission.StartMission();
        borrowed = [.. squad.Except(features.Avatars.RaidGroup.Members)];
        if (mission is not null)
            views.NavigateBack(typeof(TavernUI.VM));
    }

    /// <summary>The mission was over in a moment: whoever left the squad for it belongs to it again.</summary>
    public void CollectTavernMission()
    {
        map.Tavern.MissionVMs[0].Claim();
        features.Avatars.ReturnToRaidSquad(borrowed);
        borrowed = [];
    }
}

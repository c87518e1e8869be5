namespace Brindlefog;

/// <summary>What each kind of step points at, and Tonka's mood.</summary>
/// <param name="Target">To be clicked or dragged.</param>
/// <param name="Goal">Where to drag it, or the other choice.</param>
/// <param name="BrightArea">What Tonka tells the player to look at. It stays bright, and he doesn't cover it.</param>
/// <param name="ClickableArea">What the previous step has opened. It stays bright, too, and can be clicked.</param>
/// <param name="Ring">How the ring surrounds the target, so that the text beside it stays readable.</param>
/// <param name="IsChoice">Whether the player can choose between target and goal.</param>
sealed record TutorialTargets(
    ScreenTarget? Target = null,
    ScreenTarget? Goal = null,
    TonkaMood Mood = TonkaMood.Grumbling,
    ScreenTarget? BrightArea = null,
    ScreenTarget? ClickableArea = null,
    RingPlace Ring = RingPlace.Whole,
    bool IsChoice = false)
{
    /// <summary>Width of the area around a unit, in units of its drawing.</summary>
    const float UnitWidth = 150;

    /// <summary>The middle of a squad's front row.</summary>
    const int FrontSlot = 2;

    /// <summary>Rows with an upgrade button. Speed is between attack and skill.</summary>
    const int HealthRow = 0, AttackRow = 1, SkillRow = 3;

    /// <summary>Tabs of a minion's details.</summary>
    const int ArtefactsTab = 1, SkillsTab = 2;

    /// <summary>So high that Tonka would rather shrink and narrow his text than cover the area.</summary>
    const float HighImportance = 10;

    /// <summary>Creates new targets for each step, because a target remembers what it has found.</summary>
    public static TutorialTargets Of(TutorialStepUIViewModel step) => step.Step.Config.StepClass switch
    {
        "CloseView" => new(ScreenTarget.On(BackButton)),
        "TutorialText" => new(BrightArea: ScreenTarget.FirstOf(
            ScreenTarget.In<DailySpinUI, SpinTicket>(),
            ScreenTarget.In<ReplicatorUI, ReplicatorSlotUI>(),
            ScreenTarget.Around<TavernUI, TavernMissionItemUI>(),
            ScreenTarget.Around<ResetUI, ResetBand>())),

        "OpenRaid" => new(ScreenTarget.House(MapBuilding.MainRaid)),
        "StartRaid" => new(ScreenTarget.Button<RaidStageUI>(LC.RAID_BUTTON_BATTLE)),
        "StartBattle" => new(
            ScreenTarget.In<Battlefield, StartButton>(),
            ClickableArea: ScreenTarget.OnField(field => field.Info is { } panel ? ScreenTarget.AreaOf(panel, panel.Bounds) : null)),
        "ContinueBattle" => new(ResultButton(LC.POPUP_BUTTON_NEXT), Mood: TonkaMood.Pleased),
        "QuitBattle" => new(ResultButton(LC.POPUP_BUTTON_BACK), Mood: TonkaMood.Pleased, BrightArea: ScreenTarget.Around<RevealedShardView, Node>()),
        "LoseGerkin" => new(ResultButton(LC.POPUP_BUTTON_BACK), Mood: TonkaMood.Alarmed),

        "DragBattleAvatar" => new(Unit(TonkaTutorialStepUIVM.TonkaID), ScreenTarget.OnField(field => SlotArea(field, field.ViewModel.HighlightedPosition))),
        "OpenAvatarDetails" => new(Unit(TonkaTutorialStepUIVM.TonkaID)),
        "SelectAvatarBehaviour" => new(
            ScreenTarget.In<AvatarBehaviourSelector, KitButton>(),
            BrightArea: ScreenTarget.In<Battlefield, AvatarBehaviourSelector>(),
            Ring: RingPlace.Narrow),
        "UnlockedTraps" => new(Mood: TonkaMood.Alarmed),
        "OpenTraps" => new(ScreenTarget.In<TrapShelfView, RoundButton>(), Mood: TonkaMood.Alarmed),
        "DragBattleTrap" => new(
            // While this step lasts, a trap on the field is on the player's side and has to be moved.
            ScreenTarget.FirstOf(
                ScreenTarget.OnField(field => field.ViewModel.PlacedTraps is [var trap, ..] ? AreaAround(field, trap.Position) : null),
                ScreenTarget.In<TrapShelfView, TrapShelfView.Niche>(niche => niche.Amount > 0)),
            ScreenTarget.OnField(field => AreaAround(field, Battleground.GetUnitPosition(FrontSlot, isPlayer: false))),
            TonkaMood.Alarmed),
        "OpenTrapDetails" => new(
            ScreenTarget.OnField(field => DragBattleTrapTutorialStepUIVM.FindTrap(field.ViewModel) is { } trap ? AreaAround(field, trap.Position) : null),
            Mood: TonkaMood.Alarmed),

        "OpenTrainer" => new(ScreenTarget.House(MapBuilding.Trainer)),
        "DragAvatar" => new(
            ScreenTarget.In<AvatarTrainerUI, AvatarTrainerSmallListItemView>(card => card.ViewModel.CanDrag),
            ScreenTarget.On(FindFirst<SquadField>)),
        "OpenTrainerDetails" => new(TutorialMinion()),
        "UpgradeAvatarHealth" => new(UpgradeButtonAt(HealthRow), Mood: TonkaMood.Pleased, BrightArea: StatAt(HealthRow), Ring: RingPlace.RightEnd),
        "UpgradeAvatarAttack" => new(UpgradeButtonAt(AttackRow), Mood: TonkaMood.Pleased, BrightArea: StatAt(AttackRow), Ring: RingPlace.RightEnd),
        "UpgradeAvatarSpecial" => new(
            UpgradeButtonAt(SkillRow), Mood: TonkaMood.Pleased, BrightArea: ScreenTarget.On(FindFirst<DetailSkillView>), Ring: RingPlace.RightEnd),
        "OpenAvatarArtefacts" => new(TabAt(ArtefactsTab)),
        "PurchaseArtefactSlot" => new(ScreenTarget.In<AvatarArtefactSlotView, UpgradeButton>()),
        "DragArtefact" => new(ScreenTarget.In<ArmouryView, ArmouryArtefactListItemView>(), ScreenTarget.On(FindFirst<AvatarArtefactSlotView>)),
        "OpenAvatarSpecials" => new(TabAt(SkillsTab), Mood: TonkaMood.Pleased, BrightArea: ScreenTarget.On(FindFirst<DetailCardView>)),
        "RewardRunes" => new(BrightArea: ScreenTarget.On(FindFirst<EvolutionCurrenciesView>)),
        "OpenSpecialSlot" => new(ScreenTarget.Button<SpecialInfoView>(LC.AVATARS_SPECIALS_CHOOSE)),
        "SelectAvatarSpecial" => new(ChoiceButton(0), ChoiceButton(1), IsChoice: true),
        "ExplainSecondSpecial" => new(
            ScreenTarget.On(screens => screens.FindDescendants<SpecialInfoView>(onlyActive: true).LastOrDefault()), Mood: TonkaMood.Pleased),

        "OpenShop" => new(ScreenTarget.House(MapBuilding.Shop)),
        "OpenShopAvatarTab" => new(ShopTab(LC.SHOP_TAB_AVATAR)),
        "PurchasePack" => new(ScreenTarget.On(FindFirst<ShopItemUI>), Mood: TonkaMood.Pleased),
        "OpenShopArtefactTab" => new(ShopTab(LC.SHOP_TAB_ARTEFACT)),
        "PurchaseArtefact" => new(ScreenTarget.On(FindFirst<ShopItemUI>)),

        "OpenSpinWheel" => new(BuildingOrNotice(MapBuilding.DailySpin), BrightArea: Notice()),
        "CollectSpin" => new(ScreenTarget.Button<DailySpinUI>(LC.DAILYSPINS_BUTTON_COLLECT), BrightArea: Wheel()),
        "StartSpin" => new(ScreenTarget.Button<DailySpinUI>(LC.DAILYSPINS_BUTTON_SPIN), Mood: TonkaMood.Pleased, BrightArea: Wheel()),

        "OpenReplicator" => new(BuildingOrNotice(MapBuilding.Replicator), BrightArea: Notice()),
        "OpenReplicatorSlot" => new(ScreenTarget.In<ReplicatorSlotUI, KitButton>()),
        "AssignReplicatorMinion" => new(
            ScreenTarget.In<WorkerPicker, AvatarTrainerSmallListItemView>(card => card.ViewModel.CanDrag),
            ScreenTarget.On(screens => FindFirst<ReplicatorSlotDetailUI>(screens)?.Glass)),
        "AddReplicatorCards" => new(ScreenTarget.On(screens => FindFirst<ReplicatorSlotDetailUI>(screens)?.PlusButton)),
        "StartReplicator" => new(ScreenTarget.Button<ReplicatorSlotDetailUI>(LC.REPLICATOR_SLOT_BUTTON_START), Mood: TonkaMood.Alarmed),

        "OpenTavern" => new(BuildingOrNotice(MapBuilding.Tavern), Mood: TonkaMood.Pleased, BrightArea: Notice()),
        "OpenTavernMission" => new(ScreenTarget.Button<MissionNote>(LC.TAVERN_MISSION_BUTTON_DETAILS)),
        "AssignTavernMinion" => new(
            ScreenTarget.In<TavernDetailsUI, AvatarTrainerSmallListItemView>(card => card.ViewModel.CanDrag),
            ScreenTarget.On(FindFirst<MissionRequirementSlotUI>)),
        "StartTavernMission" => new(ScreenTarget.Button<TavernDetailsUI>(LC.TAVERN_MISSION_BUTTON_START)),
        "CheckGroupAssignment" => new(ScreenTarget.Button<TavernRemoveFromSquadDialog>(LC.POPUP_BUTTON_YES), BrightArea: ScreenTarget.Around<PopupFrame, Node>()),
        "EndTavernMission" => new(ScreenTarget.In<MissionNote, KitButton>(), Mood: TonkaMood.Pleased),
        "CollectTavernMission" => new(ScreenTarget.Button<MissionNote>(LC.TAVERN_MISSION_BUTTON_COLLECT), Mood: TonkaMood.Pleased),

        "OpenReset" => new(BuildingOrNotice(MapBuilding.Reset), BrightArea: Notice()),
        "PerformReset" => new(ScreenTarget.Button<ResetUI>(LC.RESET_BUTTON_RESET)),

        _ => new(),
    };

    /// <summary>Areas that Tonka should leave visible: what the player has won, or who is fighting.</summary>
    public IEnumerable<(Rect Area, float Importance)> FindImportantAreas(Views screens)
    {
        var celebrated = screens.FindDescendants<ICelebration>(onlyActive: true)
            .SelectMany(part => part.CelebratedNodes)
            .Where(ScreenTarget.IsSeen);
        // If he has to cover a question, its buttons must stay visible.
        var answers = ScreenTarget.FindVisible<PopupFrame>(screens)
            .SelectMany(question => question.FindDescendants<KitButton>(onlyActive: true));
        var areas = celebrated.Concat(answers).Select(node => ScreenTarget.AreaOf(node, node.Bounds)).ToList();
        if ((BrightArea ?? ClickableArea)?.Find(screens) is { } explained)
            areas.Add(explained);
        if (areas.Count > 0)
            return areas.Select(area => (area, HighImportance));
        return ScreenTarget.FindVisible<Battlefield>(screens).FirstOrDefault() is { } field
            ? field.World.Units.Select(unit => (AreaOf(field, unit), unit.Source.IsPlayer ? 4f : 2f))
            : [];
    }

    /// <summary>The button in the notice about the unlocked building, or the building on the map.</summary>
    static ScreenTarget BuildingOrNotice(MapBuilding building) => ScreenTarget.FirstOf(
        ScreenTarget.Button<UnlockNotificationPopup>(LC.RAID_REWARDS_NOTIFICATION_GOTO),
        ScreenTarget.House(building));

    static ScreenTarget Notice() => ScreenTarget.Around<UnlockNotificationPopup, Node>();

    /// <summary>A button on the result screen of a fight.</summary>
    static ScreenTarget ResultButton(string key) => ScreenTarget.FirstOf(ScreenTarget.Button<VictoryRewardUI>(key), ScreenTarget.Button<DefeatRewardUI>(key));

    static ScreenTarget UpgradeButtonAt(int row) => PartOf<DetailStatView, UpgradeButton>(row);

    static ScreenTarget StatAt(int row) => PartOf<DetailStatView, DetailStatRowUpgradeButtonView>(row);

    static ScreenTarget Wheel() => ScreenTarget.In<SpinWheelManager, Button>();

    static ScreenTarget ChoiceButton(int index) => PartOf<SpecialSelectionPopupView, UpgradeButton>(index);

    static ScreenTarget TabAt(int index) => PartOf<AvatarDetailedView, TabUI>(index);

    static ScreenTarget ShopTab(string key) => ScreenTarget.In<ShopUI, ShopTabButton>(tab =>
        tab.FindDescendants<LocalizedText>().Any(label => label.Text == Localizer.L(key)));

    /// <summary>The minion of the lessons, in the squad or in the list. If the player doesn't have it, the first of the squad.</summary>
    static ScreenTarget TutorialMinion() => ScreenTarget.FirstOf(
        ScreenTarget.In<AvatarTrainerUI, SquadMemberView>(member => member.ViewModel.Avatar.ShardId == Tutorial.TutorialAvatarID),
        ScreenTarget.In<AvatarTrainerUI, AvatarTrainerSmallListItemView>(card => card.ViewModel.Avatar.ShardId == Tutorial.TutorialAvatarID),
        ScreenTarget.In<AvatarTrainerUI, SquadMemberView>());

    static ScreenTarget Unit(int shardId) => ScreenTarget.OnField(field =>
    {
        var match = field.World.Units.FirstOrDefault(unit => unit.Source is IBattleAvatar { IsPlayer: true } avatar && avatar.ShardId == shardId);
        return match is null ? null : AreaOf(field, match);
    });

    static Rect AreaOf(Battlefield field, MonoAvatar unit)
    {
        var feet = field.World.WorldToCanvas(unit.Position);
        var scale = field.World.Zoom / WorldCanvas.UnitsPerWorldUnit;
        return new(feet - new Vector2(UnitWidth / 2 * scale, 0), feet + new Vector2(UnitWidth / 2, unit.Top) * scale);
    }

    static Rect? SlotArea(Battlefield field, int slot) => slot < 0 ? null : AreaAround(field, Battleground.GetUnitPosition(slot, isPlayer: true));

    static Rect AreaAround(Battlefield field, Vector3 position)
    {
        var center = field.World.WorldToCanvas(new(position.X, position.Y));
        var half = new Vector2(UnitWidth / 2) * field.World.Zoom / WorldCanvas.UnitsPerWorldUnit;
        return new(center - half, center + half);
    }

    static Node? BackButton(Views screens)
    {
        for (var i = screens.Children.Count - 1; i >= 0; i--)
            if (screens.Children[i] is View { IsOverlay: false, Visibility: View.VisibilityState.Visible } screen)
                return screen.FindDescendants<RoundButton>(onlyActive: true).FirstOrDefault();
        return null;
    }

    static ScreenTarget PartOf<TPart, TControl>(int index) where TPart : Node where TControl : Node =>
        ScreenTarget.On(screens => FindFirst<TPart>(screens)?.FindDescendants<TControl>(onlyActive: true).ElementAtOrDefault(index));

    static T? FindFirst<T>(Views screens) where T : Node =>
        screens.FindDescendants<T>(onlyActive: true).FirstOrDefault(node => node.IsActiveInTree && node.IsVisibleInTree);
}

enum TonkaMood { Grumbling, Pleased, Alarmed }

enum RingPlace
{
    /// <summary>Around the whole target.</summary>
    Whole,

    /// <summary>As wide as the target, so that it touches what is above and below, but nothing beside it.</summary>
    Narrow,

    /// <summary>Around the right half of the target.</summary>
    RightEnd,
}

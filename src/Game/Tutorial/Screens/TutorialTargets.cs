namespace Brindlefog;

/// <summary>What each kind of step points at, and Tonka's mood.</summary>
/// <param name="Target">To be clicked or dragged.</param>
/// <param name="Goal">Where to drag it, or the other choice.</param>
/// <param name="Sight">What Tonka tells the player to look at. It stays bright, and he doesn't cover it.</param>
/// <param name="Page">What the previous step has opened. It stays readable.</param>
/// <param name="Ring">How the ring surrounds the target, so that the text beside it stays readable.</param>
/// <param name="IsChoice">Whether the player can choose between target and goal.</param>
sealed record TutorialTargets(
    ScreenTarget? Target = null, ScreenTarget? Goal = null, TonkaMood Mood = TonkaMood.Grumbling, ScreenTarget? Sight = null, ScreenTarget? Page = null, RingPlace Ring = RingPlace.Whole, bool IsChoice = false)
{
    /// <summary>Width of the area around a unit, in units of its drawing.</summary>
    const float UnitWidth = 150;

    /// <summary>The importance of areas that matter. Tonka would rather shrink and narrow his text than cover them.</summary>
    const float Dear = 10;

    /// <summary>Creates new targets for each step, because a target remembers what it has found.</summary>
    public static TutorialTargets Of(TutorialStepUIViewModel step) => step.Step.Config.StepClass switch
    {
        "CloseView" => new(ScreenTarget.On(BackButton)),
        "TutorialText" => new(Sight: ScreenTarget.FirstOf(
            ScreenTarget.In<DailySpinUI, SpinTicket>(), ScreenTarget.In<ReplicatorUI, ReplicatorSlotUI>(), ScreenTarget.Around<TavernUI, TavernMissionItemUI>(), ScreenTarget.Around<ResetUI, ResetBand>())),

        "OpenRaid" => new(ScreenTarget.House(MapBuilding.MainRaid)),
        "StartRaid" => new(ScreenTarget.Button<RaidStageUI>(LC.RAID_BUTTON_BATTLE)),
        "StartBattle" => new(
            ScreenTarget.In<Battlefield, StartButton>(), Page: ScreenTarget.OnField(field => field.Info is { } panel ? ScreenTarget.AreaOf(panel, panel.Bounds) : null)),
        "ContinueBattle" => new(Result(LC.POPUP_BUTTON_NEXT), Mood: TonkaMood.Pleased),
        "QuitBattle" => new(Result(LC.POPUP_BUTTON_BACK), Mood: TonkaMood.Pleased, Sight: ScreenTarget.Around<RevealedShardView, Node>()),
        "LoseGerkin" => new(Result(LC.POPUP_BUTTON_BACK), Mood: TonkaMood.Alarmed),

        "DragBattleAvatar" => new(Unit(TonkaTutorialStepUIVM.TonkaID), ScreenTarget.OnField(field => PlaceArea(field, field.ViewModel.HighlightedPosition))),
        "OpenAvatarDetails" => new(Unit(TonkaTutorialStepUIVM.TonkaID)),
        "SelectAvatarBehaviour" => new(ScreenTarget.In<AvatarBehaviourSelector, KitButton>(), Sight: ScreenTarget.In<Battlefield, AvatarBehaviourSelector>(), Ring: RingPlace.Narrow),
        "UnlockedTraps" => new(Mood: TonkaMood.Alarmed),
        "OpenTraps" => new(ScreenTarget.In<TrapShelfView, RoundButton>(), Mood: TonkaMood.Alarmed),
        "DragBattleTrap" => new(
            ScreenTarget.In<TrapShelfView, TrapShelfView.Niche>(niche => niche.Amount > 0),
            ScreenTarget.OnField(field => AreaAround(field, Battleground.GetTrapPosition(Battleground.PositionSlotCount + 2))), TonkaMood.Alarmed),
        "OpenTrapDetails" => new(ScreenTarget.OnField(field => DragBattleTrapTutorialStepUIVM.FindTrap(field.ViewModel) is { } trap ? AreaAround(field, trap.Position) : null), Mood: TonkaMood.Alarmed),

        "OpenTrainer" => new(ScreenTarget.House(MapBuilding.Trainer)),
        "DragAvatar" => new(
            ScreenTarget.In<AvatarTrainerUI, AvatarTrainerSmallListItemView>(card => card.ViewModel.CanDrag), ScreenTarget.On(screens => Below<SquadField>(screens))),
        "OpenTrainerDetails" => new(TutorialMinion()),
        "UpgradeAvatarHealth" => new(Upgrade(0), Mood: TonkaMood.Pleased, Sight: Stat(0), Ring: RingPlace.RightEnd),
        "UpgradeAvatarAttack" => new(Upgrade(1), Mood: TonkaMood.Pleased, Sight: Stat(1), Ring: RingPlace.RightEnd),
        "UpgradeAvatarSpecial" => new(Upgrade(3), Mood: TonkaMood.Pleased, Sight: ScreenTarget.On(Below<DetailSkillView>), Ring: RingPlace.RightEnd),
        "OpenAvatarArtefacts" => new(Tab(1)),
        "PurchaseArtefactSlot" => new(ScreenTarget.In<AvatarArtefactSlotView, UpgradeButton>()),
        "DragArtefact" => new(ScreenTarget.In<ArmouryView, ArmouryArtefactListItemView>(), ScreenTarget.On(screens => Below<AvatarArtefactSlotView>(screens))),
        "OpenAvatarSpecials" => new(Tab(2), Mood: TonkaMood.Pleased, Sight: ScreenTarget.On(Below<DetailCardView>)),
        "RewardRunes" => new(Sight: ScreenTarget.On(Below<EvolutionCurrenciesView>)),
        "OpenSpecialSlot" => new(ScreenTarget.Button<SpecialInfoView>(LC.AVATARS_SPECIALS_CHOOSE)),
        "SelectAvatarSpecial" => new(Choice(0), Choice(1), IsChoice: true),
        "ExplainSecondSpecial" => new(ScreenTarget.On(screens => screens.FindDescendants<SpecialInfoView>(onlyActive: true).LastOrDefault()), Mood: TonkaMood.Pleased),

        "OpenShop" => new(ScreenTarget.House(MapBuilding.Shop)),
        "OpenShopAvatarTab" => new(Sign(LC.SHOP_TAB_AVATAR)),
        "PurchasePack" => new(ScreenTarget.On(screens => Below<ShopItemUI>(screens)), Mood: TonkaMood.Pleased),
        "OpenShopArtefactTab" => new(Sign(LC.SHOP_TAB_ARTEFACT)),
        "PurchaseArtefact" => new(ScreenTarget.On(screens => Below<ShopItemUI>(screens))),

        "OpenSpinWheel" => new(Opened(MapBuilding.DailySpin), Sight: Notice()),
        "CollectSpin" => new(ScreenTarget.Button<DailySpinUI>(LC.DAILYSPINS_BUTTON_COLLECT), Sight: Wheel()),
        "StartSpin" => new(ScreenTarget.Button<DailySpinUI>(LC.DAILYSPINS_BUTTON_SPIN), Mood: TonkaMood.Pleased, Sight: Wheel()),

        "OpenReplicator" => new(Opened(MapBuilding.Replicator), Sight: Notice()),
        "OpenReplicatorSlot" => new(ScreenTarget.In<ReplicatorSlotUI, KitButton>()),
        "AssignReplicatorMinion" => new(
            ScreenTarget.In<WorkerPicker, AvatarTrainerSmallListItemView>(card => card.ViewModel.CanDrag), ScreenTarget.On(screens => Below<ReplicatorSlotDetailUI>(screens)?.Glass)),
        "AddReplicatorCards" => new(ScreenTarget.On(screens => Below<ReplicatorSlotDetailUI>(screens)?.PlusButton)),
        "StartReplicator" => new(ScreenTarget.Button<ReplicatorSlotDetailUI>(LC.REPLICATOR_SLOT_BUTTON_START), Mood: TonkaMood.Alarmed),

        "OpenTavern" => new(Opened(MapBuilding.Tavern), Mood: TonkaMood.Pleased, Sight: Notice()),
        "OpenTavernMission" => new(ScreenTarget.Button<MissionNote>(LC.TAVERN_MISSION_BUTTON_DETAILS)),
        "AssignTavernMinion" => new(
            ScreenTarget.In<TavernDetailsUI, AvatarTrainerSmallListItemView>(card => card.ViewModel.CanDrag), ScreenTarget.On(screens => Below<MissionRequirementSlotUI>(screens))),
        "StartTavernMission" => new(ScreenTarget.Button<TavernDetailsUI>(LC.TAVERN_MISSION_BUTTON_START)),
        "CheckGroupAssignment" => new(ScreenTarget.Button<TavernRemoveFromSquadDialog>(LC.POPUP_BUTTON_YES), Sight: ScreenTarget.Around<PopupFrame, Node>()),
        "EndTavernMission" => new(ScreenTarget.In<MissionNote, KitButton>(), Mood: TonkaMood.Pleased),
        "CollectTavernMission" => new(ScreenTarget.Button<MissionNote>(LC.TAVERN_MISSION_BUTTON_COLLECT), Mood: TonkaMood.Pleased),

        "OpenReset" => new(Opened(MapBuilding.Reset), Sight: Notice()),
        "PerformReset" => new(ScreenTarget.Button<ResetUI>(LC.RESET_BUTTON_RESET)),

        _ => new(),
    };

    /// <summary>Areas that Tonka should leave visible: what the player has won, or who is fighting.</summary>
    public IEnumerable<(Rect Place, float Worth)> FindImportantAreas(Views screens)
    {
        var dear = screens.FindDescendants<ICelebration>(onlyActive: true).SelectMany(part => part.Celebrated).Where(ScreenTarget.IsSeen)
            .Select(part => ScreenTarget.AreaOf(part, part.Bounds)).ToList();
        if ((Sight ?? Page)?.Find(screens) is { } shown)
            dear.Add(shown);
        // If he has to cover a question, its buttons must stay visible.
        dear.AddRange(ScreenTarget.FindVisible<PopupFrame>(screens).SelectMany(question => question.FindDescendants<KitButton>(onlyActive: true)).Select(answer => ScreenTarget.AreaOf(answer, answer.Bounds)));
        if (dear.Count > 0)
            return dear.Select(place => (place, Dear));
        return ScreenTarget.FindVisible<Battlefield>(screens).FirstOrDefault() is { } field ? field.World.Units.Select(unit => (AreaOf(field, unit), unit.Source.IsPlayer ? 4f : 2f)) : [];
    }

    /// <summary>The button in the notice about the unlocked building, or the building on the map.</summary>
    static ScreenTarget Opened(MapBuilding building) => ScreenTarget.FirstOf(ScreenTarget.Button<UnlockNotificationPopup>(LC.RAID_REWARDS_NOTIFICATION_GOTO), ScreenTarget.House(building));

    static ScreenTarget Notice() => ScreenTarget.Around<UnlockNotificationPopup, Node>();

    /// <summary>A button on the result screen of a fight.</summary>
    static ScreenTarget Result(string key) => ScreenTarget.FirstOf(ScreenTarget.Button<VictoryRewardUI>(key), ScreenTarget.Button<DefeatRewardUI>(key));

    static ScreenTarget Upgrade(int row) => ScreenTarget.On(screens => Below<DetailStatView>(screens)?.FindDescendants<UpgradeButton>(onlyActive: true).ElementAtOrDefault(row));

    static ScreenTarget Stat(int row) => ScreenTarget.On(screens => Below<DetailStatView>(screens)?.FindDescendants<DetailStatRowUpgradeButtonView>(onlyActive: true).ElementAtOrDefault(row));

    static ScreenTarget Wheel() => ScreenTarget.In<SpinWheelManager, Button>();

    static ScreenTarget Choice(int index) => ScreenTarget.On(screens => Below<SpecialSelectionPopupView>(screens)?.FindDescendants<UpgradeButton>(onlyActive: true).ElementAtOrDefault(index));

    static ScreenTarget Tab(int index) => ScreenTarget.On(screens => Below<AvatarDetailedView>(screens)?.FindDescendants<TabUI>(onlyActive: true).ElementAtOrDefault(index));

    static ScreenTarget Sign(string key) => ScreenTarget.In<ShopUI, ShopTabButton>(tabButton => tabButton.FindDescendants<LocalizedText>().Any(label => label.Text == Localizer.L(key)));

    /// <summary>In the squad or in the list of minions.</summary>
    static ScreenTarget TutorialMinion() => ScreenTarget.FirstOf(
        ScreenTarget.In<AvatarTrainerUI, SquadMemberView>(member => member.ViewModel.Avatar.ShardId == Tutorial.TutorialAvatarID),
        ScreenTarget.In<AvatarTrainerUI, AvatarTrainerSmallListItemView>(card => card.ViewModel.Avatar.ShardId == Tutorial.TutorialAvatarID),
        ScreenTarget.In<AvatarTrainerUI, SquadMemberView>());

    static ScreenTarget Unit(int shardId) => ScreenTarget.OnField(field =>
        field.World.Units.FirstOrDefault(unit => unit.Source is IBattleAvatar { IsPlayer: true } avatar && avatar.ShardId == shardId) is { } found ? AreaOf(field, found) : null);

    static Rect AreaOf(Battlefield field, MonoAvatar unit)
    {
        var feet = field.World.WorldToCanvas(unit.Position);
        var scale = field.World.Zoom / WorldCanvas.UnitsPerWorldUnit;
        return new(feet - new Vector2(UnitWidth / 2 * scale, 0), feet + new Vector2(UnitWidth / 2, unit.Top) * scale);
    }

    static Rect? PlaceArea(Battlefield field, int place) => place < 0 ? null : AreaAround(field, Battleground.GetUnitPosition(place, isPlayer: true));

    static Rect AreaAround(Battlefield field, Vector3 place)
    {
        var middle = field.World.WorldToCanvas(new(place.X, place.Y));
        var half = new Vector2(UnitWidth / 2) * field.World.Zoom / WorldCanvas.UnitsPerWorldUnit;
        return new(middle - half, middle + half);
    }

    static Node? BackButton(Views screens)
    {
        for (var i = screens.Children.Count - 1; i >= 0; i--)
            if (screens.Children[i] is View { IsOverlay: false, Visibility: View.VisibilityState.Visible } screen)
                return screen.FindDescendants<RoundButton>(onlyActive: true).FirstOrDefault();
        return null;
    }

    static T? Below<T>(Views screens) where T : Node => screens.FindDescendants<T>(onlyActive: true).FirstOrDefault(node => node.IsActiveInTree && node.IsVisibleInTree);
}

enum TonkaMood { Grumbling, Pleased, Alarmed }

/// <summary>A narrow ring touches what is above and below the target, but nothing beside it.</summary>
enum RingPlace { Whole, Narrow, RightEnd }

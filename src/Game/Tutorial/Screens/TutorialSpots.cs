/*
 * Turns the StepClass string of a tutorial step into spots to point at, plus a mood, a ring style
 * and whether there is a choice. Of builds only the searches: nothing is looked up until Find runs
 * on a spot, so a step can be described before its screen is open. A spot whose Find returns null
 * has nothing to show yet, and an unknown StepClass gives a record without spots. FindSights then
 * resolves Sight or Page into weighted areas, in the shape that Tonka.UpdatePlacement takes for
 * scoring his positions. The private helpers search nodes by type and index, or convert
 * battlefield positions into areas.
 */
namespace Brindlefog;

/// <summary>What each kind of step points at, and Tonka's mood.</summary>
/// <param name="Target">To be clicked or dragged.</param>
/// <param name="Goal">Where to drag it, or the other choice.</param>
/// <param name="Sight">What Tonka tells the player to look at. It stays bright, and he doesn't cover it.</param>
/// <param name="Page">What the previous step has opened. It stays readable.</param>
/// <param name="Ring">How the ring surrounds the target, so that the text beside it stays readable.</param>
/// <param name="IsChoice">Whether the player can choose between target and goal.</param>
sealed record TutorialSpots(
    Spot? Target = null, Spot? Goal = null, TonkaMood Mood = TonkaMood.Grumbling, Spot? Sight = null, Spot? Page = null, RingPlace Ring = RingPlace.Whole, bool IsChoice = false)
{
    /// <summary>Width of the area around a unit, in units of its drawing.</summary>
    const float UnitWidth = 150;

    /// <summary>The importance of areas that matter. Tonka would rather shrink and narrow his text than cover them.</summary>
    const float Dear = 10;

    /// <summary>Creates new spots for each step, because a spot remembers what it has found.</summary>
    public static TutorialSpots Of(TutorialStepUIViewModel step) => step.Step.Config.StepClass switch
    {
        "CloseView" => new(Spot.On(BackButton)),
        "TutorialText" => new(Sight: Spot.FirstOf(
            Spot.In<DailySpinUI, SpinTicket>(), Spot.In<ReplicatorUI, ReplicatorSlotUI>(), Spot.Around<TavernUI, TavernMissionItemUI>(), Spot.Around<ResetUI, ResetBand>())),

        "OpenRaid" => new(Spot.House(MapBuilding.MainRaid)),
        "StartRaid" => new(Spot.Button<RaidStageUI>(LC.RAID_BUTTON_BATTLE)),
        "StartBattle" => new(
            Spot.In<Battlefield, StartButton>(), Page: Spot.OnField(field => field.Info is { } panel ? Spot.AreaOf(panel, panel.Bounds) : null)),
        "ContinueBattle" => new(Result(LC.POPUP_BUTTON_NEXT), Mood: TonkaMood.Pleased),
        "QuitBattle" => new(Result(LC.POPUP_BUTTON_BACK), Mood: TonkaMood.Pleased, Sight: Spot.Around<RevealedShardView, Node>()),
        "LoseGerkin" => new(Result(LC.POPUP_BUTTON_BACK), Mood: TonkaMood.Alarmed),

        "DragBattleAvatar" => new(Unit(TonkaTutorialStepUIVM.TonkaID), Spot.OnField(field => PlaceArea(field, field.ViewModel.HighlightedPosition))),
        "OpenAvatarDetails" => new(Unit(TonkaTutorialStepUIVM.TonkaID)),
        "SelectAvatarBehaviour" => new(Spot.In<AvatarBehaviourSelector, KitButton>(), Sight: Spot.In<Battlefield, AvatarBehaviourSelector>(), Ring: RingPlace.Narrow),
        "UnlockedTraps" => new(Mood: TonkaMood.Alarmed),
        "OpenTraps" => new(Spot.In<TrapShelfView, RoundButton>(), Mood: TonkaMood.Alarmed),
        "DragBattleTrap" => new(
            Spot.In<TrapShelfView, TrapShelfView.Niche>(niche => niche.Amount > 0),
            Spot.OnField(field => AreaAround(field, Battleground.PlaceOfTrap(Battleground.PositionSlotCount + 2))), TonkaMood.Alarmed),
        "OpenTrapDetails" => new(Spot.OnField(field => DragBattleTrapTutorialStepUIVM.FindTrap(field.ViewModel) is { } trap ? AreaAround(field, trap.Position) : null), Mood: TonkaMood.Alarmed),

        "OpenTrainer" => new(Spot.House(MapBuilding.Trainer)),
        "DragAvatar" => new(
            Spot.In<AvatarTrainerUI, AvatarTrainerSmallListItemView>(card => card.ViewModel.CanDrag), Spot.On(screens => Below<SquadField>(screens))),
        "OpenTrainerDetails" => new(TutorialMinion()),
        "UpgradeAvatarHealth" => new(Upgrade(0), Mood: TonkaMood.Pleased, Sight: Stat(0), Ring: RingPlace.RightEnd),
        "UpgradeAvatarAttack" => new(Upgrade(1), Mood: TonkaMood.Pleased, Sight: Stat(1), Ring: RingPlace.RightEnd),
        "UpgradeAvatarSpecial" => new(Upgrade(3), Mood: TonkaMood.Pleased, Sight: Spot.On(Below<DetailSkillView>), Ring: RingPlace.RightEnd),
        "OpenAvatarArtefacts" => new(Tab(1)),
        "PurchaseArtefactSlot" => new(Spot.In<AvatarArtefactSlotView, UpgradeButton>()),
        "DragArtefact" => new(Spot.In<ArmouryView, ArmouryArtefactListItemView>(), Spot.On(screens => Below<AvatarArtefactSlotView>(screens))),
        "OpenAvatarSpecials" => new(Tab(2), Mood: TonkaMood.Pleased, Sight: Spot.On(Below<DetailCardView>)),
        "RewardRunes" => new(Sight: Spot.On(Below<EvolutionCurrenciesView>)),
        "OpenSpecialSlot" => new(Spot.Button<SpecialInfoView>(LC.AVATARS_SPECIALS_CHOOSE)),
        "SelectAvatarSpecial" => new(Choice(0), Choice(1), IsChoice: true),
        "ExplainSecondSpecial" => new(Spot.On(screens => screens.FindBelow<SpecialInfoView>(onlyActive: true).LastOrDefault()), Mood: TonkaMood.Pleased),

        "OpenShop" => new(Spot.House(MapBuilding.Shop)),
        "OpenShopAvatarTab" => new(Sign(LC.SHOP_TAB_AVATAR)),
        "PurchasePack" => new(Spot.On(screens => Below<ShopItemUI>(screens)), Mood: TonkaMood.Pleased),
        "OpenShopArtefactTab" => new(Sign(LC.SHOP_TAB_ARTEFACT)),
        "PurchaseArtefact" => new(Spot.On(screens => Below<ShopItemUI>(screens))),

        "OpenSpinWheel" => new(Opened(MapBuilding.DailySpin), Sight: Notice()),
        "CollectSpin" => new(Spot.Button<DailySpinUI>(LC.DAILYSPINS_BUTTON_COLLECT), Sight: Wheel()),
        "StartSpin" => new(Spot.Button<DailySpinUI>(LC.DAILYSPINS_BUTTON_SPIN), Mood: TonkaMood.Pleased, Sight: Wheel()),

        "OpenReplicator" => new(Opened(MapBuilding.Replicator), Sight: Notice()),
        "OpenReplicatorSlot" => new(Spot.In<ReplicatorSlotUI, KitButton>()),
        "AssignReplicatorMinion" => new(
            Spot.In<WorkerPicker, AvatarTrainerSmallListItemView>(card => card.ViewModel.CanDrag), Spot.On(screens => Below<ReplicatorSlotDetailUI>(screens)?.Glass)),
        "AddReplicatorCards" => new(Spot.On(screens => Below<ReplicatorSlotDetailUI>(screens)?.PlusButton)),
        "StartReplicator" => new(Spot.Button<ReplicatorSlotDetailUI>(LC.REPLICATOR_SLOT_BUTTON_START), Mood: TonkaMood.Alarmed),

        "OpenTavern" => new(Opened(MapBuilding.Tavern), Mood: TonkaMood.Pleased, Sight: Notice()),
        "OpenTavernMission" => new(Spot.Button<MissionNote>(LC.TAVERN_MISSION_BUTTON_DETAILS)),
        "AssignTavernMinion" => new(
            Spot.In<TavernDetailsUI, AvatarTrainerSmallListItemView>(card => card.ViewModel.CanDrag), Spot.On(screens => Below<MissionRequirementSlotUI>(screens))),
        "StartTavernMission" => new(Spot.Button<TavernDetailsUI>(LC.TAVERN_MISSION_BUTTON_START)),
        "CheckGroupAssignment" => new(Spot.Button<TavernRemoveFromSquadDialog>(LC.POPUP_BUTTON_YES), Sight: Spot.Around<PopupFrame, Node>()),
        "EndTavernMission" => new(Spot.In<MissionNote, KitButton>(), Mood: TonkaMood.Pleased),
        "CollectTavernMission" => new(Spot.Button<MissionNote>(LC.TAVERN_MISSION_BUTTON_COLLECT), Mood: TonkaMood.Pleased),

        "OpenReset" => new(Opened(MapBuilding.Reset), Sight: Notice()),
        "PerformReset" => new(Spot.Button<ResetUI>(LC.RESET_BUTTON_RESET)),

        _ => new(),
    };

    /// <summary>Areas that Tonka should leave visible: what the player has won, or who is fighting.</summary>
    public IEnumerable<(Area Place, float Worth)> FindSights(Views screens)
    {
        // A list and not a lazy query, because more areas are added below before they are counted.
        var dear = screens.FindBelow<ICelebration>(onlyActive: true).SelectMany(part => part.Celebrated).Where(Spot.IsSeen)
            .Select(part => Spot.AreaOf(part, part.Bounds)).ToList();
        // Page counts only if the step has no Sight at all. A Sight that is set but not visible
        // yet adds nothing, and Page doesn't step in for it.
        if ((Sight ?? Page)?.Find(screens) is { } shown)
            dear.Add(shown);
        // If he has to cover a question, its buttons must stay visible.
        dear.AddRange(Spot.Seen<PopupFrame>(screens).SelectMany(question => question.FindBelow<KitButton>(onlyActive: true)).Select(answer => Spot.AreaOf(answer, answer.Bounds)));
        // One dear area is enough to leave the fighters out entirely. In Tonka's sum, a dear area
        // that is a quarter hidden costs 10 * 1.25 = 12.5, while shrinking him and his text as far
        // as possible costs 3 * (2 + 1) = 9, so he shrinks first.
        if (dear.Count > 0)
            return dear.Select(place => (place, Dear));
        // The player's units weigh twice as much as the others. An enemy that is a quarter hidden
        // costs 2 * 1.25 = 2.5, less than one shrink step of 3, but a unit of the player costs 4 *
        // 1.25 = 5, so Tonka shrinks for it. Without a visible battlefield there is nothing to
        // spare.
        return Spot.Seen<Battlefield>(screens).FirstOrDefault() is { } field ? field.World.Units.Select(unit => (AreaOf(field, unit), unit.Source.IsPlayer ? 4f : 2f)) : [];
    }

    /// <summary>The button in the notice about the unlocked building, or the building on the map.</summary>
    static Spot Opened(MapBuilding building) => Spot.FirstOf(Spot.Button<UnlockNotificationPopup>(LC.RAID_REWARDS_NOTIFICATION_GOTO), Spot.House(building));

    /// <summary>
    /// Joins the bounds of the active nodes in the notice. Gives null when no notice is open, which
    /// is also when Opened falls back to the building.
    /// </summary>
    static Spot Notice() => Spot.Around<UnlockNotificationPopup, Node>();

    /// <summary>A button on the result screen of a fight.</summary>
    static Spot Result(string key) => Spot.FirstOf(Spot.Button<VictoryRewardUI>(key), Spot.Button<DefeatRewardUI>(key));

    /// <summary>
    /// The row counts active buttons only, from 0, so a button that appears or disappears further
    /// up shifts the ones after it. With fewer buttons than that the result is null, and the search
    /// goes on.
    /// </summary>
    static Spot Upgrade(int row) => Spot.On(screens => Below<DetailStatView>(screens)?.FindBelow<UpgradeButton>(onlyActive: true).ElementAtOrDefault(row));

    /// <summary>
    /// Uses the same row number as Upgrade, but counts a different type of node. Both lists must
    /// keep the same order, or the bright row and the ringed button no longer belong together.
    /// </summary>
    static Spot Stat(int row) => Spot.On(screens => Below<DetailStatView>(screens)?.FindBelow<DetailStatRowUpgradeButtonView>(onlyActive: true).ElementAtOrDefault(row));

    /// <summary>
    /// The first active Button below the manager stands for the wheel. Spotlight cuts an area out
    /// as a circle if its sides differ by less than 1, so the shape of these bounds matters.
    /// </summary>
    static Spot Wheel() => Spot.In<SpinWheelManager, Button>();

    /// <summary>
    /// Index 0 becomes the target and 1 the goal of the same step, so both must be found in the one
    /// popup.
    /// </summary>
    static Spot Choice(int index) => Spot.On(screens => Below<SpecialSelectionPopupView>(screens)?.FindBelow<UpgradeButton>(onlyActive: true).ElementAtOrDefault(index));

    /// <summary>
    /// Counts active tabs from 0, so the order of the tabs decides which one is meant: 1 for
    /// artefacts, 2 for specials.
    /// </summary>
    static Spot Tab(int index) => Spot.On(screens => Below<AvatarDetailedView>(screens)?.FindBelow<TabUI>(onlyActive: true).ElementAtOrDefault(index));

    /// <summary>
    /// Spot.Button looks only for KitButton, so signs need their own search. The key is translated
    /// during the search and compared with the shown text, which must match exactly.
    /// </summary>
    static Spot Sign(string key) => Spot.In<ShopUI, ShopSign>(sign => sign.FindBelow<LocalizedText>().Any(label => label.Text == Localizer.L(key)));

    /// <summary>In the squad or in the list of minions.</summary>
    static Spot TutorialMinion() => Spot.FirstOf(
        Spot.In<AvatarTrainerUI, SquadMemberView>(member => member.ViewModel.Avatar.ShardId == Tutorial.TutorialAvatarID),
        Spot.In<AvatarTrainerUI, AvatarTrainerSmallListItemView>(card => card.ViewModel.Avatar.ShardId == Tutorial.TutorialAvatarID),
        Spot.In<AvatarTrainerUI, SquadMemberView>());

    /// <summary>
    /// Only the battlefield is remembered, not the unit. The unit is looked up again at each Find,
    /// so the area follows it as it moves and becomes null once it is gone.
    /// </summary>
    static Spot Unit(int shardId) => Spot.OnField(field =>
        field.World.Units.FirstOrDefault(unit => unit.Source is IBattleAvatar { IsPlayer: true } avatar && avatar.ShardId == shardId) is { } found ? AreaOf(field, found) : null);

    /// <summary>
    /// The area stands on the unit's position and reaches up to its top, unlike AreaAround, which
    /// is centred on its point.
    /// </summary>
    static Area AreaOf(Battlefield field, MonoAvatar unit)
    {
        var feet = field.World.FromWorld(unit.Position);
        // Converts units of the drawing, such as UnitWidth and Top, to the size at the current
        // zoom.
        var scale = field.World.Zoom / WorldArt.Unit;
        // With a scale of .5, feet at (400, 100) and a Top of 200, the area goes from (362.5, 100)
        // to (437.5, 200).
        return new(feet - new Vector2(UnitWidth / 2 * scale, 0), feet + new Vector2(UnitWidth / 2, unit.Top) * scale);
    }

    /// <summary>
    /// A negative place means that no position is highlighted. The goal is then missing instead of
    /// pointing at a wrong slot.
    /// </summary>
    static Area? PlaceArea(Battlefield field, int place) => place < 0 ? null : AreaAround(field, Battleground.PlaceOf(place, isPlayer: true));

    static Area AreaAround(Battlefield field, Vector3 place)
    {
        // Only X and Y of the place are used; Z is dropped.
        var middle = field.World.FromWorld(new(place.X, place.Y));
        // The same scale as for units: at .5, half is 37.5, which gives a square of 75 by 75.
        var half = new Vector2(UnitWidth / 2) * field.World.Zoom / WorldArt.Unit;
        return new(middle - half, middle + half);
    }

    /// <summary>
    /// Takes the first active RoundButton of the screen as its back button, so another one placed
    /// before it would be pointed at instead.
    /// </summary>
    static Node? BackButton(Views screens)
    {
        // Runs backwards so that the last suitable screen wins. Overlays and screens in any state
        // other than Visible are passed over. If the chosen screen has no such button the result
        // is null, and the screens before it aren't tried.
        for (var i = screens.Children.Count - 1; i >= 0; i--)
            if (screens.Children[i] is View { IsOverlay: false, Visibility: View.VisibilityState.Visible } screen)
                return screen.FindBelow<RoundButton>(onlyActive: true).FirstOrDefault();
        return null;
    }

    /// <summary>
    /// Spot.IsSeen isn't checked here. If it rejects the node, NodeSpot still returns the node's
    /// area, but searches again at the next Find.
    /// </summary>
    static T? Below<T>(Views screens) where T : Node => screens.FindBelow<T>(onlyActive: true).FirstOrDefault(node => node.IsActive && node.IsShown);
}

/// <summary>
/// Tonka uses the value as an index into his pictures, so the values must run from 0 without gaps.
/// Each name is also part of a picture's path, so a new or renamed mood needs a matching picture.
/// </summary>
enum TonkaMood { Grumbling, Pleased, Alarmed }

/// <summary>A narrow ring touches what is above and below the target, but nothing beside it.</summary>
enum RingPlace { Whole, Narrow, RightEnd }

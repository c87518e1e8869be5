namespace Brindlefog;

/// <summary>Somebody is chosen for a place: the place at the left, and everybody who could work there at the right.</summary>
public sealed partial class BuildingSlotDetailUI : View<BuildingSlotDetailUI.VM>
{
    const float Near = 1.88f, PanelLeft = 700;

    static readonly Vector2 face = new(212, 290);

    readonly Carrier<WorkerCard, WorkerCard.VM> carrier;
    readonly MinionPicker<WorkerCard, WorkerCard.VM> picker;
    readonly RoomPicture room = new() { Scale = new(Near), Pivot = new(0, 1) };
    readonly Image place = new("mine/place-free") { PinnedTo = Anchors.Fill };
    readonly WorkerCard selectedAvatarView;
    readonly Image helmet = new("mine/helmet") { PinnedTo = Anchors.Top, Pivot = new(.5f, .35f), LetsPointerThrough = true, ShownAt = 1 };
    readonly Plate productionPlate;
    readonly DynamicFont avatarProductionText = new(FontStyle.Value) { FontSize = 32 };
    readonly DynamicFont maxCardsUpgradeText = new(FontStyle.Value) { FontSize = 34 };
    readonly PillowButton upgradeButton;
    readonly PillowButton confirmButton;
    readonly Goal chosenLight = new(), listLight = new();

    public BuildingSlotDetailUI()
    {
        carrier = new(this, () => new());
        picker = new(() => Follow(new WorkerCard()));
        selectedAvatarView = Follow(new WorkerCard { PinnedTo = Anchors.Fill });
        selectedAvatarView.SetVerticalStartDrag(true);
        chosenLight.Fill(-22, -22, -22, -22);
        listLight.Fill(-14, -14, -14, -14);
        var chosen = new Node { Size = face, Scale = new(1.14f), Pivot = new(0, 1), Children = [place, selectedAvatarView, helmet, chosenLight, Zone(chosenLight, Choose)] };
        carrier.AddGoal(chosenLight, card => card != ViewModel.SelectedAvatar);
        carrier.AddGoal(listLight, card => card == ViewModel.SelectedAvatar);
        Children =
        [
            new Backdrop("mine/ground") { Above = new(0xff191129), Below = new(0xff1f1638) },
            new Shade(),
            new Sides(
                new Node
                {
                    Size = new(PanelLeft, Sheet.Whole.Y),
                    Children =
                    [
                        room.At(-40, 60),
                        chosen.At(364, 232),
                        (productionPlate = new Plate { Children = [avatarProductionText], MinSize = new(440, 0) }.At(126, 664)),
                        new Row(12) { Children = [new Icon("cards", 64), maxCardsUpgradeText] }.At(52, 790),
                        (upgradeButton = new PillowButton(PillowColor.Green, LC.BUILDING_SLOT_BUTTON_UPGRADE, () => ViewModel.Upgrade()) { Size = new(230, 88), TextSize = 36 }.At(438, 778)),
                        (confirmButton = new PillowButton(PillowColor.Gold, LC.POPUP_BUTTON_CONFIRM, () => ViewModel.ConfirmNewAvatar()) { Size = new(616, 126), TextSize = 54 }.At(52, 906)),
                    ],
                },
                new Panel { Padding = new(24), Children = [new Stack { Children = [picker, listLight, Zone(listLight, _ => ViewModel.RemoveAvatar())] }] }),
            new TopBar(LC.DUNGEON_BUILDING_SLOT_SELECTION_TITLE, () => ViewModel.Close()) { IsBelowPurse = true, HasLantern = false, PinnedTo = Anchors.WholeTop },
        ];
        Follow(vm => picker.Cards.Setup(vm.FilteredItems));
        Follow(vm => ShowChosen(vm.SelectedAvatar));
        Follow(vm => avatarProductionText.Text = vm.ProductionText);
        Follow(vm => maxCardsUpgradeText.Text = vm.MaxCardsUpgradeText);
        Follow(vm => confirmButton.IsEnabled = vm.CanConfirm);
        Follow(vm =>
        {
            upgradeButton.IsEnabled = vm.ShowUpgradeButton;
            upgradeButton.Label.SetLocalizationKey(vm.ShowUpgradeButton ? LC.BUILDING_SLOT_BUTTON_UPGRADE : LC.BUILDING_SLOT_BUTTON_UPGRADE_MAX);
        });
    }

    public override void Setup(VM viewModel)
    {
        room.Makes = viewModel.Makes;
        base.Setup(viewModel);
        picker.Filter.Setup(viewModel.MinionFilterVM);
    }

    WorkerCard Follow(WorkerCard card)
    {
        card.OnClick += (_, vm, _) => ViewModel.ShowDetails(vm);
        return carrier.Follow(card);
    }

    /// <summary>What isn't accepted flies back.</summary>
    DropUI Zone(Goal light, Action<WorkerCard.VM> drop)
    {
        var zone = new DropUI();
        zone.OnDropped += _ =>
        {
            if (carrier.Carried is { } card && light.IsOffered)
                drop(card);
        };
        zone.AddDropBehaviour(light);
        return zone;
    }

    void Choose(WorkerCard.VM card)
    {
        if (card.Avatar.HasTooManyShards)
        {
            // There is a way to make room.
            if (!upgradeButton.IsMoving())
                upgradeButton.PunchRotation(10, .5);
            return;
        }
        carrier.Accept();
        ViewModel.SelectAvatar(card);
        helmet.Position = new(0, 120);
        helmet.MoveTo(Vector2.Zero, .3, Ease.OutBounce);
        selectedAvatarView.PunchScale(.06f, .25);
    }

    void ShowChosen(WorkerCard.VM? chosen)
    {
        selectedAvatarView.Active = helmet.Active = productionPlate.Active = chosen is not null;
        place.Active = chosen is null;
        if (chosen is not null)
            selectedAvatarView.Setup(chosen);
    }

    /// <summary>The place keeps its size, the list takes the rest. A narrow window makes the place smaller.</summary>
    sealed class Sides : Layout
    {
        const float Narrow = 1700;

        readonly Node place, list;

        public Sides(Node place, Node list)
        {
            (this.place, this.list) = (place, list);
            PinnedTo = Anchors.Fill;
            place.Pivot = new(0);
            Children = [place, list];
        }

        protected override Vector2 MeasureChildren(float width) => default;

        protected override void Arrange(Vector2 room)
        {
            var scale = room.X < Narrow ? .78f : 1;
            place.Scale = new(scale);
            Put(place, 0, room.Y - Sheet.Whole.Y, Sheet.Whole with { X = PanelLeft });
            var left = PanelLeft * scale;
            Put(list, left, 140, new(room.X - left - 30, room.Y - 164));
        }
    }

    sealed class Shade : Node
    {
        public Shade()
        {
            LetsPointerThrough = true;
            this.Fill(-600, -600, -600, -600);
        }

        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.Fill(Palette.Night.Faded(.3f * context.Alpha)));
    }
}

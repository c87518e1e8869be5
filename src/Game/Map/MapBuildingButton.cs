namespace Brindlefog;

/// <summary>A building in the valley with its sign, its padlock and its alert.</summary>
public sealed partial class MapBuildingButton : View<MapBuildingButton.VM>
{
    /// <summary>Signs are drawn above everything in the valley.</summary>
    const int AboveValley = 1;

    const float SignTop = -14;

    readonly Door door;
    readonly HousePicture house;
    readonly MapSign sign;
    readonly Node padlock;
    readonly DynamicFont stage;
    readonly MapAlert alert;
    readonly TextButton? gate;
    bool? wasUnlocked;

    /// <summary>The picture changes to this variant in the middle of an animation. Null until the first one is set.</summary>
    int? variant;
    Sequence? variantAnimation;

    public MapBuildingButton(MapBuilding building)
    {
        Building = building;
        Size = Vector2.Zero;
        var (ground, _) = HousePicture.GetPlacement(building);
        Position = new(ground.X, Valley.TotalHeight - ground.Y);
        house = new HousePicture(building);
        sign = new MapSign(NameKeyOf(building)) { PinnedTo = Anchors.Center, Pivot = new(.5f, 1), Position = new(0, SignTop) };
        var nameNode = building == MapBuilding.MainRaid ? gate = CreateGate() : (Node)sign;
        Children =
        [
            (door = new Door(this)),
            house,
            new Node
            {
                PinnedTo = Anchors.Center,
                Size = Vector2.Zero,
                ZIndex = AboveValley,
                Children =
                [
                    nameNode,
                    (padlock = new Node
                    {
                        Size = Vector2.Zero,
                        IgnoresPointer = true,
                        Children =
                        [
                            new Icon("lock", 104) { Position = new(0, 122) },
                            (stage = new DynamicFont(FontStyle.Title1) { FontSize = 36, Color = Palette.Text, Position = new(0, 44) }),
                        ],
                    }),
                ],
            },
        ];
        // Different phases, so that the alerts don't all move at once.
        nameNode.Add(alert = new MapAlert
        {
            PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(4, -2), Phase = (double)building / Enum.GetValues<MapBuilding>().Length,
        });
        Observe(vm => SetUnlocked(vm.IsUnlocked));
        Observe(vm => alert.SetStatus(vm.HasAlert && vm.IsUnlocked));
        Observe(vm => ShowDetail(vm.IsUnlocked ? vm.Detail : ""));
        Observe(vm => gate?.Color = vm.IsDone ? ButtonColor.Grey : ButtonColor.Gold);
        Observe(vm => ChangeVariant(vm.PictureVariant));
        Observe(vm => house.Emblem = vm.Emblem);
    }

    public MapBuilding Building { get; }

    /// <summary>
    /// The clickable area of the house and its sign, relative to the ground in front of its door. For the castle only the gate
    /// counts.
    /// </summary>
    public Rect ClickableArea => gate is not null
        ? new(new(-134, -92), new(134, 92))
        : house.ClickableArea with { Min = house.ClickableArea.Min with { Y = SignTop - 60 } };

    /// <summary>The building was unlocked, and the player hasn't seen it yet.</summary>
    public bool IsNewlyUnlocked { get; private set; }

    /// <summary>Whether a click at this point opens the building.</summary>
    public bool HasDoorAt(Vector2 canvasPoint) => IsActiveInTree && door.Contains(canvasPoint);

    public static string NameKeyOf(MapBuilding building) => building switch
    {
        MapBuilding.MainRaid => LC.MAP_LABEL_MAIN_RAID,
        MapBuilding.EventRaid => LC.MAP_LABEL_EVENT_RAID,
        MapBuilding.Trainer => LC.MAP_LABEL_MINIONS,
        MapBuilding.Dungeon => LC.MAP_LABEL_DUNGEON,
        MapBuilding.Reset => LC.MAP_LABEL_RESET,
        MapBuilding.Shop => LC.MAP_LABEL_SHOP,
        MapBuilding.DailySpin => LC.MAP_LABEL_SPINS,
        MapBuilding.Tavern => LC.MAP_LABEL_TAVERN,
        MapBuilding.Arena => LC.MAP_LABEL_ARENA,
        MapBuilding.Guild => LC.MAP_LABEL_GUILD,
        MapBuilding.Archive => LC.MAP_LABEL_ARCHIVE,
        MapBuilding.Replicator => LC.MAP_LABEL_REPLICATOR,
        MapBuilding.EventRaid_Leaderboard => LC.MAP_LABEL_EVENT_LEADERBOARD,
        MapBuilding.Guild_Leaderboard => LC.MAP_LABEL_GUILD_LEADERBOARD,
        MapBuilding.Arena_Leaderboard => LC.MAP_LABEL_LEADERBOARD,
        _ => throw new ArgumentOutOfRangeException(nameof(building), building, "This building has no sign."),
    };

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        stage.Text = viewModel.LockedMessage;
    }

    /// <summary>The main raid's button, the only highlighted one on the map.</summary>
    TextButton CreateGate() => new(ButtonColor.Gold, LC.MAP_LABEL_MAIN_RAID, () => ViewModel.GoToBuilding())
    {
        PinnedTo = Anchors.Center, Pivot = new(.5f, 1), Position = new(0, 18), TextSize = 44, MinSize = new(268, 0), Sound = ButtonSFX.SoundType.Open,
        IsDefault = true,
    };

    /// <summary>Plays the animation of the padlock coming off.</summary>
    public void PlayUnlockAnimation()
    {
        IsNewlyUnlocked = false;
        padlock.Active = true;
        padlock.Alpha = 1;
        padlock.Position = Vector2.Zero;
        house.SetState(isUnlocked: false);
        new Sequence(this)
            .Wait(.9)
            .Append(padlock.PunchRotation(9, .5))
            .Call(() =>
            {
                Sounds.Play("Reward");
                Add(new ParticleNode("confetti") { PinnedTo = Anchors.Center, Position = new(0, 130), ZIndex = AboveValley });
                house.SetState(isUnlocked: true);
                house.Scale = new(.9f);
                house.ScaleTo(1, .45, Ease.OutBack);
            })
            .Append(padlock.MoveYTo(-130, .45, Ease.InQuad))
            .Join(padlock.FadeTo(0, .45, Ease.InQuad))
            .Then(() => padlock.Active = false)
            .Start();
    }

    void SetUnlocked(bool isUnlocked)
    {
        if (wasUnlocked == isUnlocked)
            return;
        IsNewlyUnlocked = isUnlocked && wasUnlocked is not null;
        wasUnlocked = isUnlocked;
        house.SetState(isUnlocked);
        padlock.Active = !isUnlocked;
        sign.IsLocked = !isUnlocked;
    }

    /// <summary>A change that happened while the map was closed is animated now.</summary>
    protected override void OnActivated()
    {
        base.OnActivated();
        if (variant is { } current && house.PictureVariant != current)
            AnimateVariant();
    }

    /// <summary>If the player leaves before the animation has reached the change, it starts again on return.</summary>
    protected override void OnDeactivated()
    {
        if (house.PictureVariant != variant)
            variantAnimation?.Stop();
    }

    void ChangeVariant(int newVariant)
    {
        var isFirst = variant is null;
        variant = newVariant;
        if (isFirst)
            house.PictureVariant = newVariant;
        else if (IsActiveInTree)
            AnimateVariant();
    }

    /// <summary>Animates the altar's next variant after a delay, because the fog has to clear first.</summary>
    void AnimateVariant()
    {
        variantAnimation = new Sequence(this)
            .Wait(2)
            .Call(() =>
            {
                Sounds.Play("Reward");
                Add(new ParticleNode("confetti") { PinnedTo = Anchors.Center, Position = new(0, 200), ZIndex = AboveValley });
            })
            .Wait(.1)
            .Call(() => house.PictureVariant = variant ?? 0)
            .Append(house.PunchScale(.12f, .5));
        variantAnimation.Start();
    }

    void ShowDetail(string detail)
    {
        // The gate shows its detail where other buttons show a price.
        gate?.Price = detail;
        sign.Detail = detail;
    }

    /// <summary>Receives clicks for the house and its sign.</summary>
    sealed class Door : Button
    {
        readonly MapBuildingButton owner;
        float scale = 1;

        public Door(MapBuildingButton owner)
        {
            this.owner = owner;
            PinnedTo = Anchors.Center;
            Size = Vector2.Zero;
        }

        /// <summary>The castle's sign isn't in the tree, because a gate replaces it.</summary>
        public override bool Contains(Vector2 canvasPoint) =>
            owner.house.ClickableArea.Contains(owner.CanvasToLocal(canvasPoint)) || (owner.sign.IsCreated && owner.sign.Contains(canvasPoint));

        /// <summary>Scrolls to the house, because the tab key can focus one outside the window.</summary>
        public override void OnFocused()
        {
            base.OnFocused();
            FindAncestor<Valley>()?.ScrollTo(owner.Position.X);
        }

        protected override void OnClick()
        {
            ButtonSFX.Play(ButtonSFX.SoundType.Open);
            owner.ViewModel.GoToBuilding();
        }

        protected override void OnStateChanged()
        {
            var newScale = IsPressed ? .97f : IsHovered || IsFocused ? 1.04f : 1;
            if (newScale == scale)
                return;
            scale = newScale;
            owner.house.ScaleTo(scale, .18, Ease.OutBack);
        }
    }
}

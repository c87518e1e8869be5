namespace Brindlefog;

/// <summary>
/// The screen of a fight: first the player places units and traps, then watches. It only displays the fight and advances its
/// time. The rules are in <see cref="Battle"/>.
/// </summary>
public sealed partial class Battlefield : View<Battlefield.VM>
{
    /// <summary>Seconds in which the controls for the placement disappear.</summary>
    const double ClearingTime = .4;

    /// <summary>The information about a unit or trap points this far above the ground, in world units.</summary>
    const float InfoTargetHeight = .6f;

    /// <summary>The referee would hide a face or health bar in this area. In canvas units from the middle of the screen.</summary>
    static readonly Rect behindReferee = new(new(-170, 280), new(170, 540));

    /// <summary>The parts that are only shown before the fight.</summary>
    Node[] preparations = [];

    BossStatusIcons[] bossIcons = [];
    Referee referee = null!;
    TrapShelfView shelf = null!;
    StartButton startButton = null!;
    HasteGlow glow = null!;
    RoundButton backButton = null!;
    TextButton speedButton = null!;
    Image timesUpImage = null!;
    InfoPanel? info;
    Vector2 sizeAtInfoPlacement;
    VM? fight;
    Views? views;

    public Battlefield()
    {
        Observe(vm => ShowPhase(vm.IsBattleStarted));
        Observe(vm => ShowTime(vm.TimerText));
        Observe(vm => ShowHaste(vm.IsHasteMode));
        Observe(vm => backButton.Active = vm.IsBackButtonVisible);
        Observe(vm => ShowSpeed(vm.IsFast));
        Observe(vm => shelf.IsUp = vm.IsTrapShelfVisible);
        Observe(vm => ShowInfo(vm.CurrentOpenAvatarInfoView, vm.IsBehaviourSelectorVisible, vm.CurrentOpenTrapInfoView));
        // Not observed, because this screen is created again behind the result when the player returns from the shop.
        Binding.Register(nameof(VM.IsTimesUp), ShowTimesUp);
    }

    /// <summary>Whether the start button can be clicked because nothing covers it.</summary>
    bool CanClickStart => startButton.IsActiveInTree
        && Stage!.Pointer.HitTest(startButton.CanvasCenter) is { } top
        && (top == startButton || top.FindAncestor<StartButton>() == startButton);

    internal BattleWorld World { get; private set; } = null!;

    /// <summary>The open information about a unit or a trap; null for none.</summary>
    internal InfoPanel? Info => info.Exists() ? info : null;

    public override void Setup(VM viewModel)
    {
        Build(fight = viewModel);
        base.Setup(viewModel);
    }

    public override void Show()
    {
        base.Show();
        // A focus that remains from the previous screen must not trigger anything here.
        Stage?.Keyboard.SetFocus(null);
    }

    /// <summary>Attaches a node to the pointer, above everything else.</summary>
    /// <param name="item">Its origin is the point on which it stands.</param>
    /// <param name="height">The node's height above its origin.</param>
    internal BattleDragPreview CreateDragPreview(Node item, float height)
    {
        var preview = new BattleDragPreview(item, height) { PinnedTo = Anchors.BottomLeft, LayoutScale = World.Zoom / WorldCanvas.UnitsPerWorldUnit };
        Add(preview);
        preview.CanvasPosition = Stage!.Pointer.Position;
        return preview;
    }

    protected override void OnCreated() => views = FindAncestor<Views>();

    /// <summary>Advances the fight before the figures update, because they follow it.</summary>
    protected override void OnUpdate()
    {
        // The units are smaller in a narrow window, and a shelf of full size would cover them.
        if (!World.IsFighting)
            shelf.Scale = new(World.Zoom / WorldCanvas.UnitsPerWorldUnit);
        if (views is { IsPaused: true })
            return;
        if (Stage!.Keyboard.WasPressed(Key.Space) && CanClickStart)
            ViewModel.TryStartBattle();
        ViewModel.UpdateBattle(Stage.Loop.DeltaTime);
        referee.IsCoveringUnit = World.IsHeadIn(behindReferee);
    }

    protected override void OnLateUpdate()
    {
        if (sizeAtInfoPlacement != Size)
            PlaceInfo();
    }

    /// <summary>A fight is never reopened, so its view model is disposed together with the view.</summary>
    protected override void OnDestroyed() => fight?.Dispose();

    void Build(VM vm)
    {
        World = new BattleWorld(vm.Background);
        shelf = new TrapShelfView(vm.TrapShelf, vm.ToggleTrapShelf) { PinnedTo = Anchors.Bottom, Position = new(0, 130), Active = vm.HasTraps };
        var traps = new TrapPlacement(this, vm, shelf);
        SquadPlacement[] squads = [new(this, vm, isPlayer: true), new(this, vm, isPlayer: false)];
        foreach (var niche in shelf.Niches)
            niche.Click.OnClick += _ => vm.ToggleInfo(niche.Id);
        startButton = new StartButton(vm.StartBattle);
        World.Add([.. squads, traps]);
        World.Show(vm.Battle);
        preparations = [.. squads, traps, shelf, startButton];
        SquadHealthBar[] bars =
        [
            CreateHealthBar(vm.PlayerSquad, isPlayer: true, vm.PlayerBattleProfiles?.PlayerProfile),
            CreateHealthBar(vm.EnemySquad, isPlayer: false, vm.PlayerBattleProfiles?.EnemyProfile),
        ];

        bossIcons = vm.EnemySquad.Boss is { } boss ? [new BossStatusIcons(boss)] : [];

        // The transition needs a node of its own, because the player can lower the shelf while it is still moving in.
        var shelfContainer = new Node { PinnedTo = Anchors.Fill, Children = [shelf] };
        backButton = RoundButton.Back(vm.Leave);
        (backButton.PinnedTo, backButton.Position) = (Anchors.TopLeft, new(32, -6));
        Children =
        [
            World,
            (glow = new HasteGlow()),
            .. bars,
            .. bossIcons,
            .. CreatePlayerPictures(vm.PlayerBattleProfiles),
            (referee = new Referee()),
            backButton,
            shelfContainer,
            startButton,
            (speedButton = new TextButton(ButtonColor.Grey, clicked: vm.ToggleSpeed)
            {
                Icon = "speed", PinnedTo = Anchors.BottomRight, Position = new(-24, 20), Size = new(154, Metrics.TallButtonHeight), Active = false,
            }),
            (timesUpImage = new Image("fight/timesup") { PinnedTo = Anchors.Center, Active = false }),
        ];
        AddTransitions(InOutTransition.Edge.Top, [.. bars, referee, backButton]);
        AddTransitions(InOutTransition.Edge.Bottom, shelfContainer, startButton);
    }

    /// <summary>Lets the parts slide in from an edge when the screen opens.</summary>
    static void AddTransitions(InOutTransition.Edge from, params ReadOnlySpan<Node> parts)
    {
        foreach (var part in parts)
            part.Add(new InOutTransition { From = from, To = from, Distance = 320, EnterDuration = .4, ExitDuration = 0 });
    }

    /// <summary>The bar reaches from the window's edge to the referee, or to the player's picture next to him.</summary>
    static SquadHealthBar CreateHealthBar(ISquad squad, bool isPlayer, PublicProfileData? owner) => new(squad, isPlayer, owner?.Name)
    {
        PinnedTo = isPlayer ? Anchors.Of(0, 1, .5f, 1) : Anchors.Of(.5f, 1, 1, 1),
        Pivot = new(isPlayer ? 0 : 1, 1),
        SizeDelta = new(owner is null ? -188 : -310, 60),
        Position = new(isPlayer ? 40 : -40, -26),
    };

    /// <summary>The players' pictures, on both sides of the referee.</summary>
    static PublicProfileDisplay[] CreatePlayerPictures(PlayerBattleProfiles? profiles) =>
        profiles is null ? [] : [CreatePlayerPicture(profiles.PlayerProfile, -204, isOwn: true), CreatePlayerPicture(profiles.EnemyProfile, 204)];

    static PublicProfileDisplay CreatePlayerPicture(PublicProfileData profile, float x, bool isOwn = false)
    {
        var picture = new PublicProfileDisplay(108) { IsOwn = isOwn, PinnedTo = Anchors.Top, Position = new(x, -4) };
        picture.Show(profile);
        return picture;
    }

    void ShowPhase(bool isStarted)
    {
        speedButton.Active = isStarted && ViewModel.CanChangeSpeed;
        referee.SetPhase(isStarted, ViewModel.IsHasteMode);
        foreach (var icons in bossIcons)
            icons.IsFighting = isStarted;
        foreach (var part in preparations)
        {
            // Nothing can be clicked or dragged from now on, even while it is still fading out.
            part.IgnoresPointer = isStarted;
            if (!isStarted)
                continue;
            part.FadeTo(0, ClearingTime).Then(() => part.Active = false);
            if (part is TrapShelfView or StartButton)
                part.MoveYTo(part.Position.Y - 300, ClearingTime, Ease.InBack);
        }
    }

    void ShowTime(string time)
    {
        referee.Time = time;
        if (ViewModel is { IsHasteMode: true, IsBattleOver: false })
            Sounds.Play("Time:Low");
    }

    void ShowHaste(bool isHaste)
    {
        referee.SetPhase(ViewModel.IsBattleStarted, isHaste);
        glow.IsOn = isHaste;
    }

    void ShowSpeed(bool isFast)
    {
        speedButton.Color = isFast ? ButtonColor.Gold : ButtonColor.Grey;
        speedButton.Text = isFast ? "×2" : "×1";
    }

    void ShowTimesUp()
    {
        timesUpImage.Active = true;
        Sounds.Play("Time:Up");
        timesUpImage.Scale = Vector2.Zero;
        new Sequence(timesUpImage)
            .Append(timesUpImage.ScaleTo(1.08f, .35, Ease.OutBack))
            .Append(timesUpImage.PunchRotation(4, 1.2, vibrato: 16))
            .Append(timesUpImage.ScaleTo(0, .3, Ease.InBack))
            .Call(() => timesUpImage.Active = false)
            .Start();
    }

    void ShowInfo(IBattleAvatar? avatar, bool canChooseBehaviour, ITrap? trap)
    {
        info?.Destroy();
        info = avatar is not null ? new AvatarInfoView(avatar, canChooseBehaviour, ViewModel.CloseInfo)
            : trap is not null ? new TrapInfoView(trap, ViewModel.CloseInfo)
            : null;
        if (info is null)
            return;
        Add(info);
        PlaceInfo();
    }

    /// <summary>Places the information next to its unit or trap. Called again when the window changes its size.</summary>
    void PlaceInfo()
    {
        sizeAtInfoPlacement = Size;
        var trap = ViewModel.CurrentOpenTrapInfoView;
        IBattlePlaceable? described = ViewModel.CurrentOpenAvatarInfoView;
        described ??= trap;
        if (!info.Exists() || described is null)
            return;
        var niche = trap is not null && !ViewModel.PlacedTraps.Contains(trap) ? shelf.Niches[trap.ID] : null;
        info.PointAt(niche?.CanvasCenter ?? World.WorldToCanvas(new(described.Position.X, described.Position.Y + InfoTargetHeight)));
    }
}

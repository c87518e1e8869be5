namespace Brindlefog;

/// <summary>
/// The screen of a fight: first the squad is put in order and traps are laid, then it is watched. It only shows the fight and lets
/// its time pass: who hits whom is decided without it.
/// </summary>
public sealed partial class Battlefield : View<Battlefield.VM>
{
    /// <summary>Everything that belongs to the placement goes within this time.</summary>
    const double ClearingTime = .4;

    /// <summary>Whose head is there has him before his face or his life bar. From the middle of the screen.</summary>
    static readonly Area behindReferee = new(new(-170, 280), new(170, 540));

    Node[] preparations = [];
    BossSigns[] bossSigns = [];
    Referee referee = null!;
    TrapShelfView shelf = null!;
    StartButton startButton = null!;
    HasteGlow glow = null!;
    RoundButton backButton = null!;
    PillowButton speedButton = null!;
    Image alarm = null!;
    InfoPanel? info;
    Vector2 infoPlacedIn;
    VM? fight;
    Views? views;

    public Battlefield()
    {
        Follow(vm => ShowPhase(vm.IsBattleStarted));
        Follow(vm => ShowTime(vm.TimerText));
        Follow(vm => ShowHaste(vm.IsHasteMode));
        Follow(vm => backButton.Active = vm.IsBackButtonVisible);
        Follow(vm => ShowSpeed(vm.IsFast));
        Follow(vm => shelf.IsUp = vm.IsTrapShelfVisible);
        Follow(vm => ShowAlarm(vm.IsTimesUp));
        Follow(vm => ShowInfo(vm.CurrentOpenAvatarInfoView, vm.IsBehaviourSelectorVisible, vm.CurrentOpenTrapInfoView));
    }

    /// <summary>Whether the button that starts the fight could be pressed: nothing lies over it.</summary>
    bool IsReady => startButton.IsActive && Stage!.Pointer.FindUnder(startButton.CanvasCenter) is { } top && (top == startButton || top.FindAbove<StartButton>() == startButton);

    internal BattleWorld World { get; private set; } = null!;

    /// <summary>What is open to be read about somebody on the field.</summary>
    internal InfoPanel? Info => info.Exists() ? info : null;

    public override void Setup(VM viewModel)
    {
        Build(fight = viewModel);
        base.Setup(viewModel);
    }

    public override void Show()
    {
        base.Show();
        // What was chosen with the tab key on the screen before is no answer here.
        Stage?.Keys.SetFocus(null);
    }

    /// <summary>Hangs something on the pointer, above everything.</summary>
    /// <param name="thing">Stands on its own 0,0.</param>
    /// <param name="height">How high it reaches above that.</param>
    internal Carried Carry(Node thing, float height)
    {
        var carried = new Carried(thing, height) { PinnedTo = Anchors.BottomLeft, ShownAt = World.Zoom / WorldArt.Unit };
        Add(carried);
        carried.CanvasPosition = Stage!.Pointer.Position;
        return carried;
    }

    protected override void OnCreated() => views = FindAbove<Views>();

    /// <summary>Before the figures move: they follow what happens here.</summary>
    protected override void OnUpdate()
    {
        // In a narrow window it would stand in the way of those who are smaller there.
        if (!World.IsFighting)
            shelf.Scale = new(World.Zoom / WorldArt.Unit);
        if (views is { IsPaused: true })
            return;
        if (Stage!.Keys.WasPressed(Key.Space) && IsReady)
            ViewModel.TryStartBattle();
        ViewModel.UpdateBattle(Stage.Loop.DeltaTime);
        referee.IsInTheWay = World.IsHeadIn(behindReferee);
    }

    protected override void OnLateUpdate()
    {
        if (infoPlacedIn != Size)
            PlaceInfo();
    }

    /// <summary>Nobody comes back to a fight.</summary>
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
            HealthBar(vm.PlayerSquad, isPlayer: true, vm.PlayerBattleProfiles?.PlayerProfile),
            HealthBar(vm.EnemySquad, isPlayer: false, vm.PlayerBattleProfiles?.EnemyProfile),
        ];

        bossSigns = vm.EnemySquad.Boss is { } boss ? [new BossSigns(boss)] : [];

        // Somebody may send the cupboard down while it is still coming in.
        var placeOfShelf = new Node { PinnedTo = Anchors.Fill, Children = [shelf] };
        backButton = RoundButton.Back(vm.Leave);
        (backButton.PinnedTo, backButton.Position) = (Anchors.TopLeft, new(32, -6));
        Children =
        [
            World,
            (glow = new HasteGlow()),
            .. bars,
            .. bossSigns,
            .. Faces(vm.PlayerBattleProfiles),
            (referee = new Referee()),
            backButton,
            placeOfShelf,
            startButton,
            (speedButton = new PillowButton(PillowColor.Grey, clicked: vm.ToggleSpeed)
            {
                Icon = "speed", PinnedTo = Anchors.BottomRight, Position = new(-24, 20), Size = new(154, Measures.TallButtonHeight), Active = false,
            }),
            (alarm = new Image("fight/timesup") { PinnedTo = Anchors.Center, Active = false }),
        ];
        Enter(InOutTransition.Edge.Top, [.. bars, referee, backButton]);
        Enter(InOutTransition.Edge.Bottom, placeOfShelf, startButton);
    }

    /// <summary>The field is there at once, its frame comes in from outside.</summary>
    static void Enter(InOutTransition.Edge from, params ReadOnlySpan<Node> parts)
    {
        foreach (var part in parts)
            part.Add(new InOutTransition { From = from, To = from, Distance = 320, EnterDuration = .4, ExitDuration = 0 });
    }

    /// <summary>From the edge of the window to the referee, or to the picture of the player beside him.</summary>
    static SquadHealthBar HealthBar(ISquad squad, bool isPlayer, PublicProfileData? owner) => new(squad, isPlayer, owner?.Name)
    {
        PinnedTo = isPlayer ? Anchors.Of(0, 1, .5f, 1) : Anchors.Of(.5f, 1, 1, 1),
        Pivot = new(isPlayer ? 0 : 1, 1),
        SizeDelta = new(owner is null ? -188 : -310, 60),
        Position = new(isPlayer ? 40 : -40, -26),
    };

    /// <summary>Beside the referee, who looks from one to the other.</summary>
    static PublicProfileDisplay[] Faces(PlayerBattleProfiles? profiles) =>
        profiles is null ? [] : [Face(profiles.PlayerProfile, -204, isOwn: true), Face(profiles.EnemyProfile, 204)];

    static PublicProfileDisplay Face(PublicProfileData profile, float x, bool isOwn = false)
    {
        var face = new PublicProfileDisplay(108) { IsOwn = isOwn, PinnedTo = Anchors.Top, Position = new(x, -4) };
        face.Show(profile);
        return face;
    }

    void ShowPhase(bool isStarted)
    {
        speedButton.Active = isStarted && ViewModel.CanChangeSpeed;
        referee.Follow(isStarted, ViewModel.IsHasteMode);
        foreach (var signs in bossSigns)
            signs.IsFighting = isStarted;
        foreach (var part in preparations)
        {
            // From now on nobody can be carried or asked, however long the rest is still to be seen.
            part.LetsPointerThrough = isStarted;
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
        referee.Follow(ViewModel.IsBattleStarted, isHaste);
        glow.IsOn = isHaste;
    }

    void ShowSpeed(bool isFast)
    {
        speedButton.Color = isFast ? PillowColor.Gold : PillowColor.Grey;
        speedButton.Text = isFast ? "×2" : "×1";
    }

    void ShowAlarm(bool isTimesUp)
    {
        alarm.Active = isTimesUp;
        if (!isTimesUp)
            return;
        Sounds.Play("Time:Up");
        alarm.Scale = Vector2.Zero;
        new Sequence(alarm)
            .Append(alarm.ScaleTo(1.08f, .35, Ease.OutBack))
            .Append(alarm.PunchRotation(4, 1.2, vibrato: 16))
            .Append(alarm.ScaleTo(0, .3, Ease.InBack))
            .Call(() => alarm.Active = false)
            .Start();
    }

    void ShowInfo(IBattleAvatar? avatar, bool canChoose, ITrap? trap)
    {
        info?.Destroy();
        info = avatar is not null ? new AvatarInfoView(avatar, canChoose, ViewModel.CloseInfo)
            : trap is not null ? new TrapInfoView(trap, ViewModel.CloseInfo)
            : null;
        if (info is null)
            return;
        Add(info);
        PlaceInfo();
    }

    /// <summary>Beside whom it tells about. In another window everybody stands elsewhere.</summary>
    void PlaceInfo()
    {
        infoPlacedIn = Size;
        var trap = ViewModel.CurrentOpenTrapInfoView;
        IBattlePlaceable? shown = ViewModel.CurrentOpenAvatarInfoView;
        shown ??= trap;
        if (!info.Exists() || shown is null)
            return;
        var niche = trap is not null && !ViewModel.PlacedTraps.Contains(trap) ? shelf.Niches[trap.ID] : null;
        info.PointAt(niche?.CanvasCenter ?? World.FromWorld(new(shown.Position.X, shown.Position.Y + .6f)));
    }
}

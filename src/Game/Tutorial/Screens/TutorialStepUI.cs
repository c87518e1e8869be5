namespace Brindlefog;

/// <summary>
/// Tonka explains, and the circle shows where. It finds its control on whatever screen stands there and follows it; he keeps to
/// the corner in which he covers neither it nor the goal.
/// </summary>
public sealed class TutorialStepUI : View<TutorialStepUIViewModel>
{
    const float LeastRadius = 96, LargestRadius = 210, Air = 18;

    const float BirdWidth = 100, GoalAlpha = .7f;

    /// <summary>Longer nobody waits for a control: then a click anywhere goes on.</summary>
    const double Patience = 6;

    /// <summary>To look around, when the splash has gone.</summary>
    const double Arrival = .8;

    /// <summary>Between two looks for what isn't there yet.</summary>
    const double LookPause = .05;

    readonly Spotlight night = new();
    readonly PointingRing ring = new();
    readonly PointingRing goalRing = new() { LetsPointerThrough = true, Alpha = GoalAlpha };
    readonly GuidingBird bird = new();
    readonly Tonka tonka = new();
    readonly RoundButton settings;
    TutorialSpots spots = new();
    Views? screens;
    double untilLook, missingFor, shownFor;
    bool wasSeen, hasBegun;

    public TutorialStepUI()
    {
        // In front of the screens and of whatever popup it speaks of; presents and the purse's questions come later, and above it.
        Layer = Layers.Popups;
        // Where it is on the map, out of the dark.
        settings = new RoundButton(PillowColor.Grey, "settings", () => ViewModel.GoToSettings(), RoundButton.Large)
        {
            PinnedTo = Anchors.TopRight, Position = new(-40, -132), Sound = ButtonSFX.SoundType.Open,
        };
        Children = [night, goalRing, ring, settings, tonka, bird];
        ring.Clicked = Press;
        night.Clicked = GoOn;
        Follow(vm => tonka.Say(vm.Speech, vm.AnimateSpeech));
    }

    /// <summary>What is to be pressed or dragged, on the canvas. For whoever does only what he is shown.</summary>
    public Vector2? Target => ring.Active ? ring.Place.Center : null;

    /// <summary>Where that is to be dragged.</summary>
    public Vector2? Goal => goalRing.Active ? goalRing.Place.Center : null;

    /// <summary>Whether the one is to be dragged to the other, and not only pressed.</summary>
    public bool IsDrag => ViewModel.IsByHand && !IsChoice;

    /// <summary>Whether he still waits for his turn.</summary>
    public bool IsWaiting => !hasBegun;

    /// <summary>Whether there is nothing to press but the words themselves.</summary>
    public bool IsForAnyClick => hasBegun && !ViewModel.IsBusy && !ViewModel.IsQuiet && (ViewModel.Step.Config.HideCircle || missingFor > Patience);

    /// <summary>Who is to choose between two must be able to read: nothing lies over them.</summary>
    bool IsChoice => spots.IsChoice;

    public override void Setup(TutorialStepUIViewModel viewModel)
    {
        spots = TutorialSpots.Of(viewModel);
        (untilLook, missingFor, shownFor, wasSeen, hasBegun) = (0, 0, 0, false, false);
        tonka.Mood = spots.Mood;
        night.LetsHandThrough = viewModel.IsByHand;
        night.LetsClicksThrough = spots.IsChoice;
        ring.LetsPointerThrough = viewModel.IsByHand;
        ring.Control = default;
        (ring.Alpha, goalRing.Alpha) = IsChoice ? (0, 0) : (1, GoalAlpha);
        base.Setup(viewModel);
    }

    protected override void OnCreated() => screens = FindAbove<Views>();

    protected override void OnUpdate()
    {
        if ((IsForAnyClick || !hasBegun) && Stage!.Keys.TakeWayOn(this))
            GoOn();
    }

    protected override void OnLateUpdate()
    {
        if (Visibility != VisibilityState.Visible || screens is null)
            return;
        var config = ViewModel.Step.Config;
        var isAway = ViewModel.IsWelcome && screens.GetTop() is not MapUI.VM;
        KeepsBackKey = !isAway;
        night.Active = !isAway && !ViewModel.IsFree;
        var isPointing = !config.HideCircle && !ViewModel.IsBusy;
        var target = isPointing ? Look(spots.Target) : default;
        // While the control is still on its way there is nothing to say about it.
        missingFor = isPointing && target.Radius <= 0 ? missingFor + Stage!.Loop.RealDeltaTime : 0;
        var isThere = target.Radius > 0 || config.HideCircle || missingFor > Patience;
        hasBegun |= isThere && IsHisTurn();
        if (!hasBegun)
            target = default;
        var goal = target.Radius > 0 ? Look(spots.Goal) : default;
        Point(ring, target);
        Point(goalRing, goal);
        var hasSomethingToSay = hasBegun && isThere && !isAway && !ViewModel.IsBusy;
        (night.Target, night.Goal, night.Page) = (target, goal, isPointing ? spots.Page?.Find(screens) : null);
        night.Sight = hasSomethingToSay ? spots.Sight?.Find(screens) : null;
        night.IsDark = hasSomethingToSay && !ViewModel.IsQuiet && !IsChoice;
        settings.Active = hasSomethingToSay && ViewModel.IsWelcome;
        tonka.Stand(hasSomethingToSay && !config.HideCharacter, Size, target, goal, () => spots.FindSights(screens), IsForAnyClick);
        tonka.Interrupt(screens);
        ShowBird(target, goal, hasSomethingToSay);
    }

    /// <summary>Nobody talks before he can be seen, nor into what is being celebrated.</summary>
    bool IsHisTurn()
    {
        shownFor = IsShown ? shownFor + Stage!.Loop.RealDeltaTime : 0;
        return shownFor > (ViewModel.IsWelcome ? Arrival : 0) && !screens!.FindBelow<ICelebration>(onlyActive: true).Any(part => part.IsCelebrating);
    }

    /// <summary>A click anywhere. Who can't wait hears him at once, then his whole sentence, and only then what comes next.</summary>
    void GoOn()
    {
        if (!hasBegun)
            hasBegun = wasSeen;
        else if (IsForAnyClick && !tonka.FinishSentence())
            Press();
    }

    void Press()
    {
        if (ViewModel.IsBusy)
            return;
        ButtonSFX.Play(ButtonSFX.SoundType.Ok);
        ViewModel.Press();
    }

    Circle Look(Spot? spot)
    {
        if (spot is null)
            return default;
        if (!wasSeen && (untilLook -= Stage!.Loop.RealDeltaTime) > 0)
            return default;
        untilLook = LookPause;
        if (spot.Find(screens!) is not { } area)
        {
            wasSeen = false;
            return default;
        }
        if (!wasSeen || !IsInSight(area))
            spot.Reveal();
        wasSeen = true;
        if (spots.Ring != RingPlace.Whole)
            ring.Control = area;
        if (spots.Ring == RingPlace.RightEnd)
            area = new(area.Center with { Y = area.Min.Y }, area.Max);
        var radius = spots.Ring == RingPlace.Narrow ? area.Size.X / 2 : area.Size.Length() / 2 + Air;
        return new(area.Center, Math.Clamp(radius, LeastRadius, LargestRadius));
    }

    bool IsInSight(Area area) => area.Center.X > 0 && area.Center.Y > 0 && area.Center.X < Size.X && area.Center.Y < Size.Y;

    static void Point(PointingRing ring, Circle place)
    {
        if (!ring.Active && place.Radius > 0)
            ring.Begin();
        ring.Active = place.Radius > 0;
        ring.Place = place;
    }

    void ShowBird(Circle target, Circle goal, bool isThere)
    {
        bird.Active = isThere && !IsChoice && (target.Radius > 0 || tonka.IsThere);
        if (!bird.Active)
            return;
        if (target.Radius <= 0)
        {
            bird.Sit(tonka.Head, tonka.LooksLeft, null);
            return;
        }
        // On the ring, on the side away from the words, and never half out of the window.
        var reach = .72f * target.Radius;
        var isRight = target.Center.X - reach < BirdWidth || (target.Center.X + reach < Size.X - BirdWidth && tonka.IsThere && !tonka.LooksLeft == target.Center.X < Size.X / 2);
        var seat = target.Center + new Vector2(isRight ? reach : -reach, (target.Center.Y + target.Radius > Size.Y ? -1 : 1) * reach + 16);
        bird.Sit(seat, isRight, goal.Radius > 0 && IsDrag ? goal.Center : null);
    }
}

namespace Brindlefog;

/// <summary>
/// Shows a step of the tutorial: Tonka explains it, and a ring marks the control. The ring follows the control on any screen, and Tonka
/// stays in a corner where he covers neither the control nor the goal.
/// </summary>
public sealed class TutorialStepUI : View<TutorialStepUIViewModel>
{
    const float MinRadius = 96, MaxRadius = 210, RingMargin = 18;

    const float BirdWidth = 100, GoalAlpha = .7f;

    /// <summary>Seconds to wait for a missing control. After that, a click anywhere continues.</summary>
    const double SearchTimeout = 6;

    /// <summary>Seconds before the first step, so that the player can look around after the intro.</summary>
    const double WelcomeDelay = .8;

    /// <summary>Seconds between two searches for a control that isn't there yet.</summary>
    const double SearchInterval = .05;

    readonly Spotlight spotlight = new();
    readonly PointingRing ring = new();
    readonly PointingRing goalRing = new() { IgnoresPointer = true, Alpha = GoalAlpha };
    readonly GuidingBird bird = new();
    readonly Tonka tonka = new();
    readonly RoundButton settings;
    TutorialTargets targets = new();
    Views? screens;
    /// <summary>Seconds.</summary>
    double timeToNextSearch, missingFor, shownFor;
    bool isTargetFound, hasBegun;

    public TutorialStepUI()
    {
        // In front of the screens and of the popup that it explains, but behind rewards and the currency bar's questions.
        Layer = Layers.Popups;
        // At the same place as on the map, but in front of the dark.
        settings = new RoundButton(ButtonColor.Grey, "settings", () => ViewModel.GoToSettings(), RoundButton.Large)
        {
            PinnedTo = Anchors.TopRight, Position = new(-40, -132), Sound = ButtonSFX.SoundType.Open,
        };
        Children = [spotlight, goalRing, ring, settings, tonka, bird];
        ring.Clicked = Press;
        spotlight.Clicked = Continue;
        Observe(vm => tonka.Say(vm.Speech, vm.AnimateSpeech));
    }

    /// <summary>Centre of what has to be clicked or dragged, on the canvas. For automated players.</summary>
    public Vector2? Target => ring.Active ? ring.Circle.Center : null;

    /// <summary>Where to drag it, on the canvas.</summary>
    public Vector2? Goal => goalRing.Active ? goalRing.Circle.Center : null;

    /// <summary>Whether the target has to be dragged to the goal, and not only clicked.</summary>
    public bool IsDrag => ViewModel.IsDoneOnScreen && !IsChoice;

    /// <summary>Whether the step hasn't begun yet.</summary>
    public bool IsWaiting => !hasBegun;

    /// <summary>Whether a click anywhere continues.</summary>
    public bool ContinuesOnAnyClick => hasBegun && !ViewModel.IsBusy && !ViewModel.IsInvisible && (ViewModel.Step.Config.HideCircle || missingFor > SearchTimeout);

    /// <summary>Whether the player chooses between two options. Neither a ring nor the bird may cover them, because they have to be read.</summary>
    bool IsChoice => targets.IsChoice;

    public override void Setup(TutorialStepUIViewModel viewModel)
    {
        targets = TutorialTargets.Of(viewModel);
        (timeToNextSearch, missingFor, shownFor, isTargetFound, hasBegun) = (0, 0, 0, false, false);
        tonka.Mood = targets.Mood;
        spotlight.AllowsDrags = viewModel.IsDoneOnScreen;
        spotlight.AllowsClicks = IsChoice;
        ring.IgnoresPointer = viewModel.IsDoneOnScreen;
        ring.ControlBounds = default;
        (ring.Alpha, goalRing.Alpha) = IsChoice ? (0, 0) : (1, GoalAlpha);
        base.Setup(viewModel);
    }

    protected override void OnCreated() => screens = FindAncestor<Views>();

    protected override void OnUpdate()
    {
        if ((ContinuesOnAnyClick || !hasBegun) && Stage!.Keyboard.ConsumeContinue(this))
            Continue();
    }

    protected override void OnLateUpdate()
    {
        if (Visibility != VisibilityState.Visible || screens is null)
            return;
        var config = ViewModel.Step.Config;
        var isInSettings = ViewModel.IsWelcome && screens.GetTop() is not MapUI.VM;
        BlocksBackKey = !isInSettings;
        spotlight.Active = !isInSettings && !ViewModel.AllowsAnyInput;
        var isPointing = !config.HideCircle && !ViewModel.IsBusy;
        var target = isPointing ? Locate(targets.Target) : default;
        missingFor = isPointing && target.Radius <= 0 ? missingFor + Stage!.Loop.RealDeltaTime : 0;
        // Tonka says nothing while the control is still appearing.
        var isReady = target.Radius > 0 || config.HideCircle || missingFor > SearchTimeout;
        shownFor = IsVisibleInTree ? shownFor + Stage!.Loop.RealDeltaTime : 0;
        hasBegun |= isReady && CanBegin;
        if (!hasBegun)
            target = default;
        var goal = target.Radius > 0 ? Locate(targets.Goal) : default;
        ShowRing(ring, target);
        ShowRing(goalRing, goal);
        var isShown = hasBegun && isReady && !isInSettings && !ViewModel.IsBusy;
        (spotlight.Target, spotlight.Goal, spotlight.ClickableArea) = (target, goal, isPointing ? targets.ClickableArea?.Find(screens) : null);
        spotlight.BrightArea = isShown ? targets.BrightArea?.Find(screens) : null;
        spotlight.IsDark = isShown && !ViewModel.IsInvisible && !IsChoice;
        settings.Active = isShown && ViewModel.IsWelcome;
        tonka.UpdatePlacement(isShown && !config.HideCharacter, Size, target, goal, () => targets.FindImportantAreas(screens), ContinuesOnAnyClick);
        tonka.HideOtherBubbles(screens);
        ShowBird(target, goal, isShown);
    }

    /// <summary>Tonka talks neither before the step is visible nor during a celebration.</summary>
    bool CanBegin => shownFor > (ViewModel.IsWelcome ? WelcomeDelay : 0)
        && !screens!.FindDescendants<ICelebration>(onlyActive: true).Any(part => part.IsCelebrating);

    /// <summary>Called for a click anywhere. The first lets Tonka begin, the next completes his sentence, the third continues.</summary>
    void Continue()
    {
        if (!hasBegun)
            hasBegun = isTargetFound;
        else if (ContinuesOnAnyClick && !tonka.FinishSentence())
            Press();
    }

    void Press()
    {
        if (ViewModel.IsBusy)
            return;
        ButtonSFX.Play(ButtonSFX.SoundType.Ok);
        ViewModel.Press();
    }

    /// <summary>Finds the circle around a control, and scrolls to the control if necessary. The radius is 0 while it isn't there.</summary>
    Circle Locate(ScreenTarget? screenTarget)
    {
        if (screenTarget is null)
            return default;
        if (!isTargetFound && (timeToNextSearch -= Stage!.Loop.RealDeltaTime) > 0)
            return default;
        timeToNextSearch = SearchInterval;
        if (screenTarget.Find(screens!) is not { } area)
        {
            isTargetFound = false;
            return default;
        }
        if (!isTargetFound || !IsOnCanvas(area))
            screenTarget.Reveal();
        isTargetFound = true;
        if (targets.Ring != RingPlace.Whole)
            ring.ControlBounds = area;
        if (targets.Ring == RingPlace.RightEnd)
            area = new(area.Center with { Y = area.Min.Y }, area.Max);
        var radius = targets.Ring == RingPlace.Narrow ? area.Size.X / 2 : area.Size.Length() / 2 + RingMargin;
        return new(area.Center, Math.Clamp(radius, MinRadius, MaxRadius));
    }

    bool IsOnCanvas(Rect area) => area.Center.X > 0 && area.Center.Y > 0 && area.Center.X < Size.X && area.Center.Y < Size.Y;

    static void ShowRing(PointingRing ring, Circle circle)
    {
        if (!ring.Active && circle.Radius > 0)
            ring.Begin();
        ring.Active = circle.Radius > 0;
        ring.Circle = circle;
    }

    void ShowBird(Circle target, Circle goal, bool isShown)
    {
        bird.Active = isShown && !IsChoice && (target.Radius > 0 || tonka.IsThere);
        if (!bird.Active)
            return;
        if (target.Radius <= 0)
        {
            bird.UpdatePosition(tonka.Head, tonka.LooksLeft, goal: null);
            return;
        }
        // Diagonally above the target, on its ring. On the left, or on the right if Tonka stands on the same side of the window as the target.
        // Always inside the window.
        var distance = .72f * target.Radius;
        var isTargetOnRight = target.Center.X >= Size.X / 2;
        var isTonkaOnSameSide = tonka.IsThere && tonka.LooksLeft == isTargetOnRight;
        var isRight = target.Center.X - distance < BirdWidth || (target.Center.X + distance < Size.X - BirdWidth && isTonkaOnSameSide);
        var isBelow = target.Center.Y + target.Radius > Size.Y;
        var position = target.Center + new Vector2(isRight ? distance : -distance, (isBelow ? -distance : distance) + 16);
        bird.UpdatePosition(position, looksLeft: isRight, goal.Radius > 0 && IsDrag ? goal.Center : null);
    }
}

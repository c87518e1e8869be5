namespace Gallery;

/// <summary>A simulated player who does only what the tutorial shows, takes rewards, and otherwise fights.</summary>
/// <param name="stage">The stage of the game.</param>
/// <param name="screens">An ancestor of all screens of the game.</param>
/// <param name="getGame">Gets the current game.</param>
sealed class TutorialBot(TestStage stage, Func<Node> screens, Func<(Features Features, MapUI.VM Map)> getGame)
{
    /// <summary>The steps shown so far, in order.</summary>
    public List<TutorialStep> Steps { get; } = [];

    /// <summary>Called for each new step when its animation has ended.</summary>
    public Action<TutorialStep>? StepShown { get; init; }

    /// <summary>Seconds of the game.</summary>
    public double Time => stage.Loop.RealTime;

    public int Clicks { get; private set; }

    /// <summary>The step that is shown now, or null.</summary>
    public TutorialStepUI? Shown => screens().FindDescendants<TutorialStepUI>(onlyActive: true).FirstOrDefault(IsOpen);

    Tutorial Tutorial => getGame().Features.Tutorial;

    MapUI.VM Map => getGame().Map;

    public void PlayUntil(Func<bool> isDone, int atMost = 400)
    {
        for (var i = 0; !isDone(); i++)
        {
            if (i >= atMost)
                throw new TimeoutException($"The tutorial is stuck at {Tutorial.CurrentStep}. The last steps: {string.Join(", ", Steps.TakeLast(12))}");
            Act();
        }
    }

    /// <summary>Does one click or drag, and waits a second for its effect.</summary>
    public void Act()
    {
        if (Shown is { IsWaiting: true } && !TakeReward())
        {
            stage.Wait(1);
            return;
        }
        if (Tutorial.CurrentStep is { } step && Steps.LastOrDefault() != step)
        {
            Steps.Add(step);
            StepShown?.Invoke(step);
        }
        if (!TakeReward() && !FollowCircle() && !Tutorial.IsInTutorial)
            Fight();
        stage.Wait(1);
    }

    static bool IsOpen(View view) => view.Visibility == View.VisibilityState.Visible;

    static TextButton? FindTakeButton(View reward) =>
        reward.FindDescendants<TextButton>().FirstOrDefault(button => button.Text == Localizer.L(LC.POPUP_BUTTON_TAKE));

    static TextButton FindGoldButton(Node screen) => screen.FindDescendants<TextButton>(onlyActive: true).First(button => button.Color == ButtonColor.Gold);

    T? FindOpen<T>() where T : View => screens().FindDescendants<T>(onlyActive: true).FirstOrDefault(IsOpen);

    bool TakeReward()
    {
        if (screens().FindDescendants<View>(onlyActive: true).LastOrDefault(view => view is IRewardDialog && IsOpen(view)) is not { } reward)
            return false;
        // A card has no button before a click turns it.
        Click(FindTakeButton(reward) is { IsVisibleInTree: true } take ? take.CanvasCenter : new(stage.Root.Size.X / 2, 620));
        return true;
    }

    bool FollowCircle()
    {
        if (Shown is not { } shown)
            return false;
        if (shown.Target is { } target && shown.IsDrag)
        {
            if (shown.Goal is { } goal)
            {
                stage.Drag(target, goal);
                stage.Release();
                Clicks++;
            }
        }
        else if (shown.Target is { } button)
            Click(button);
        else if (shown.ContinuesOnAnyClick)
            Click(new(700, 500));
        return true;
    }

    void Fight()
    {
        if (screens().FindDescendants<View>(onlyActive: true).FirstOrDefault(view => view is VictoryRewardUI or DefeatRewardUI && IsOpen(view)) is { } result)
            Click(FindGoldButton(result).CanvasCenter);
        else if (FindOpen<Battlefield>() is { } battlefield)
        {
            if (!battlefield.ViewModel.IsBattleStarted)
                Click(FindGoldButton(battlefield).CanvasCenter);
        }
        else if (FindOpen<MainRaidUI>() is { } road)
            Click(FindGoldButton(road.FindDescendants<RaidStageUI>().Single()).CanvasCenter);
        else if (FindOpen<MapUI>() is not null)
            Map.GoToRaids();
        else
            Map.GoToMap();
    }

    void Click(Vector2 point)
    {
        stage.Click(point);
        Clicks++;
    }
}

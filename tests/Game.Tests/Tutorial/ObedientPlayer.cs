/*
 * Drives a TestSession through its views, the way a player would, with PlayUntil repeating Act
 * until a condition holds. Act notes the current step, then looks for a present, then for a
 * circle, and fights only if there was neither and no tutorial is running. The views are searched
 * anew on each turn, so screens may come and go in between.
 */
namespace Brindlefog.Tests;

/// <summary>
/// Does what the circle shows, takes what is given, and nothing else. When nobody tells him anything he fights on.
/// </summary>
sealed class ObedientPlayer(TestSession game)
{
    /// <summary>What was shown, in order.</summary>
    public List<string> Steps { get; } = [];

    /// <summary>Seconds of the game.</summary>
    public double Time => game.Stage.Loop.RealTime;

    /// <summary>
    /// A drag counts as one. Fight's direct calls to the map don't count.
    /// </summary>
    public int Clicks { get; private set; }

    public TutorialStepUI? Shown => game.UI.FindBelow<TutorialStepUI>(onlyActive: true).FirstOrDefault(IsOpen);

    Tutorial Tutorial => game.Run.Features.Tutorial;

    Battlefield? Field => game.UI.FindBelow<Battlefield>(onlyActive: true).FirstOrDefault(IsOpen);

    /// <summary>Plays until something holds.</summary>
    public void PlayUntil(Func<bool> isDone, int atMost = 400)
    {
        for (var i = 0; !isDone(); i++)
        {
            Assert.True(i < atMost, $"He doesn't get any further than {Tutorial.CurrentStep}: {string.Join(", ", Steps.TakeLast(12))}");
            Act();
        }
    }

    /// <summary>One click or one drag, and a second to look at what comes of it.</summary>
    public void Act()
    {
        // A step can last for several turns and is noted once, unless another one came in between.
        if (Tutorial.CurrentStep is { } step && Steps.LastOrDefault() != step.ToString())
            Steps.Add(step.ToString());
        if (!TakePresent() && !FollowCircle() && !Tutorial.IsInTutorial)
            Fight();
        game.Stage.Wait(1);
    }

    static bool IsOpen(View view) => view.Visibility == View.VisibilityState.Visible;

    static PillowButton? TakeButton(View present) =>
        present.FindBelow<PillowButton>().FirstOrDefault(button => button.Text == Localizer.L(LC.POPUP_BUTTON_TAKE));

    bool TakePresent()
    {
        if (game.UI.FindBelow<View>(onlyActive: true).LastOrDefault(view => IsOpen(view) && TakeButton(view) is not null) is not { } present)
            return false;
        // If the button exists but isn't shown, the click goes to the lower middle of the canvas
        // instead.
        Click(TakeButton(present) is { IsShown: true } take ? take.CanvasCenter : new(game.Stage.Root.Size.X / 2, 620));
        return true;
    }

    /// <summary>
    /// Returns true even if there was nothing to click, so that he waits while a step is shown
    /// instead of starting a fight.
    /// </summary>
    bool FollowCircle()
    {
        if (Shown is not { } shown)
            return false;
        if (shown.Target is { } target && shown.ViewModel.IsByHand && shown.Goal is { } goal)
        {
            // This step has a goal too, but it wants a click on the target instead of a drag.
            if (shown.ViewModel.Step.Config.StepClass == "SelectAvatarSpecial")
                Click(target);
            else
            {
                game.Stage.Drag(target, goal);
                game.Stage.Release();
                Clicks++;
            }
            return true;
        }
        if (shown.Target is { } button)
            Click(button);
        else if (shown.IsForAnyClick)
            Click(new(700, 500));
        return true;
    }

    /// <summary>
    /// A result comes first, then the start button, then the way to the next stage. Once the battle
    /// has started no branch applies, and he just lets Act pass the time.
    /// </summary>
    void Fight()
    {
        if (game.UI.FindBelow<View>(onlyActive: true).FirstOrDefault(view => view is VictoryRewardUI or DefeatRewardUI && IsOpen(view)) is { } result)
            Click(result.FindBelow<PillowButton>(onlyActive: true).First(button => button.Color == PillowColor.Gold).CanvasCenter);
        else if (Field is { ViewModel.IsBattleStarted: false } field)
            Click(field.FindBelow<PillowButton>(onlyActive: true).First(button => button.Text == Localizer.L(LC.RAID_BUTTON_BATTLE)).CanvasCenter);
        else if (Field is null && game.UI.FindBelow<MainRaidUI>(onlyActive: true).FirstOrDefault(IsOpen) is { } road)
            Click(road.FindBelow<RaidStageUI>().Single().FindBelow<PillowButton>(onlyActive: true).First().CanvasCenter);
        else if (Field is null && game.UI.FindBelow<MapUI>(onlyActive: true).FirstOrDefault(IsOpen) is not null)
            game.Run.Map.GoToRaids();
        else if (Field is null)
            game.Run.Map.GoToMap();
    }

    void Click(Vector2 point)
    {
        game.Stage.Click(point);
        Clicks++;
    }
}

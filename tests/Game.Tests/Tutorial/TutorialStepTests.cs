/*
 * Confronts single tutorial steps with input, window sizes and saves that the obedient player
 * wouldn't produce himself. Most tests let him play up to a certain step, often through Reach,
 * then interfere by mouse, key or view model and look at which step is current afterwards. Lessons
 * are told apart by Index.Step and the steps within them mostly by StepClass.
 */
using Gallery;

namespace Brindlefog.Tests;

public sealed class TutorialStepTests
{
    /// <summary>
    /// Proportions of 4:3, 7:3 and 16:9. The last entry is the size with which the game starts, so
    /// the keys and clicks that follow the resizing meet the usual layout.
    /// </summary>
    static readonly (int Width, int Height)[] windows = [(480, 360), (840, 360), (640, 360)];

    public static TheoryData<int> Lessons => TutorialWalkthroughTests.Lessons;

    /// <summary>
    /// Resizes the window, presses keys that would close the screen or move the focus, and clicks beside the ring. The step must stay,
    /// and its ring must remain visible.
    /// </summary>
    [Theory]
    [MemberData(nameof(Lessons))]
    public void A_tutorial_step_ignores_resizing_and_input_outside_the_highlighted_control(int number)
    {
        var lesson = Lesson.Of(number);
        using var game = new TutorialGame(lesson.Save(), 640, 360);
        var stage = game.Stage;
        // Set before Begin and PlayUntil, because the checks happen inside this callback while
        // those two advance the game.
        game.StepShown = step =>
        {
            // Rewards and fights have no ring.
            if (step.Index.Step != number || step.Config is { HideCharacter: true, HideCircle: true })
                return;
            stage.Wait(3);
            foreach (var (width, height) in windows)
            {
                stage.Window.Resize(width, height);
                stage.Wait(.3);
                if (game.Player.Shown is { Target: { } target })
                    Assert.True(new Rect(Vector2.Zero, stage.Root.Size).Contains(target), $"{step} points at {target}, outside the window");
            }
            // A stray click would rightly advance such a step, so only the resizing can be tested
            // with it.
            if (game.Player.Shown is not { } shown || shown.ContinuesOnAnyClick)
                return;
            stage.PressKey(Key.Escape);
            stage.PressKey(Key.Tab);
            // A position is used only if it is more than 220 units away from the ring and from the
            // goal, if there is one. With a ring at (960, 400), for example, (960, 540) is 140
            // away and left out, while (100, 60) is about 925 away and clicked.
            foreach (var position in (Vector2[])[new(100, 60), new(1500, 1040), new(960, 540)])
                if (shown.Target is { } target && IsBeside(position, target) && (shown.Goal is not { } goal || IsBeside(position, goal)))
                    stage.Click(position);
            stage.Wait(.5);
            Assert.Equal(step, game.Features.Tutorial.CurrentStep);
            Assert.NotNull(game.Player.Shown?.Target);
            static bool IsBeside(Vector2 position, Vector2 ringCenter) => Vector2.Distance(position, ringCenter) > 220;
        };
        lesson.Begin?.Invoke(game);
        game.Player.PlayUntil(() => game.Features.Tutorial.IsStepComplete(new(number, 0)), atMost: 120);
    }

    /// <summary>The profile is where players switch to an existing account.</summary>
    [Fact]
    public void Players_can_open_their_profile_before_the_first_lesson_and_then_continue_with_it()
    {
        using var game = new TutorialGame(new());
        var stage = game.Stage;
        stage.Wait(2);
        // Kept in a variable because the stack of screens outlasts the single step view, and the
        // test must ask it for the top screen later.
        var screens = game.Player.Shown!.FindAncestor<Views>()!;
        // Single also fails if the step view ever gets a second active round button, as the test
        // couldn't tell which one opens the settings.
        stage.Click(game.Player.Shown.FindDescendants<RoundButton>(onlyActive: true).Single());
        stage.Wait(1);
        Assert.IsType<SettingsUI.VM>(screens.GetTop()).GoToProfile();
        stage.Wait(1);
        stage.Click(new Vector2(960, 540));

        // Two presses lead back to the map, by way of the profile and the settings.
        stage.PressKey(Key.Escape);
        stage.Wait(1);
        stage.PressKey(Key.Escape);
        stage.Wait(1);
        Assert.IsType<MapUI.VM>(screens.GetTop());
        // There is nothing left to close now. The key must neither leave the map nor advance the
        // first step.
        stage.PressKey(Key.Escape);
        Assert.Equal((true, new TutorialStepIndex(0, 0)), (game.Player.Shown.ContinuesOnAnyClick, game.Features.Tutorial.CurrentStep!.Index));
        game.Player.PlayUntil(() => game.Features.Tutorial.CurrentStep?.Index != new TutorialStepIndex(0, 0));
    }

    /// <summary>Only dragging needs the mouse.</summary>
    [Fact]
    public void The_Enter_key_advances_the_tutorial_up_to_the_first_step_that_needs_dragging()
    {
        using var game = new TutorialGame(new());
        // The limit of 20 seconds ends the loop if a step doesn't react to the key. The assertion
        // then names the step where it got stuck.
        while (game.Player.Shown is not { IsDrag: true } && game.Player.Time < 20)
        {
            game.Stage.PressKey(Key.Enter);
            game.Stage.Wait(.5);
        }
        Assert.Equal("DragAvatar", game.Features.Tutorial.CurrentStep!.Config.StepClass);
    }

    [Fact]
    public void The_first_click_completes_the_text_of_Tonka_and_only_the_second_one_continues()
    {
        using var game = new TutorialGame(new());
        game.Stage.WaitUntil(() => game.Player.Shown is { ContinuesOnAnyClick: true });
        // Must stay shorter than the time the text needs to appear. Otherwise the first click
        // would already continue, and the sub-step would be 1 too early.
        game.Stage.Wait(.5);
        game.Stage.Click(new Vector2(700, 500));
        Assert.Equal(0, game.Features.Tutorial.CurrentStep!.Index.SubStep);
        game.Stage.Click(new Vector2(700, 500));
        Assert.Equal(1, game.Features.Tutorial.CurrentStep!.Index.SubStep);
    }

    [Fact]
    public void The_tutorial_waits_for_the_victory_animation_unless_the_player_clicks()
    {
        using var game = new TutorialGame(new());
        game.Player.PlayUntil(() => game.Features.Tutorial.CurrentStep?.Config.StepClass == "QuitBattle");
        var screens = game.Player.Shown!.FindAncestor<Views>()!;
        // Active particles show that the animation is running. A second later the ring must still
        // be missing, so that its appearance after the click can be put down to the click.
        game.Stage.WaitUntil(() => screens.FindDescendants<ParticleNode>(onlyActive: true).Any());
        game.Stage.Wait(1);
        Assert.Null(game.Player.Shown.Target);
        game.Stage.Click(new Vector2(700, 500));
        game.Stage.Wait(.5);
        Assert.NotNull(game.Player.Shown.Target);
    }

    /// <param name="isWorn">Whether a minion already wears the artefact. Otherwise it is in the armoury.</param>
    /// <param name="next">The step with which the lesson begins. Null if nothing is left to do.</param>
    [Theory]
    [InlineData(false, "OpenTrainer")]
    [InlineData(true, null)]
    public void Steps_of_the_artefact_lesson_that_the_player_has_already_done_are_skipped(bool isWorn, string? next)
    {
        var save = Lesson.Of(5).Save();
        // The same artefact goes either to the second minion or to the armoury, so the two cases
        // differ only in whether it still has to be put on.
        var artefacts = isWorn ? save.Avatars.Avatars[1].Artefacts : save.Artefacts.Artefacts;
        artefacts.Add(new("a;b;c;d", 0, Rarity.Common, 1, 1, 1, 1, 1));
        using var game = new TutorialGame(save);
        // Nothing has been played yet, so the finished steps must have been skipped while the game
        // was being set up.
        Assert.Equal(next, game.Features.Tutorial.CurrentStep?.Config.StepClass);
    }

    /// <summary>The steps after the screen of the replicator was closed: one needs three clicks, the other one.</summary>
    [Fact]
    public void Impossible_steps_are_skipped_even_if_they_need_several_clicks()
    {
        using var game = new TutorialGame(Lesson.Of(14).Save());
        var tutorial = game.Features.Tutorial;
        // Activates the step directly instead of playing up to it. No time passes before the
        // assertion, so the skipping must happen within this call and go on past each impossible
        // step until the text.
        tutorial.Activate(tutorial.Steps.First(step => step.Config.StepClass == "AddReplicatorCards").Index);
        Assert.Equal("TutorialText", tutorial.CurrentStep?.Config.StepClass);
    }

    [Fact]
    public void Repeated_clicks_give_the_runes_of_the_tutorial_only_once()
    {
        using var game = Reach(10, "RewardRunes");
        // The clicks follow each other without a wait, so the later ones arrive while the first is
        // still taking effect.
        for (var i = 0; i < 4; i++)
            game.Stage.Click(new Vector2(700, 500));
        game.Player.PlayUntil(() => game.Features.Tutorial.CurrentStep?.Config.StepClass == "SelectAvatarSpecial");
        // The gift is the price of exactly one unlock. It is compared when the specialization is
        // about to be selected, before anything is spent, so a second gift would show as a higher
        // balance.
        Assert.Equal(game.Features.Config.Avatars.Specialization.UnlockCostMultiplier, game.Features.Save.Currency.EvolutionBlue);
    }

    /// <summary>The ghost beside the wheel has a speech bubble too.</summary>
    [Fact]
    public void Other_speech_bubbles_are_hidden_while_Tonka_speaks()
    {
        using var game = Reach(13, "CollectSpin");
        var screens = game.Player.Shown!.FindAncestor<Views>()!;
        game.Stage.Wait(1);
        Assert.Equal([true], Speakers());

        // Plays on to a step in which Tonka is silent, where the other bubble must have come back.
        game.Player.PlayUntil(() => game.Features.Tutorial.CurrentStep?.Config.StepClass == "CloseView");
        game.Stage.Wait(1);
        Assert.Equal([false], Speakers());

        // Gives one value for each visible bubble: true if it belongs to the tutorial, false if to
        // another screen. So [true] means that only Tonka speaks. The query runs anew on each call
        // and thus sees the current state.
        IEnumerable<bool> Speakers() => screens.FindDescendants<SpeechBubble>(onlyActive: true)
            .Where(bubble => bubble.IsVisibleInTree).Select(bubble => bubble.FindAncestor<TutorialStepUI>() is not null);
    }

    /// <summary>Tonka has just told them to do so.</summary>
    [Fact]
    public void Players_can_make_their_minions_cheer_in_the_first_fight_of_the_tutorial()
    {
        using var game = Reach(0, "WatchBattle");
        var world = game.Player.Shown!.FindAncestor<Views>()!.FindDescendants<BattleWorld>().Single();
        // Single relies on the player having just one minion in this first fight.
        var own = world.FindDescendants<MonoAvatar>().Single(unit => unit.Source.IsPlayer);
        // Clicks are given in canvas coordinates, so the position in the world has to be
        // converted.
        game.Stage.Click(world.WorldToCanvas(own.Position));
        Assert.Contains(own.Source.Effects, effect => effect.Type == EffectType.Cheering);
    }

    /// <summary>The losses and gains of a reset fill most of the screen.</summary>
    [Fact]
    public void Tonka_does_not_cover_the_reset_bonuses_that_he_explains()
    {
        using var game = Reach(16, "TutorialText");
        game.Stage.Wait(1);
        var shown = game.Player.Shown!;
        var bubble = shown.FindDescendants<SpeechBubble>(onlyActive: true).Single();
        var screen = shown.FindAncestor<Views>()!.FindDescendants<ResetUI>().Single();
        var lowestLabels = screen.FindDescendants<LocalizedText>().Where(label => label.Text == Localizer.L(LC.RESET_GOLD_BONUS));
        // Y grows downwards, so the centre of the label must lie below the lower edge of the
        // bubble. The edge is converted from the bubble's own coordinates to make the two
        // comparable.
        Assert.All(lowestLabels, label => Assert.True(label.CanvasCenter.Y > bubble.LocalToCanvas(bubble.Bounds.Max).Y));
    }

    /// <summary>Traps can also be placed among the enemies and between the squads.</summary>
    [Theory]
    [InlineData(21, false)]
    [InlineData(22, true)]
    [InlineData(43, true)]
    [InlineData(44, true)]
    public void The_trap_lesson_accepts_a_trap_anywhere_except_among_the_minions_of_the_player(int slot, bool isAccepted)
    {
        using var game = Reach(12, "DragBattleTrap");
        // Places the trap through the view model, which allows exact slots. The border lies
        // between 21, where the lesson must not go on, and 22, where it must.
        game.Player.Shown!.FindAncestor<Views>()!.GetFromStack<Battlefield.VM>()!.TryPlaceTrap(0, slot);
        Assert.Equal(isAccepted, game.Features.Tutorial.CurrentStep?.Config.StepClass == "OpenTrapDetails");
    }

    /// <summary>The shelf is empty then, and everything except the highlighted trap is blocked.</summary>
    [Fact]
    public void The_trap_lesson_continues_after_all_traps_were_placed_on_the_wrong_side()
    {
        using var game = Reach(12, "DragBattleTrap");
        var field = game.Player.Shown!.FindAncestor<Views>()!.GetFromStack<Battlefield.VM>()!;
        // Two placements succeed and the third fails, which proves that the shelf is empty. The
        // order matters, because && stops at the first failure.
        Assert.True(field.TryPlaceTrap(0, 20) && field.TryPlaceTrap(0, 21) && !field.TryPlaceTrap(0, 19));
        // The small limit makes sure that the lesson recovers within a few actions.
        game.Player.PlayUntil(() => game.Features.Tutorial.CurrentStep?.Config.StepClass == "OpenTrapDetails", atMost: 10);
    }

    [Fact]
    public void A_filter_that_hides_all_minions_is_removed_when_the_tutorial_asks_to_drag_one()
    {
        using var game = Reach(4, "OpenTrainer");
        // Set before the trainer is opened, so that the list would be empty when the drag is asked
        // for.
        game.Map.Trainer.SquadSetupViewModel.MinionFilterVM.AvatarFaction = AvatarFaction.Elementals;
        var squad = game.Features.Avatars.RaidAvatars.Count();
        game.Player.PlayUntil(() => game.Features.Tutorial.CurrentStep?.Config.StepClass == "CloseView");
        // One more minion in the squad shows that the drag really took place and the step wasn't
        // just skipped.
        Assert.Equal(squad + 1, game.Features.Avatars.RaidAvatars.Count());
    }

    /// <summary>Nothing covers the start button during a drag.</summary>
    [Theory]
    [InlineData(1, "DragBattleAvatar", "WatchBattle")]
    [InlineData(12, "DragBattleTrap", null)]
    public void A_lesson_about_placement_continues_if_the_player_starts_the_fight_during_a_drag(int number, string stepClass, string? next)
    {
        using var game = Reach(number, stepClass);
        // A step can be shown before it has a ring, and the drag below needs the position of the
        // ring.
        game.Stage.WaitUntil(() => game.Player.Shown is { Target: not null });
        // Drag leaves the button held down, so the space key starts the fight in the middle of the
        // drag. The button is released only after that.
        game.Stage.Drag(game.Player.Shown!.Target!.Value, new Vector2(960, 900));
        game.Stage.PressKey(Key.Space);
        game.Stage.Release();
        Assert.Equal((true, next), (game.Map.MainRaid.IsInBattle, game.Features.Tutorial.CurrentStep?.Config.StepClass));
    }

    [Fact]
    public void The_trap_shelf_cannot_be_closed_while_the_tutorial_asks_for_a_trap()
    {
        using var game = Reach(12, "DragBattleTrap");
        var field = game.Player.Shown!.FindAncestor<Views>()!.GetFromStack<Battlefield.VM>()!;
        // Calls the view model directly, so the refusal must come from there and not from a
        // blocked button.
        field.ToggleTrapShelf();
        Assert.True(field.IsTrapShelfVisible);
    }

    [Fact]
    public void Defeating_Gerkin_without_help_completes_the_tutorial_and_skips_the_lessons_about_him()
    {
        using var game = new TutorialGame(Lesson.Of(6).Save());
        // Makes the whole squad strong enough to win at once, although the save is the one
        // prepared for lesson 6.
        foreach (var minion in game.Features.Avatars.AllAvatars)
        {
            minion.UpgradeAttack(4);
            minion.UpgradeHealth(4);
        }
        game.Player.PlayUntil(() => game.Features.Tutorial.IsComplete);
        Assert.DoesNotContain(game.Player.Steps, step => step.Index.Step is 6 or 7 or 8);
        Assert.Equal(5, game.Features.Raids.MainRaid.MaxStageIndex);
    }

    /// <summary>The save is from a version without the tutorial.</summary>
    [Fact]
    public void An_old_save_in_which_Gerkin_was_defeated_counts_as_a_completed_tutorial()
    {
        var save = Lesson.Of(10).Save();
        // Only the progress of the tutorial is reset to the values of a new save, while the stages
        // already won stay. Completion must therefore be derived from the raids.
        var newSave = new SaveData();
        (save.Tutorial.Step, save.Tutorial.IsComplete) = (newSave.Tutorial.Step, newSave.Tutorial.IsComplete);
        save.Tutorial.StepsCompleted.Clear();
        using var game = new TutorialGame(save);
        Assert.True(game.Features.Tutorial.IsComplete);
        // The player hasn't seen the lessons after the wheel.
        Assert.Equal(5, game.Features.Tutorial.CurrentStep?.Index.Step);
        Assert.True(game.Features.Tutorial.UnlockedBehaviourSelection);
    }

    [Fact]
    public void New_missions_that_are_due_during_the_tavern_lesson_come_after_it()
    {
        using var game = Reach(15, "AssignTavernMinion");
        // The default date makes new missions due while the lesson is still running.
        game.Features.Save.Tavern.StartDate = default;
        game.Player.PlayUntil(() => game.Features.Tutorial.IsStepComplete(new(15, 0)), atMost: 60);
        // The date changes when the new missions arrive. This may take a moment after the end of
        // the lesson, hence the wait.
        game.Stage.WaitUntil(() => game.Features.Save.Tavern.StartDate != default);
    }

    /// <summary>Plays a game until this step is shown.</summary>
    static TutorialGame Reach(int number, string stepClass)
    {
        var lesson = Lesson.Of(number);
        var game = new TutorialGame(lesson.Save());
        lesson.Begin?.Invoke(game);
        // Only the class is compared, so this stops at the first step of that class. The number
        // merely selects the save and the Begin action.
        game.Player.PlayUntil(() => game.Features.Tutorial.CurrentStep?.Config.StepClass == stepClass);
        // The step becomes current before its view is ready. After this wait callers can rely on
        // Shown, and they own the returned game and must dispose of it.
        game.Stage.WaitUntil(() => game.Player.Shown is { IsWaiting: false });
        return game;
    }
}

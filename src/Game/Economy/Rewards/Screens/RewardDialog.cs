namespace Brindlefog;

/// <summary>The base of all reward dialogs. The button is always in the same place, because rewards often come in a row.</summary>
public abstract class RewardDialog<VM> : View<VM>, IRewardDialog where VM : ViewModel
{
    const double MinExitDelay = .12;

    readonly ModalOverlay overlay = new() { ExitDelay = MinExitDelay };
    readonly AlphaViewTransition fade = new() { EnterDuration = .15, ExitDuration = .2, ExitDelay = MinExitDelay };

    /// <param name="titleDistance">The distance from the upper edge to the middle of the title.</param>
    protected RewardDialog(float titleDistance)
    {
        Layer = Layers.Popups;
        Pointer.Click = _ => Press();
        Children =
        [
            overlay,
            new Node
            {
                PinnedTo = Anchors.Fill,
                Children =
                [
                    fade,
                    Light,
                    Scene,
                    Title = new Ribbon(LC.REWARDS_TITLE, 60) { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -titleDistance), MinSize = new(400, 0) },
                    TakeButton,
                ],
            },
        ];
    }

    protected Ribbon Title { get; }

    protected LightRays Light { get; } = new() { PinnedTo = Anchors.Center, Position = DesignToCenter(960, 470) };

    /// <summary>The parent of the reward. Lies below the title and the buttons.</summary>
    protected Node Scene { get; } = new() { PinnedTo = Anchors.Fill };

    protected TextButton TakeButton { get; } = new(ButtonColor.Gold, LC.POPUP_BUTTON_TAKE)
    {
        PinnedTo = Anchors.Center, Position = DesignToCenter(1420, 936), Size = new(350, 124), TextSize = 52, IsDefault = true,
    };

    /// <summary>
    /// Seconds for which the dialog stays visible after the reward was taken: at least until the next one is open.
    /// </summary>
    protected double ExitDelay { set => overlay.ExitDelay = fade.ExitDelay = Math.Max(value, MinExitDelay); }

    public override void Show()
    {
        if (Visibility != VisibilityState.Visible)
            Sounds.Play("Reward");
        Node[] previousDialogs = [.. Parent?.Children.Where(view => view is IRewardDialog { IsActiveInTree: true }) ?? []];
        base.Show();
        if (previousDialogs.Length == 0)
            return;
        // From one dialog to the next the background stays dark.
        foreach (var dialog in previousDialogs)
            dialog.CompleteAnimations();
        this.CompleteAnimations();
    }

    /// <summary>
    /// Converts a position in a design of 1920 x 1080, measured from the upper left, to one relative to the centre.
    /// </summary>
    protected static Vector2 DesignToCenter(float x, float y) => new(x - 960, 540 - y);

    /// <summary>Called for a click beside the buttons, and for Enter while there is no button.</summary>
    protected virtual void Press() { }

    protected override void OnUpdate()
    {
        // The player presses again already, so the dialog closes at once.
        if (Visibility == VisibilityState.Invisible && Stage!.Pointer.IsHeld)
            this.CompleteAnimations();
        else if (Visibility == VisibilityState.Visible && Stage!.Keyboard.ConsumeContinue(this))
            Press();
    }
}

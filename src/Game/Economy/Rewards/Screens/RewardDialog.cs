namespace Brindlefog;

/// <summary>
/// What all presents have in common: the night around them, the light behind them, and a button that always takes them from the
/// same place, since presents come in a row. A click anywhere brings to its end whatever moves, and the next one takes what leaves no choice.
/// </summary>
public abstract class RewardDialog<VM> : View<VM>, IRewardDialog where VM : ViewModel
{
    const double UntilTheNext = .12;

    readonly Darkness dark = new() { ExitDelay = UntilTheNext };
    readonly AlphaViewTransition fading = new() { EnterDuration = .15, ExitDuration = .2, ExitDelay = UntilTheNext };

    /// <param name="ribbon">How far below the upper edge the middle of the title lies.</param>
    protected RewardDialog(float ribbon)
    {
        Layer = Layers.Popups;
        Pointer.Click = _ => Press();
        Children =
        [
            dark,
            new Node
            {
                Name = "Scene",
                PinnedTo = Anchors.Fill,
                Children =
                [
                    fading,
                    Light,
                    Scene,
                    Title = new Ribbon(LC.REWARDS_TITLE, 60) { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -ribbon), MinSize = new(400, 0) },
                    TakeButton,
                ],
            },
        ];
    }

    protected Ribbon Title { get; }

    protected LightRays Light { get; } = new() { PinnedTo = Anchors.Center, Position = Place(960, 470) };

    /// <summary>For what is given. It lies below the title and the buttons.</summary>
    protected Node Scene { get; } = new() { PinnedTo = Anchors.Fill };

    protected PillowButton TakeButton { get; } = new(PillowColor.Gold, LC.POPUP_BUTTON_TAKE)
    {
        PinnedTo = Anchors.Center, Position = Place(1420, 936), Size = new(350, 124), TextSize = 52, IsDefault = true,
    };

    /// <summary>So many seconds it stays in sight after it was taken: at least until the next present is there.</summary>
    protected double Lingering { set => dark.ExitDelay = fading.ExitDelay = Math.Max(value, UntilTheNext); }

    public override void Show()
    {
        if (Visibility != VisibilityState.Visible)
            Sounds.Play("Reward");
        Node[] former = [.. Parent?.Children.Where(view => view is IRewardDialog { IsActive: true }) ?? []];
        base.Show();
        if (former.Length == 0)
            return;
        // In a row the night goes on.
        foreach (var dialog in former)
            dialog.CompleteMoving();
        this.CompleteMoving();
    }

    /// <summary>From the middle of the screen, by the place in a window of the usual shape.</summary>
    protected static Vector2 Place(float x, float y) => new(x - 960, 540 - y);

    /// <summary>Somebody has clicked beside the buttons, or presses Enter before there is one.</summary>
    protected virtual void Press() { }

    protected override void OnUpdate()
    {
        // Who has clicked on is somewhere else already.
        if (Visibility == VisibilityState.Invisible && Stage!.Pointer.IsHeld)
            this.CompleteMoving();
        else if (Visibility == VisibilityState.Visible && Stage!.Keys.TakeWayOn(this))
            Press();
    }
}

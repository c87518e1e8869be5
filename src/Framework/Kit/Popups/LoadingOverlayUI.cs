namespace Brindlefog.Framework;

/// <summary>
/// Keeps the player from pressing anything while the server is thinking. Only what the start-up has to say lies above it.
/// </summary>
public sealed class LoadingOverlayUI : View<LoadingOverlayUI.VM>
{
    public LoadingOverlayUI()
    {
        Layer = Layers.Waiting;
        KeepsBackKey = true;
        Children =
        [
            new Darkness(delay: .3),
            new Node { Size = new(160), PinnedTo = Anchors.Center, Children = [new Cog(160), new AlphaViewTransition()] },
        ];
    }

    /// <summary>Waits behind the overlay, which goes however the action ends.</summary>
    public static async Task<T> PerformAsyncActionWithLoadingScreen<T>(Func<Task<T>> action, IViews views)
    {
        var viewModel = new VM();
        views.Show(viewModel);
        try
        {
            return await action();
        }
        finally
        {
            views.Hide(viewModel);
            viewModel.Dispose();
        }
    }

    /// <inheritdoc cref="PerformAsyncActionWithLoadingScreen{T}"/>
    public static Task PerformAsyncActionWithLoadingScreen(Func<Task> action, IViews views) =>
        PerformAsyncActionWithLoadingScreen(async () =>
        {
            await action();
            return true;
        }, views);

    /// <summary>Whoever was typing, or holding a button that repeats, stops too.</summary>
    protected override void OnActivated()
    {
        Stage!.Keys.SetFocus(null);
        Stage.Pointer.Lose();
    }

    [VMView<LoadingOverlayUI>(IsOverlay = true, DestroyOnHide = true)]
    public sealed class VM : ViewModel;
}

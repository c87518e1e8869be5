namespace Brindlefog.Framework;

/// <summary>Blocks input during a request to the server. Only messages of the start-up are above it.</summary>
public sealed class LoadingOverlayUI : View<LoadingOverlayUI.VM>
{
    public LoadingOverlayUI()
    {
        Layer = Layers.LoadingOverlay;
        BlocksBackKey = true;
        Children =
        [
            new ModalOverlay(delay: .3),
            new Node { Size = new(160), PinnedTo = Anchors.Center, Children = [new LoadingSpinner(160), new AlphaViewTransition()] },
        ];
    }

    /// <summary>Shows the overlay until the action has ended, even if it fails.</summary>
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

    /// <summary>Also takes the focus from text fields and releases a button that is held down.</summary>
    protected override void OnActivated()
    {
        Stage!.Keyboard.SetFocus(null);
        Stage.Pointer.Cancel();
    }

    [VMView<LoadingOverlayUI>(IsOverlay = true, DestroyOnHide = true)]
    public sealed class VM : ViewModel;
}

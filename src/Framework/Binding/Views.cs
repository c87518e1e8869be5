using System.Reflection;

namespace Brindlefog.Framework;

/// <summary>
/// The screens of the running game: a stack of view models. The top one is the current screen. A view is created if none of its type is
/// hidden, and kept for reuse unless its <see cref="VMViewAttribute"/> says otherwise.
/// </summary>
public sealed class Views : Node, IViews
{
    /// <summary>Seconds that a hidden view has for its transition before it is destroyed.</summary>
    const double DestructionDelay = .5;

    /// <summary>Seconds from the destruction of one unused view to the next, so that no frame has to destroy many of them.</summary>
    const double ClearingInterval = .5;

    /// <summary>The last one is the current screen.</summary>
    readonly List<ViewModel> stack = [];
    readonly List<View> createdViews = [];
    CancellationTokenSource? clearingCancellation;
    PageSnapshot? pageSnapshot;
    long snapshotFrame;

    public Views() => Fill();

    public event Action<ViewModel>? OnTopChanged;

    public bool IsBackButtonEnabled { get; set; } = true;

    /// <summary>
    /// Whether the game is paused behind the loading screen or one of its messages. The back key closes nothing here then.
    /// </summary>
    public bool IsPaused { get; set; }

    public void NavigateTo(ViewModel viewModel)
    {
        if (IsTop(viewModel))
            return;
        var attribute = GetViewAttribute(viewModel);
        // A page that is opened from a popup goes on top, so that the way back leads to that popup.
        if (!attribute.IsOverlay && IsOnStack(viewModel) && !GetViewAttribute(GetTop()!).IsOverlay)
        {
            NavigateBackTo(top => top == viewModel);
            return;
        }
        var previous = stack.ToArray();
        if (attribute.IsOverlay)
        {
            stack.Remove(viewModel);
        }
        else
        {
            TakePageSnapshot();
            HidePage();
        }
        stack.Add(viewModel);
        try
        {
            OnTopChanged?.Invoke(viewModel);
            SetUpAndShow(viewModel, attribute);
        }
        catch
        {
            // Show the previous screens again. Otherwise a broken screen would leave the player with none.
            RestoreStack(previous);
            throw;
        }
    }

    public void NavigateBack(ViewModel viewModel)
    {
        // Throws for a part of a screen, which can't be closed by itself.
        var attribute = GetViewAttribute(viewModel);
        if (!IsOnStack(viewModel))
            return;
        if (GetPageAndOverlays().Last() == viewModel)
            TakePageSnapshot();
        RemoveAndHide(viewModel, attribute);
        ShowTop();
    }

    public void NavigateBack(Type viewModelType) => NavigateBackTo(top => top.GetType() == viewModelType);

    public void Show(ViewModel viewModel) => SetUpAndShow(viewModel, GetViewAttribute(viewModel));

    public void Hide(ViewModel viewModel) => HideView(viewModel, GetViewAttribute(viewModel));

    public void CloseTop() => GetTop()?.Close();

    public ViewModel? GetTop() => stack.LastOrDefault();

    public bool IsTop(ViewModel viewModel) => GetTop() == viewModel;

    public bool IsOnStack(ViewModel viewModel) => stack.Contains(viewModel);

    public T? GetFromStack<T>() where T : ViewModel =>
        (T?)stack.LastOrDefault(viewModel => viewModel.GetType() == typeof(T));

    /// <summary>Ends a run of the game: pauses all open view models and destroys all views.</summary>
    public void Close()
    {
        stack.Clear();
        foreach (var view in createdViews.FindAll(IsOpen))
            SafeInvoker.Run(view.BoundTo!.Pause, view.Name);
        foreach (var view in createdViews)
            view.Destroy();
        createdViews.Clear();
    }

    /// <summary>Destroys the hidden pages that aren't on the stack, one by one. They are created again when needed.</summary>
    public void StartClearingUnusedViews()
    {
        StopClearingUnusedViews();
        clearingCancellation = CancellationTokenSource.CreateLinkedTokenSource(Lifetime);
        ClearUnusedViews(clearingCancellation.Token).Forget();
    }

    public void StopClearingUnusedViews()
    {
        clearingCancellation?.Cancel();
        clearingCancellation?.Dispose();
        clearingCancellation = null;
    }

    /// <summary>Fills the window above and below the canvas if the window is higher, for screens that draw nothing there.</summary>
    protected override void OnDraw(DrawContext context)
    {
        var window = Stage!.WindowArea;
        if (window.Size.Y <= Size.Y)
            return;
        var background = Paints.Fill(Palette.Night.MultiplyAlpha(context.Alpha));
        // Both areas reach 1 unit into the canvas, so that no gap shows.
        context.Canvas.DrawRect(new SKRect(window.Min.X, Size.Y - window.Max.Y, window.Max.X, 1), background);
        context.Canvas.DrawRect(new SKRect(window.Min.X, Size.Y - 1, window.Max.X, Size.Y - window.Min.Y), background);
    }

    protected override void OnUpdate()
    {
        // IsVisibleInTree is false behind the splash, where the back key must not close anything.
        var canGoBack = IsBackButtonEnabled && !IsPaused && IsVisibleInTree && !createdViews.Exists(view => view.BlocksBackKey && IsOpen(view));
        if (canGoBack && Stage!.Keyboard.BackWasReleased)
            CloseTop();
    }

    static VMViewAttribute GetViewAttribute(ViewModel viewModel) =>
        viewModel.GetType().GetCustomAttribute<VMViewAttribute>()
        ?? throw new ArgumentException($"No attribute found on ViewModel {viewModel.GetType()}");

    static bool IsOpen(View view) => view.Visibility == View.VisibilityState.Visible;

    /// <summary>The topmost page and the overlays above it, from top to bottom.</summary>
    IEnumerable<ViewModel> GetPageAndOverlays()
    {
        foreach (var viewModel in Enumerable.Reverse(stack))
        {
            yield return viewModel;
            if (!GetViewAttribute(viewModel).IsOverlay)
                yield break;
        }
    }

    /// <summary>
    /// Hides the current page and its overlays before another page opens, so that nobody clicks them by mistake. Those on top that are
    /// destroyed when hidden also leave the stack.
    /// </summary>
    void HidePage()
    {
        foreach (var viewModel in GetPageAndOverlays().ToArray())
            HideView(viewModel, GetViewAttribute(viewModel));
        while (GetTop() is { } top && GetViewAttribute(top).DestroyOnHide)
            Remove(top);
    }

    void NavigateBackTo(Func<ViewModel, bool> isTarget)
    {
        if (Enumerable.Reverse(stack).TakeWhile(viewModel => !isTarget(viewModel)).Any(closing => !GetViewAttribute(closing).IsOverlay))
            TakePageSnapshot();
        while (GetTop() is { } top && !isTarget(top))
            RemoveAndHide(top, GetViewAttribute(top));
        ShowTop();
    }

    void RemoveAndHide(ViewModel viewModel, VMViewAttribute attribute)
    {
        Remove(viewModel);
        HideView(viewModel, attribute);
    }

    void Remove(ViewModel viewModel)
    {
        var wasTop = IsTop(viewModel);
        stack.RemoveAt(stack.LastIndexOf(viewModel));
        if (wasTop && GetTop() is { } top)
            OnTopChanged?.Invoke(top);
    }

    void RestoreStack(ViewModel[] previous)
    {
        stack.Clear();
        stack.AddRange(previous);
        ShowTop();
    }

    /// <summary>Shows the topmost page and its overlays, unless they are still visible.</summary>
    void ShowTop()
    {
        while (GetTop() is { } top)
        {
            try
            {
                // A view model may open or close screens when it resumes, so look at the stack again each time.
                foreach (var viewModel in GetPageAndOverlays().Reverse().ToArray())
                    if (GetPageAndOverlays().Contains(viewModel) && FindView(viewModel) is not { Visibility: View.VisibilityState.Visible })
                        ShowAgain(viewModel);
                if (GetTop() is { } current && FindView(current) is { } view)
                    Stage?.Pointer.IgnoreEarlierPresses(view);
                return;
            }
            catch (Exception exception)
            {
                // Skip a screen that can't be shown.
                Log.Exception(exception, $"Skipped {top.GetType()}, which can't be shown again");
                Remove(top);
            }
        }
    }

    /// <summary>Shows a screen as it was left, unless its view was reused for another view model.</summary>
    void ShowAgain(ViewModel viewModel)
    {
        if (FindView(viewModel) is { } view)
            ShowView(view);
        else
            SetUpAndShow(viewModel, GetViewAttribute(viewModel));
    }

    /// <summary>Sets up a view for the view model and shows it.</summary>
    void SetUpAndShow(ViewModel viewModel, VMViewAttribute attribute)
    {
        var view = FindView(viewModel) ?? FindFreeView(attribute.ViewType) ?? CreateView(attribute);
        try
        {
            view.Bind(viewModel);
        }
        catch
        {
            createdViews.Remove(view);
            view.Destroy();
            throw;
        }
        view.IsOverlay = attribute.IsOverlay;
        ShowView(view);
    }

    /// <summary>
    /// Takes a snapshot of the page that is about to close; it fades out over the next one. Not twice in a frame, because the player never
    /// saw the page in between, and not during a drag, because the dragged item would stay in the picture.
    /// </summary>
    void TakePageSnapshot()
    {
        if (stack.Count == 0 || Stage is not { Pointer.Dragged: null } stage || snapshotFrame == stage.Loop.Frame)
            return;
        if (stage.TakeScreenshot() is not { } image)
            return;
        snapshotFrame = stage.Loop.Frame;
        pageSnapshot?.Destroy();
        Add(pageSnapshot = new PageSnapshot(image));
    }

    void ShowView(View view)
    {
        BringToFront(view);
        Stage?.Pointer.IgnoreEarlierPresses(view);
        view.Show();
    }

    /// <summary>
    /// Draws a view in front of the open ones below it on the stack, in its own layer or a higher one. Views that were opened above it stay
    /// in front.
    /// </summary>
    void BringToFront(View view)
    {
        List<View> openViews = [.. stack.Select(FindView).OfType<View>().Where(other => other == view || IsOpen(other))];
        if (!openViews.Contains(view))
            openViews.Add(view);
        for (var i = openViews.IndexOf(view); i < openViews.Count; i++)
        {
            openViews[i].ZIndex = new[] { openViews[i].Layer, i > 0 ? openViews[i - 1].ZIndex : null }.Max();
            openViews[i].MoveToFront();
        }
    }

    void HideView(ViewModel viewModel, VMViewAttribute attribute)
    {
        if (FindView(viewModel) is not { } view)
            return;
        view.Hide();
        if (!attribute.DestroyOnHide)
            return;
        createdViews.Remove(view);
        view.DestroyAfter(DestructionDelay);
    }

    View? FindView(ViewModel viewModel) => createdViews.Find(view => view.BoundTo == viewModel);

    /// <summary>Finds a hidden view to reuse. Two popups that are open at once need two views.</summary>
    View? FindFreeView(Type type) =>
        createdViews.Find(view => view.GetType() == type && !IsOpen(view));

    async Task ClearUnusedViews(CancellationToken cancellation)
    {
        while (createdViews.Find(IsUnused) is { } view)
        {
            createdViews.Remove(view);
            view.Destroy();
            await Stage!.Loop.RealDelay(ClearingInterval, cancellation);
        }
    }

    bool IsUnused(View view) =>
        !view.IsOverlay && !IsOpen(view) && !stack.Any(viewModel => viewModel == view.BoundTo);

    View CreateView(VMViewAttribute attribute)
    {
        var view = attribute.CreateView();
        view.Fill();
        createdViews.Add(view);
        Add(view);
        return view;
    }
}

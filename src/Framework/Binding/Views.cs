using System.Reflection;

namespace Brindlefog.Framework;

/// <summary>
/// The screens of the running game: a stack of view models. The top one is the current screen. A view is created if none of its type is
/// free, and kept for reuse unless its <see cref="VMViewAttribute"/> says otherwise.
/// </summary>
public sealed class Views : Node, IViews
{
    /// <summary>Seconds that a hidden view has for its transition before it is destroyed.</summary>
    const double DestroyDelay = .5;

    /// <summary>Seconds between two views, so that no frame has to destroy many of them.</summary>
    const double ClearingPause = .5;

    /// <summary>The last one is the current screen.</summary>
    readonly List<ViewModel> stack = [];
    readonly List<View> live = [];
    CancellationTokenSource? clearing;
    PageSnapshot? pageSnapshot;
    long leftInFrame;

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
        var look = GetLook(viewModel);
        // A page that is opened from a popup goes on top, so that the way back leads to that popup.
        if (!look.IsOverlay && IsOnStack(viewModel) && !GetLook(GetTop()!).IsOverlay)
        {
            NavigateBackTo(top => top == viewModel);
            return;
        }
        var former = stack.ToArray();
        if (look.IsOverlay)
        {
            stack.Remove(viewModel);
        }
        else
        {
            KeepPicture();
            LeavePage();
        }
        stack.Add(viewModel);
        try
        {
            OnTopChanged?.Invoke(viewModel);
            Visit(viewModel, look);
        }
        catch
        {
            // Show the former screens again. Otherwise a broken screen would leave the player with none.
            ReturnTo(former);
            throw;
        }
    }

    public void NavigateBack(ViewModel viewModel)
    {
        // Throws for a part of a screen, which can't be closed by itself.
        var look = GetLook(viewModel);
        if (!IsOnStack(viewModel))
            return;
        if (FindPage().Last() == viewModel)
            KeepPicture();
        Leave(viewModel, look);
        ShowTop();
    }

    public void NavigateBack(Type viewModelType) => NavigateBackTo(top => top.GetType() == viewModelType);

    public void Show(ViewModel viewModel) => Visit(viewModel, GetLook(viewModel));

    public void Hide(ViewModel viewModel) => HideView(viewModel, GetLook(viewModel));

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
        foreach (var view in live.FindAll(IsOpen))
            SafeInvoker.Run(view.BoundTo!.Pause, view.Name);
        foreach (var view in live)
            view.Destroy();
        live.Clear();
    }

    /// <summary>Destroys the hidden pages that aren't on the stack, one by one. They are created again when needed.</summary>
    public void StartClearingUnusedViews()
    {
        StopClearingUnusedViews();
        clearing = CancellationTokenSource.CreateLinkedTokenSource(Lifetime);
        ClearUnusedViews(clearing.Token).Forget();
    }

    public void StopClearingUnusedViews()
    {
        clearing?.Cancel();
        clearing?.Dispose();
        clearing = null;
    }

    /// <summary>Fills the window above and below the canvas if the window is higher, for screens that draw nothing there.</summary>
    protected override void OnDraw(DrawContext context)
    {
        var window = Stage!.WindowArea;
        if (window.Size.Y <= Size.Y)
            return;
        var night = Paints.Fill(Palette.Night.MultiplyAlpha(context.Alpha));
        context.Canvas.DrawRect(new SKRect(window.Min.X, Size.Y - window.Max.Y, window.Max.X, 1), night);
        context.Canvas.DrawRect(new SKRect(window.Min.X, Size.Y - 1, window.Max.X, Size.Y - window.Min.Y), night);
    }

    protected override void OnUpdate()
    {
        // IsShown is false behind the splash, where the back key must not close anything.
        if (IsBackButtonEnabled && !IsPaused && Stage!.Keyboard.BackWasReleased && IsVisibleInTree && !live.Exists(view => view.BlocksBackKey && IsOpen(view)))
            CloseTop();
    }

    static VMViewAttribute GetLook(ViewModel viewModel) =>
        viewModel.GetType().GetCustomAttribute<VMViewAttribute>()
        ?? throw new ArgumentException($"No attribute found on ViewModel {viewModel.GetType()}");

    static bool IsOpen(View view) => view.Visibility == View.VisibilityState.Visible;

    /// <summary>The topmost page and the overlays above it, from top to bottom.</summary>
    IEnumerable<ViewModel> FindPage()
    {
        foreach (var viewModel in Enumerable.Reverse(stack))
        {
            yield return viewModel;
            if (!GetLook(viewModel).IsOverlay)
                yield break;
        }
    }

    /// <summary>Hides the current page and its overlays before another page opens, so that nobody clicks them by mistake.</summary>
    void LeavePage()
    {
        foreach (var left in FindPage().ToArray())
            HideView(left, GetLook(left));
        while (GetTop() is { } top && GetLook(top).DestroyOnHide)
            Remove(top);
    }

    void NavigateBackTo(Func<ViewModel, bool> isGoal)
    {
        if (Enumerable.Reverse(stack).TakeWhile(viewModel => !isGoal(viewModel)).Any(left => !GetLook(left).IsOverlay))
            KeepPicture();
        while (GetTop() is { } top && !isGoal(top))
            Leave(top, GetLook(top));
        ShowTop();
    }

    void Leave(ViewModel viewModel, VMViewAttribute look)
    {
        Remove(viewModel);
        HideView(viewModel, look);
    }

    void Remove(ViewModel viewModel)
    {
        var wasTop = IsTop(viewModel);
        stack.RemoveAt(stack.LastIndexOf(viewModel));
        if (wasTop && GetTop() is { } top)
            OnTopChanged?.Invoke(top);
    }

    void ReturnTo(ViewModel[] former)
    {
        stack.Clear();
        stack.AddRange(former);
        ShowTop();
    }

    void ShowTop()
    {
        while (GetTop() is { } top)
        {
            try
            {
                // A view model may open or close screens when it resumes, so look at the stack again each time.
                foreach (var viewModel in FindPage().Reverse().ToArray())
                    if (FindPage().Contains(viewModel) && FindView(viewModel) is not { Visibility: View.VisibilityState.Visible })
                        ShowAgain(viewModel);
                if (GetTop() is { } current && FindView(current) is { } view)
                    Stage?.Pointer.IgnoreEarlierPresses(view);
                return;
            }
            catch (Exception exception)
            {
                // Skip a screen that can't be shown.
                Log.Exception(exception, $"Going back to {top.GetType()}");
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
            Visit(viewModel, GetLook(viewModel));
    }

    /// <summary>Sets up a view for the view model and shows it.</summary>
    void Visit(ViewModel viewModel, VMViewAttribute look)
    {
        var view = FindView(viewModel) ?? FindFreeView(look.ViewType) ?? CreateView(look);
        try
        {
            view.Bind(viewModel);
        }
        catch
        {
            live.Remove(view);
            view.Destroy();
            throw;
        }
        view.IsOverlay = look.IsOverlay;
        ShowView(view);
    }

    /// <summary>
    /// Takes a snapshot of the page that is about to close; it fades out over the next one. Not twice in a frame, because the player never
    /// saw the page in between, and not during a drag, because the dragged item would stay in the picture.
    /// </summary>
    void KeepPicture()
    {
        if (stack.Count == 0 || Stage is not { Pointer.Dragged: null } stage || leftInFrame == stage.Loop.Frame || stage.TakeScreenshot() is not { } picture)
            return;
        leftInFrame = stage.Loop.Frame;
        pageSnapshot?.Destroy();
        Add(pageSnapshot = new PageSnapshot(picture));
    }

    void ShowView(View view)
    {
        Lift(view);
        Stage?.Pointer.IgnoreEarlierPresses(view);
        view.Show();
    }

    /// <summary>
    /// Moves a view above the open ones below it on the stack, to its own layer or a higher one. Views that were opened above it stay
    /// above.
    /// </summary>
    void Lift(View view)
    {
        List<View> pile = [.. stack.Select(FindView).OfType<View>().Where(other => other == view || IsOpen(other))];
        if (!pile.Contains(view))
            pile.Add(view);
        for (var i = pile.IndexOf(view); i < pile.Count; i++)
        {
            pile[i].ZIndex = new[] { pile[i].Layer, i > 0 ? pile[i - 1].ZIndex : null }.Max();
            pile[i].MoveToFront();
        }
    }

    void HideView(ViewModel viewModel, VMViewAttribute look)
    {
        if (FindView(viewModel) is not { } view)
            return;
        view.Hide();
        if (!look.DestroyOnHide)
            return;
        live.Remove(view);
        view.DestroyAfter(DestroyDelay);
    }

    View? FindView(ViewModel viewModel) => live.Find(view => view.BoundTo == viewModel);

    /// <summary>Finds a hidden view to reuse. Two popups that are open at once need two views.</summary>
    View? FindFreeView(Type type) =>
        live.Find(view => view.GetType() == type && !IsOpen(view));

    async Task ClearUnusedViews(CancellationToken cancellation)
    {
        while (live.Find(IsUnused) is { } view)
        {
            live.Remove(view);
            view.Destroy();
            await Stage!.Loop.RealDelay(ClearingPause, cancellation);
        }
    }

    bool IsUnused(View view) =>
        !view.IsOverlay && !IsOpen(view) && !stack.Any(viewModel => viewModel == view.BoundTo);

    View CreateView(VMViewAttribute look)
    {
        var view = look.CreateView();
        view.Fill();
        live.Add(view);
        Add(view);
        return view;
    }
}

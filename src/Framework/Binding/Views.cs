using System.Reflection;

namespace Brindlefog.Framework;

/// <summary>
/// The screens of the running game: a stack of view models, the top of which is the current screen, and lies above all others.
/// A view is made when none of its type is free, and kept for the next view model that needs one, unless its
/// <see cref="VMViewAttribute"/> says otherwise.
/// </summary>
public sealed class Views : Node, IViews
{
    /// <summary>Time for a view to leave before it is destroyed.</summary>
    const double DestroyDelay = .5;

    /// <summary>One frame doesn't have to bear the end of many views.</summary>
    const double ClearingPause = .5;

    /// <summary>The last one is the current screen.</summary>
    readonly List<ViewModel> stack = [];
    readonly List<View> live = [];
    CancellationTokenSource? clearing;
    FormerPage? formerPage;
    long leftInFrame;

    public Views() => Fill();

    public event Action<ViewModel>? OnTopChanged;

    public bool IsBackButtonEnabled { get; set; } = true;

    /// <summary>The game stands still, behind the loading screen or what that has to say: the back key is not for these screens.</summary>
    public bool IsPaused { get; set; }

    public void NavigateTo(ViewModel viewModel)
    {
        if (IsTop(viewModel))
            return;
        var look = GetLook(viewModel);
        // From a popup the way back leads to that popup.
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
            // Nobody is left in the dark because the next screen is broken.
            ReturnTo(former);
            throw;
        }
    }

    public void NavigateBack(ViewModel viewModel)
    {
        // A part of a screen can't be left by itself.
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

    /// <summary>Ends a run of the game: what is open is paused, and no screen is left.</summary>
    public void Close()
    {
        stack.Clear();
        foreach (var view in live.FindAll(IsOpen))
            Guard.Run(view.BoundTo!.Pause, view.Name);
        foreach (var view in live)
            view.Destroy();
        live.Clear();
    }

    /// <summary>Destroys, one after the other, the hidden views to which nobody can go back. They are made anew when they are needed.</summary>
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

    /// <summary>A window that is higher than the canvas shows night over and under it, where the screens have nothing else there.</summary>
    protected override void OnDraw(DrawContext context)
    {
        var window = Stage!.WindowArea;
        if (window.Size.Y <= Size.Y)
            return;
        var night = Paints.Fill(Palette.Night.Faded(context.Alpha));
        context.Canvas.DrawRect(new SKRect(window.Min.X, Size.Y - window.Max.Y, window.Max.X, 1), night);
        context.Canvas.DrawRect(new SKRect(window.Min.X, Size.Y - 1, window.Max.X, Size.Y - window.Min.Y), night);
    }

    protected override void OnUpdate()
    {
        // Nobody closes what lies in the dark behind the splash.
        if (IsBackButtonEnabled && !IsPaused && Stage!.Keys.BackWasReleased && IsShown && !live.Exists(view => view.KeepsBackKey && IsOpen(view)))
            CloseTop();
    }

    static VMViewAttribute GetLook(ViewModel viewModel) =>
        viewModel.GetType().GetCustomAttribute<VMViewAttribute>()
        ?? throw new ArgumentException($"No attribute found on ViewModel {viewModel.GetType()}");

    static bool IsOpen(View view) => view.Visibility == View.VisibilityState.Visible;

    /// <summary>The current screen, below whatever was opened over it; from the top.</summary>
    IEnumerable<ViewModel> FindPage()
    {
        foreach (var viewModel in Enumerable.Reverse(stack))
        {
            yield return viewModel;
            if (!GetLook(viewModel).IsOverlay)
                yield break;
        }
    }

    /// <summary>Another screen comes. Whoever was called from a popup hides what lies below that, too: nobody clicks there by mistake.</summary>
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
                // Whoever comes back may call somebody else, or leave at once.
                foreach (var viewModel in FindPage().Reverse().ToArray())
                    if (FindPage().Contains(viewModel) && FindView(viewModel) is not { Visibility: View.VisibilityState.Visible })
                        ShowAgain(viewModel);
                if (GetTop() is { } current && FindView(current) is { } view)
                    Stage?.Pointer.Announce(view);
                return;
            }
            catch (Exception exception)
            {
                // The way back leads past what can't be shown any more.
                Log.Exception(exception, $"Back to {top.GetType()}");
                Remove(top);
            }
        }
    }

    /// <summary>Who comes back finds the screen as it was left, unless somebody else has used the view meanwhile.</summary>
    void ShowAgain(ViewModel viewModel)
    {
        if (FindView(viewModel) is { } view)
            ShowView(view);
        else
            Visit(viewModel, GetLook(viewModel));
    }

    /// <summary>Shows it from the beginning.</summary>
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
    /// A page is about to be left, and the next one comes out of its picture. Who goes on in the same frame was never seen where he
    /// was, and what is in somebody's hand must not stay there.
    /// </summary>
    void KeepPicture()
    {
        if (stack.Count == 0 || Stage is not { Pointer.Dragged: null } stage || leftInFrame == stage.Loop.Frame || stage.PhotographWindow() is not { } picture)
            return;
        leftInFrame = stage.Loop.Frame;
        formerPage?.Destroy();
        Add(formerPage = new FormerPage(picture));
    }

    void ShowView(View view)
    {
        Lift(view);
        Stage?.Pointer.Announce(view);
        view.Show();
    }

    /// <summary>Above what is open below it, at its own layer or higher. What was opened over it stays over it.</summary>
    void Lift(View view)
    {
        List<View> pile = [.. stack.Select(FindView).OfType<View>().Where(other => other == view || IsOpen(other))];
        if (!pile.Contains(view))
            pile.Add(view);
        for (var i = pile.IndexOf(view); i < pile.Count; i++)
        {
            pile[i].Order = new[] { pile[i].Layer, i > 0 ? pile[i - 1].Order : null }.Max();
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

    /// <summary>Two popups over one another need two views; a hidden one serves again.</summary>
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

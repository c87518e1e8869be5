namespace Brindlefog.Framework;

/// <summary>
/// Carries the items of one screen about. It makes the ghost, keeps the gap, lights the goals and clears everything away,
/// however the drag ends: dropped, refused, cut off by the Escape key or a lost pointer. Where something may be dropped says the
/// screen: its <see cref="DropUI"/> asks for what is <see cref="Carried"/> and calls <see cref="Accept"/>.
/// <code>
/// carrier = new(this, () => new MinionItem());
/// carrier.AddGoal(fieldLight, minion => !minion.IsInSquad);
/// cards = new(() => carrier.Follow(new MinionItem()));
/// field.OnDropped += _ => { if (carrier.Accept() is { } minion) squad.Add(minion); };
/// </code>
/// </summary>
/// <param name="screen">On which things are dragged.</param>
/// <param name="copy">Makes the picture that hangs on the pointer.</param>
public sealed class Carrier<V, VM>(Node screen, Func<V> copy) where V : DraggableView<V, VM> where VM : ViewModel
{
    readonly List<(Goal Goal, Predicate<VM> Fits)> goals = [];
    Ghost? ghost;
    Action? uncover;

    /// <summary>What is on its way, or nothing.</summary>
    public VM? Carried { get; private set; }

    public void AddGoal(Goal goal, Predicate<VM> fits) => goals.Add((goal, fits));

    /// <summary>From now on this one can be carried.</summary>
    public V Follow(V item) => Follow<V>(item);

    /// <summary>So can one that looks otherwise where it lies.</summary>
    public T Follow<T>(T item) where T : DraggableView<T, VM>
    {
        item.OnBeginDrag += (source, viewModel, e) => Begin(source, viewModel, e, source.ShowPlaceholder, source.HidePlaceholder);
        item.OnDrag += (_, _, e) => Move(e);
        item.OnEndDrag += (_, _, e) => Clear(isRefused: e is { IsLost: false });
        return item;
    }

    /// <summary>The place takes what is dropped there. Who shows it there lets it land.</summary>
    public VM? Accept()
    {
        var accepted = Carried;
        Clear(isRefused: false);
        return accepted;
    }

    void Begin(Node source, VM viewModel, PointerEvent? e, Action cover, Action uncover)
    {
        Clear(isRefused: false);
        // One that is still on its way home would uncover its card later.
        ghost?.Destroy();
        (this.uncover, Carried) = (uncover, viewModel);
        var picture = copy();
        picture.Setup(viewModel);
        ghost = new Ghost(picture, source, screen);
        cover();
        Move(e);
        Tell();
    }

    void Move(PointerEvent? e)
    {
        if (e is not null && ghost.Exists())
            ghost.OnDrag(e.Position);
    }

    void Clear(bool isRefused)
    {
        if (Carried is null)
            return;
        var left = uncover!;
        (uncover, Carried) = (null, null);
        Tell();
        if (isRefused && ghost.Exists())
        {
            ghost.Return(left);
            return;
        }
        left();
        ghost?.Destroy();
    }

    void Tell()
    {
        foreach (var (goal, fits) in goals)
            goal.IsOffered = Carried is { } carried && fits(carried);
    }
}

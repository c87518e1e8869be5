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
    V? source;

    /// <summary>What is on its way, or nothing.</summary>
    public VM? Carried { get; private set; }

    /// <summary>Told when something is picked up and when it is let go.</summary>
    public Action? Changed { get; set; }

    public void AddGoal(Goal goal, Predicate<VM> fits) => goals.Add((goal, fits));

    /// <summary>From now on this one can be carried.</summary>
    public V Follow(V item)
    {
        item.OnBeginDrag += Begin;
        item.OnDrag += Move;
        item.OnEndDrag += End;
        return item;
    }

    /// <summary>The place takes what is dropped there. Who shows it there lets it land.</summary>
    public VM? Accept()
    {
        var accepted = Carried;
        Clear(isRefused: false);
        return accepted;
    }

    void Begin(V item, VM viewModel, PointerEvent? e)
    {
        Clear(isRefused: false);
        // One that is still on its way home would uncover its card later.
        ghost?.Destroy();
        (source, Carried) = (item, viewModel);
        var picture = copy();
        picture.Setup(viewModel);
        ghost = new Ghost(picture, item, screen);
        item.ShowPlaceholder();
        Move(item, viewModel, e);
        Tell();
    }

    void Move(V item, VM viewModel, PointerEvent? e)
    {
        if (e is not null && ghost.Exists())
            ghost.Follow(e.Position);
    }

    void End(V item, VM viewModel, PointerEvent? e) => Clear(isRefused: e is { IsLost: false });

    void Clear(bool isRefused)
    {
        if (Carried is null)
            return;
        var left = source!;
        (source, Carried) = (null, null);
        Tell();
        if (isRefused && ghost.Exists())
        {
            ghost.Return(left.HidePlaceholder);
            return;
        }
        left.HidePlaceholder();
        ghost?.Destroy();
    }

    void Tell()
    {
        foreach (var (goal, fits) in goals)
            goal.IsOffered = Carried is { } carried && fits(carried);
        Changed?.Invoke();
    }
}

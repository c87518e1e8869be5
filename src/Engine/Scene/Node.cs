namespace Engine;

/// <summary>
/// Everything on a screen: what is drawn, what reacts, what only behaves. The constructor of a node writes its tree.
/// <para>
/// The steps of its life: <see cref="OnCreated"/> when it joins a living tree, before that call returns, parents first;
/// <see cref="OnActivated"/>; <see cref="OnFirstUpdate"/>; <see cref="OnUpdate"/> every frame; <see cref="OnDeactivated"/>;
/// <see cref="OnDestroyed"/>. Created, first update and destroyed come once.
/// </para>
/// </summary>
public partial class Node
{
    readonly List<Node> children = [];
    bool active = true;
    bool wasUpdated;
    long updatedIn = -1;
    long lateUpdatedIn = -1;
    int moves;
    CancellationTokenSource? lifetime;
    CancellationTokenSource? activeTime;

    public string Name { get => field ?? GetType().Name; set; }

    public Node? Parent { get; private set; }

    /// <summary>The stage of the living tree that this node is part of.</summary>
    public Stage? Stage { get; private set; }

    /// <summary>In drawing order: the last one is on top. Setting them ends those that were there before and don't stay.</summary>
    public IReadOnlyList<Node> Children
    {
        get => children;
        set
        {
            for (var i = children.Count - 1; i >= 0; i--)
                if (!value.Contains(children[i]))
                    children[i].Destroy();
            Add(value);
        }
    }

    /// <summary>Whether this node is switched on by itself.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value)
                return;
            active = value;
            Parent?.ChildChanged(this);
            RefreshActive();
        }
    }

    /// <summary>Whether this node and all above it are switched on, in a living tree.</summary>
    public bool IsActive { get; private set; }

    public bool IsCreated { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Ends when the node is destroyed. Hand it to every wait that this node starts.</summary>
    public CancellationToken Lifetime => IsDestroyed ? new(true) : (lifetime ??= new()).Token;

    /// <summary>Ends as soon as the node becomes inactive.</summary>
    public CancellationToken ActiveTime => !IsActive ? new(true) : (activeTime ??= new()).Token;

    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            // Lists put all of their entries in place again and again: those that stand there already are not searched for.
            if (Parent is not { } parent || parent.children.ElementAtOrDefault(value) == this)
                return;
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            parent.moves++;
            parent.ChildChanged(this);
            Invalidate();
        }
    }

    public void Add(Node? child) => Insert(children.Count, child);

    public void Add(IEnumerable<Node?> nodes)
    {
        foreach (var node in nodes)
            Add(node);
    }

    /// <summary>Puts a node below this one. A node that had another parent moves; it keeps its place in that parent's measures.</summary>
    public void Insert(int index, Node? child)
    {
        if (child is null)
            return;
        if (IsDestroyed || child.IsDestroyed || IsAtOrBelow(child))
            throw new InvalidOperationException($"{child.Name} can't become part of {Name}.");
        if (child.Parent is { } former)
        {
            former.children.Remove(child);
            former.moves++;
            child.slot = null;
            former.ChildChanged(child);
        }
        children.Insert(Math.Clamp(index, 0, children.Count), child);
        child.Parent = this;
        child.ForgetSpace();
        ChildChanged(child);
        child.Join(Stage);
        child.RefreshActive();
        Invalidate();
    }

    /// <summary>Moves this node in front of its siblings.</summary>
    public void MoveToFront() => SiblingIndex = (Parent?.children.Count ?? 1) - 1;

    /// <summary>
    /// Ends this node and all below it. It shows at once (<see cref="NodeExtensions.Exists"/>, no more updates, input or
    /// drawing) and is carried out at the end of the frame.
    /// </summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        MarkDestroyed();
        RefreshActive();
        Parent?.ChildChanged(this);
        if (Stage is { } stage)
            stage.Bury(this);
        else
            FinishDestruction();
    }

    /// <summary>Destroys this node after so many seconds of game time.</summary>
    public void DestroyAfter(double seconds) => this.After(seconds, Destroy);

    public void DestroyChildren()
    {
        for (var i = children.Count - 1; i >= 0; i--)
            children[i].Destroy();
    }

    /// <summary>Starts a routine that ends when this node becomes inactive. Its first step runs inside this call.</summary>
    public void Start(Func<CancellationToken, Task> routine) => routine(ActiveTime).Forget();

    public T? FindAbove<T>() where T : class
    {
        for (var node = Parent; node is not null; node = node.Parent)
            if (node is T found)
                return found;
        return null;
    }

    /// <summary>All nodes of a kind below this one, in drawing order, destroyed ones left out.</summary>
    public IEnumerable<T> FindBelow<T>(bool onlyActive = false) where T : class
    {
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (child.IsDestroyed || (onlyActive && !child.active))
                continue;
            if (child is T found)
                yield return found;
            foreach (var deeper in child.FindBelow<T>(onlyActive))
                yield return deeper;
        }
    }

    public override string ToString() => Name;

    protected virtual void OnCreated() { }

    protected virtual void OnActivated() { }

    protected virtual void OnFirstUpdate() { }

    protected virtual void OnUpdate() { }

    /// <summary>Every frame, after all updates.</summary>
    protected virtual void OnLateUpdate() { }

    protected virtual void OnDeactivated() { }

    protected virtual void OnDestroyed() { }

    /// <summary>A child came, went, moved in the order, was switched on or off, or wants another size.</summary>
    protected virtual void OnChildChanged(Node child) { }

    internal bool IsAtOrBelow(Node node)
    {
        for (var above = this; above is not null; above = above.Parent)
            if (above == node)
                return true;
        return false;
    }

    internal void Join(Stage? stage)
    {
        if (stage is null || Stage == stage)
            return;
        Stage = stage;
        if (!IsCreated)
        {
            IsCreated = true;
            Guarded(OnCreated);
        }
        for (var i = 0; i < children.Count; i++)
            children[i].Join(stage);
    }

    internal void RefreshActive()
    {
        var now = active && !IsDestroyed && Stage is not null && (Parent?.IsActive ?? true);
        if (now == IsActive)
            return;
        IsActive = now;
        Stage?.Invalidate();
        if (now)
        {
            Guarded(OnActivated);
        }
        else
        {
            if (activeTime is { } ending)
            {
                activeTime = null;
                Guarded(ending.Cancel);
            }
            Guarded(OnDeactivated);
        }
        for (var i = 0; i < children.Count; i++)
            children[i].RefreshActive();
    }

    internal void UpdateTree(long frame)
    {
        if (!IsActive || updatedIn == frame)
            return;
        updatedIn = frame;
        try
        {
            if (!wasUpdated)
            {
                wasUpdated = true;
                OnFirstUpdate();
            }
            OnUpdate();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, Name);
        }
        for (var i = 0; i < children.Count; i++)
        {
            var before = moves;
            children[i].UpdateTree(frame);
            // Somebody changed places: start again, so that nobody is left out. Who had the turn has no second one.
            if (moves != before)
                i = -1;
        }
    }

    internal void LateUpdateTree(long frame)
    {
        if (!IsActive || lateUpdatedIn == frame)
            return;
        lateUpdatedIn = frame;
        try
        {
            OnLateUpdate();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, Name);
        }
        for (var i = 0; i < children.Count; i++)
        {
            var before = moves;
            children[i].LateUpdateTree(frame);
            if (moves != before)
                i = -1;
        }
    }

    internal void FinishDestruction()
    {
        if (Parent is { } parent)
        {
            parent.children.Remove(this);
            parent.ChildChanged(this);
        }
        Release();
        Parent = null;
    }

    /// <summary>One broken node must not take the whole screen with it.</summary>
    void Guarded(Action step) => Guard.Run(step, Name);

    void MarkDestroyed()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        if (lifetime is { } ending)
        {
            lifetime = null;
            Guarded(ending.Cancel);
        }
        for (var i = 0; i < children.Count; i++)
            children[i].MarkDestroyed();
    }

    void Release()
    {
        for (var i = 0; i < children.Count; i++)
            children[i].Release();
        if (IsCreated)
            Guarded(OnDestroyed);
        Stage = null;
    }
}

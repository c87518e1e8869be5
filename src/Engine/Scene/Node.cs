namespace Engine;

/// <summary>
/// A part of the screen: something drawn, a control, or a <see cref="Behaviour"/>. Its constructor creates its children.
/// <para>
/// Callbacks in order: <see cref="OnCreated"/> as soon as the node joins the tree of a stage, parents first;
/// <see cref="OnActivated"/>; <see cref="OnFirstUpdate"/>; <see cref="OnUpdate"/> every frame; <see cref="OnDeactivated"/>;
/// <see cref="OnDestroyed"/>. A node can be activated and deactivated several times.
/// </para>
/// </summary>
public partial class Node
{
    readonly List<Node> children = [];
    bool active = true;
    bool wasUpdated;
    long lastUpdatedFrame = -1;
    long lastLateUpdatedFrame = -1;

    /// <summary>Changes when children were removed or reordered, so that an update of all children starts again.</summary>
    int childOrderVersion;

    CancellationTokenSource? lifetime;
    CancellationTokenSource? activeLifetime;

    public string Name { get => field ?? GetType().Name; set; }

    public Node? Parent { get; private set; }

    /// <summary>Null until the node joins the tree of a stage, and again after it was destroyed.</summary>
    public Stage? Stage { get; private set; }

    /// <summary>In drawing order, the last one in front. Setting them destroys children that aren't in the new list.</summary>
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

    /// <summary>The node's own switch. <see cref="IsActiveInTree"/> also depends on its ancestors.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value)
                return;
            active = value;
            Parent?.HandleChildChange(this);
            RefreshActive();
        }
    }

    /// <summary>Whether this node and all its ancestors are switched on, in the tree of a stage.</summary>
    public bool IsActiveInTree { get; private set; }

    public bool IsCreated { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Cancelled when the node is destroyed. Pass it to every wait that this node starts.</summary>
    public CancellationToken Lifetime => IsDestroyed ? new(canceled: true) : (lifetime ??= new()).Token;

    /// <summary>Cancelled when the node becomes inactive.</summary>
    public CancellationToken ActiveLifetime => !IsActiveInTree ? new(canceled: true) : (activeLifetime ??= new()).Token;

    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            // Lists set this for all entries again and again, so don't search for those that are in place already.
            if (Parent is not { } parent || parent.children.ElementAtOrDefault(value) == this)
                return;
            parent.children.Remove(this);
            parent.children.Insert(Math.Clamp(value, 0, parent.children.Count), this);
            parent.childOrderVersion++;
            parent.HandleChildChange(this);
            Invalidate();
        }
    }

    public void Add(Node? child) => Insert(children.Count, child);

    public void Add(IEnumerable<Node?> nodes)
    {
        foreach (var node in nodes)
            Add(node);
    }

    /// <summary>Adds a child, or moves it here from its previous parent. Its <see cref="Position"/> is relative to this node then.</summary>
    public void Insert(int index, Node? child)
    {
        if (child is null)
            return;
        if (IsDestroyed || child.IsDestroyed || IsSelfOrDescendantOf(child))
        {
            throw new InvalidOperationException(
                $"{child.Name} can't become a child of {Name}: one of them is destroyed, or {child.Name} contains {Name}.");
        }
        if (child.Parent is { } previousParent)
        {
            previousParent.children.Remove(child);
            previousParent.childOrderVersion++;
            child.slot = null;
            previousParent.HandleChildChange(child);
        }
        children.Insert(Math.Clamp(index, 0, children.Count), child);
        child.Parent = this;
        child.InvalidateTransform();
        HandleChildChange(child);
        child.AttachToStage(Stage);
        child.RefreshActive();
        Invalidate();
    }

    public void MoveToFront() => SiblingIndex = (Parent?.children.Count ?? 1) - 1;

    /// <summary>Destroys this node and its descendants: no more updates, input or drawing. They leave the tree after the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        MarkDestroyed();
        RefreshActive();
        Parent?.HandleChildChange(this);
        if (Stage is { } stage)
            stage.QueueDestruction(this);
        else
            FinishDestruction();
    }

    /// <summary>Destroys this node after this many seconds of game time.</summary>
    public void DestroyAfter(double seconds) => this.After(seconds, Destroy);

    public void DestroyChildren()
    {
        for (var i = children.Count - 1; i >= 0; i--)
            children[i].Destroy();
    }

    /// <summary>Starts a task that is cancelled when this node becomes inactive. It runs up to its first wait inside this call.</summary>
    public void Start(Func<CancellationToken, Task> routine) => routine(ActiveLifetime).Forget();

    public T? FindAncestor<T>() where T : class
    {
        for (var node = Parent; node is not null; node = node.Parent)
            if (node is T match)
                return match;
        return null;
    }

    /// <summary>Finds descendants of a type, parents first, without destroyed ones.</summary>
    public IEnumerable<T> FindDescendants<T>(bool onlyActive = false) where T : class
    {
        for (var i = 0; i < children.Count; i++)
        {
            var child = children[i];
            if (child.IsDestroyed || (onlyActive && !child.active))
                continue;
            if (child is T match)
                yield return match;
            foreach (var descendant in child.FindDescendants<T>(onlyActive))
                yield return descendant;
        }
    }

    public override string ToString() => Name;

    protected virtual void OnCreated() { }

    protected virtual void OnActivated() { }

    protected virtual void OnFirstUpdate() { }

    protected virtual void OnUpdate() { }

    /// <summary>Called every frame, after all updates.</summary>
    protected virtual void OnLateUpdate() { }

    protected virtual void OnDeactivated() { }

    protected virtual void OnDestroyed() { }

    /// <summary>A child was added, removed, reordered, switched on or off, or requests another size.</summary>
    protected virtual void OnChildChanged(Node child) { }

    internal bool IsSelfOrDescendantOf(Node node)
    {
        for (var ancestor = this; ancestor is not null; ancestor = ancestor.Parent)
            if (ancestor == node)
                return true;
        return false;
    }

    internal void AttachToStage(Stage? stage)
    {
        if (stage is null || Stage == stage)
            return;
        Stage = stage;
        if (!IsCreated)
        {
            IsCreated = true;
            RunSafely(OnCreated);
        }
        for (var i = 0; i < children.Count; i++)
            children[i].AttachToStage(stage);
    }

    internal void RefreshActive()
    {
        var isActive = active && !IsDestroyed && Stage is not null && (Parent?.IsActiveInTree ?? true);
        if (isActive == IsActiveInTree)
            return;
        IsActiveInTree = isActive;
        Stage?.Invalidate();
        if (isActive)
        {
            RunSafely(OnActivated);
        }
        else
        {
            if (activeLifetime is { } source)
            {
                activeLifetime = null;
                RunSafely(source.Cancel);
            }
            RunSafely(OnDeactivated);
        }
        for (var i = 0; i < children.Count; i++)
            children[i].RefreshActive();
    }

    internal void UpdateTree(long frame)
    {
        if (!IsActiveInTree || lastUpdatedFrame == frame)
            return;
        lastUpdatedFrame = frame;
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
            var version = childOrderVersion;
            children[i].UpdateTree(frame);
            // The children were reordered: start again, so that none is left out. Those updated in this frame are skipped.
            if (childOrderVersion != version)
                i = -1;
        }
    }

    internal void LateUpdateTree(long frame)
    {
        if (!IsActiveInTree || lastLateUpdatedFrame == frame)
            return;
        lastLateUpdatedFrame = frame;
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
            var version = childOrderVersion;
            children[i].LateUpdateTree(frame);
            if (childOrderVersion != version)
                i = -1;
        }
    }

    internal void FinishDestruction()
    {
        if (Parent is { } parent)
        {
            parent.children.Remove(this);
            parent.HandleChildChange(this);
        }
        DetachFromStage();
        Parent = null;
    }

    /// <summary>Logs exceptions, so that one broken node doesn't stop the others.</summary>
    void RunSafely(Action step) => SafeInvoker.Run(step, Name);

    void MarkDestroyed()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        if (lifetime is { } source)
        {
            lifetime = null;
            RunSafely(source.Cancel);
        }
        for (var i = 0; i < children.Count; i++)
            children[i].MarkDestroyed();
    }

    void DetachFromStage()
    {
        for (var i = 0; i < children.Count; i++)
            children[i].DetachFromStage();
        if (IsCreated)
            RunSafely(OnDestroyed);
        Stage = null;
    }
}

namespace Engine;

/// <summary>Turns mouse input into events of the nodes under the pointer.</summary>
public sealed class Pointer
{
    /// <summary>Canvas units that the pressed pointer must move to begin a drag.</summary>
    public const float DragDistance = 10;

    readonly Stage stage;
    readonly PointerEvent args = new();
    readonly List<Node> hovered = [];
    readonly List<Node> chain = [];
    readonly List<Node> layers = [];
    readonly List<Node> waiting = [];
    Node? pressTarget;
    Node? lastPressed;
    Node? newcomer;
    Node? dragHome;
    bool isInWindow;
    bool isDragDecided;
    bool canClick;

    /// <summary>Whether the newcomer was announced in this frame, or in the last one.</summary>
    bool isNew, wasNew;

    double announcedAt;

    internal Pointer(Stage stage) => this.stage = stage;

    public Vector2 Position { get; private set; }

    public bool IsHeld { get; private set; }

    public Node? Dragged { get; private set; }

    public Node? Pressed { get; private set; }

    /// <summary>The topmost node under the pointer that takes it.</summary>
    public Node? Hovered { get; private set; }

    /// <summary>The topmost node at a canvas point that takes the pointer.</summary>
    public Node? HitTest(Vector2 point) => HitTest(point, null);

    /// <summary>The same, ignoring nodes that <paramref name="isMeant"/> rejects.</summary>
    internal Node? HitTest(Vector2 point, Func<Node, bool>? isMeant)
    {
        FindLayers();
        Node? found = null;
        for (var i = layers.Count - 1; i >= 0 && found is null; i--)
            found = layers[i].HitTest(point, layers[i], isMeant);
        // Otherwise a closed screen would stay in memory until the next call.
        layers.Clear();
        return found ?? stage.Root.HitTest(point, null, isMeant);
    }

    /// <summary>
    /// Reports that a screen has opened. It gets no press that was made before the player could see it, nor the second half of a
    /// double click that began earlier.
    /// </summary>
    public void IgnoreEarlierPresses(Node screen) => (newcomer, isNew, announcedAt) = (screen, true, stage.Loop.RealTime);

    /// <summary>Whether a node belongs to a screen that the player hasn't seen yet, or that was opened after this time.</summary>
    internal bool IsNew(Node node, double since) => newcomer is not null && node.IsSelfOrDescendantOf(newcomer) && (isNew || wasNew || announcedAt >= since);

    /// <summary>The input of this frame was made while the last one was being drawn, so the player hasn't seen that one yet.</summary>
    internal void BeginFrame() => (wasNew, isNew) = (isNew, false);

    /// <summary>Whether a click on the centre of a node reaches it or a descendant.</summary>
    internal bool Reaches(Node node) => node.IsReachable && HitTest(node.CanvasCenter) is { } top && top.IsSelfOrDescendantOf(node);

    /// <summary>Whether another node, such as the dark around a popup, covers the centre of this one.</summary>
    internal bool IsCovered(Node node) => HitTest(node.CanvasCenter) is { } top && !top.IsSelfOrDescendantOf(node) && !node.IsSelfOrDescendantOf(top);

    internal void Move(Vector2 position)
    {
        args.Delta = position - Position;
        Position = position;
        isInWindow = true;
        Hover();
        if (!IsHeld)
            return;
        if (!isDragDecided && Vector2.Distance(position, args.PressPosition) > DragDistance)
            BeginDrag();
        else if (Dragged is { } dragged)
            Raise(dragged, dragged.Pointer.Drag);
    }

    internal void Press(Vector2 position, int clicks)
    {
        if (IsHeld)
            Cancel();
        Move(position);
        var target = FindHandler(Hovered, static handlers => handlers.TakesPress);
        // The second half of a double click must not answer a question that the first half has opened.
        var isUnseen = isNew || wasNew;
        var isAtNewcomer = newcomer is not null && target?.IsSelfOrDescendantOf(newcomer) == true;
        var isStray = isAtNewcomer && (isUnseen || clicks > 1) || clicks > 1 && target is not null && lastPressed.Exists() && lastPressed != target;
        lastPressed = isStray ? null : target;
        if (!isUnseen)
            newcomer = null;
        if (isStray)
            return;
        IsHeld = true;
        isDragDecided = false;
        args.PressPosition = position;
        args.Clicks = clicks;
        pressTarget = Hovered;
        Pressed = target;
        canClick = true;
        stage.Keyboard.FollowPress(Pressed);
        if (Pressed is { } pressed)
            Raise(pressed, pressed.Pointer.Down);
    }

    internal void Release(Vector2 position)
    {
        if (!IsHeld)
            return;
        if (position != Position)
            Move(position);
        IsHeld = false;
        if (Dragged is not null)
        {
            if (FindHandler(Hovered, static handlers => handlers.Drop is not null) is { } target)
                Raise(target, target.Pointer.Drop);
            EndDrag(isLost: false);
        }
        var clicked = Pressed;
        pressTarget = null;
        EndPress(isLost: false);
        if (canClick && clicked.Exists() && clicked.IsReachable && Hovered is { } under && under.IsSelfOrDescendantOf(clicked))
            Raise(clicked, clicked.Pointer.Click);
        Hover();
    }

    internal void TurnWheel(Vector2 position, Vector2 steps)
    {
        Move(position);
        args.WheelDelta = steps;
        for (var node = Hovered; node is not null; node = node.Parent)
            if (node.PointerIfAny?.Wheel is { } wheel && Accepts(node, wheel))
                return;
    }

    /// <summary>Cancels the press and the drag without a click. Called when the window loses the pointer, for example.</summary>
    public void Cancel()
    {
        IsHeld = false;
        pressTarget = null;
        EndDrag(isLost: true);
        EndPress(isLost: true);
    }

    internal void ExitWindow()
    {
        isInWindow = false;
        Hover();
    }

    /// <summary>Cancels the press or drag of nodes that can't be reached any more. Called once a frame.</summary>
    internal void Refresh()
    {
        // A dragged node may lie in a layer that ignores the pointer, so its former parent tells whether the screen is closing.
        if (Dragged is { IsActiveInTree: false } || (Dragged is not null && dragHome is { IsReachable: false }))
            EndDrag(isLost: true);
        if (Pressed is { IsReachable: false })
            EndPress(isLost: true);
        Hover();
    }

    void Hover()
    {
        Hovered = isInWindow ? HitTest(Position) : null;
        chain.Clear();
        for (var node = Hovered; node is not null; node = node.Parent)
            if (node.PointerIfAny is { TakesHover: true })
                chain.Add(node);
        if (!IsHeld)
            stage.Window.Cursor = chain.Count > 0 ? chain[0].Pointer.Cursor : PointerCursor.Arrow;
        for (var i = hovered.Count - 1; i >= 0; i--)
        {
            if (i >= hovered.Count || chain.Contains(hovered[i]))
                continue;
            var node = hovered[i];
            hovered.RemoveAt(i);
            Raise(node, node.Pointer.Exit);
        }
        for (var i = chain.Count - 1; i >= 0; i--)
        {
            var node = chain[i];
            if (hovered.Contains(node))
                continue;
            hovered.Add(node);
            Raise(node, node.Pointer.Enter);
        }
    }

    void BeginDrag()
    {
        isDragDecided = true;
        for (var node = pressTarget; node is not null; node = node.Parent)
        {
            if (node.PointerIfAny is not { TakesDrag: true } handlers || !node.IsReachable)
                continue;
            args.Dragged = Dragged = node;
            args.Delta = Position - args.PressPosition;
            dragHome = node.Parent;
            if (!Accepts(node, handlers.BeginDrag))
            {
                args.Dragged = Dragged = dragHome = null;
                continue;
            }
            canClick = false;
            if (node != Pressed)
                EndPress(isLost: true);
            if (Dragged == node)
                Raise(node, handlers.Drag);
            return;
        }
    }

    void EndDrag(bool isLost)
    {
        if (Dragged is not { } node)
            return;
        Dragged = dragHome = null;
        args.IsCanceled = isLost;
        Raise(node, node.Pointer.EndDrag);
        args.Dragged = null;
        args.IsCanceled = false;
    }

    void EndPress(bool isLost)
    {
        if (Pressed is not { } node)
            return;
        Pressed = null;
        canClick &= !isLost;
        args.IsCanceled = isLost;
        Raise(node, node.Pointer.Up);
        args.IsCanceled = false;
    }

    bool Accepts(Node node, Action<PointerEvent>? handler)
    {
        args.IsDeclined = false;
        Raise(node, handler);
        return !args.IsDeclined;
    }

    void Raise(Node node, Action<PointerEvent>? handler)
    {
        if (handler is null)
            return;
        args.Position = Position;
        try
        {
            handler(args);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, node.Name);
        }
    }

    /// <summary>Collects the nodes with an <see cref="Node.ZIndex"/>, from back to front.</summary>
    void FindLayers()
    {
        layers.Clear();
        waiting.Clear();
        stage.Root.CollectLayers(waiting);
        while (waiting.Count > 0)
        {
            var next = 0;
            for (var i = 1; i < waiting.Count; i++)
                if (waiting[i].ZIndex < waiting[next].ZIndex)
                    next = i;
            var node = waiting[next];
            waiting.RemoveAt(next);
            layers.Add(node);
            node.CollectChildLayers(waiting);
        }
    }

    static Node? FindHandler(Node? start, Func<PointerHandlers, bool> fits)
    {
        for (var node = start; node is not null; node = node.Parent)
            if (node.PointerIfAny is { } handlers && fits(handlers))
                return node;
        return null;
    }
}

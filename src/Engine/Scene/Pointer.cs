namespace Engine;

/// <summary>Turns mouse input into events of the nodes under the pointer.</summary>
public sealed class Pointer
{
    /// <summary>Canvas units that the pressed pointer must move to begin a drag.</summary>
    public const float DragDistance = 10;

    /// <summary>Seconds from one press to the next in a slow double click, which the system counts as two clicks.</summary>
    const double SlowDoubleClick = .8;

    readonly Stage stage;
    readonly PointerEvent args = new();

    /// <summary>The nodes that the pointer has entered and not left.</summary>
    readonly List<Node> enteredNodes = [];

    /// <summary><see cref="Hovered"/> and its ancestors, but only those that handle hovering.</summary>
    readonly List<Node> hoverChain = [];

    readonly List<Node> layers = [];
    readonly List<Node> unsortedLayers = [];
    Node? hoveredAtPress;
    Node? previousPressed;
    Node? newScreen;
    Node? dragParent;
    bool isInWindow;
    bool isDragDecided;
    bool canClick;

    /// <summary>Whether <see cref="newScreen"/> opened in this frame, or in the previous one.</summary>
    bool openedInThisFrame, openedInPreviousFrame;

    double openTime, pressTime = double.NegativeInfinity;

    internal Pointer(Stage stage) => this.stage = stage;

    public Vector2 Position { get; private set; }

    public bool IsHeld { get; private set; }

    public Node? Dragged { get; private set; }

    public Node? Pressed { get; private set; }

    /// <summary>The topmost node under the pointer that takes it.</summary>
    public Node? Hovered { get; private set; }

    /// <summary>The topmost node at a canvas point that takes the pointer.</summary>
    public Node? HitTest(Vector2 point) => HitTest(point, null);

    /// <summary>Finds the topmost node at a canvas point that takes the pointer and passes the filter.</summary>
    internal Node? HitTest(Vector2 point, Func<Node, bool>? filter)
    {
        CollectLayers();
        Node? match = null;
        for (var i = layers.Count - 1; i >= 0 && match is null; i--)
            match = layers[i].HitTest(point, layers[i], filter);
        // Otherwise a closed screen would stay in memory until the next call.
        layers.Clear();
        return match ?? stage.Root.HitTest(point, null, filter);
    }

    /// <summary>
    /// Reports that a screen has opened. It gets no press that was made before the player could see it, nor the second half of a
    /// double click that began earlier.
    /// </summary>
    public void IgnoreEarlierPresses(Node screen) => (newScreen, openedInThisFrame, openTime) = (screen, true, stage.Loop.RealTime);

    /// <summary>Whether a node belongs to a screen that the player hasn't seen yet, or that was opened after this time.</summary>
    internal bool IsNew(Node node, double since) =>
        newScreen is not null && node.IsSelfOrDescendantOf(newScreen) && (openedInThisFrame || openedInPreviousFrame || openTime >= since);

    /// <summary>The input of this frame was made while the previous one was being drawn, so the player hasn't seen that one yet.</summary>
    internal void BeginFrame() => (openedInPreviousFrame, openedInThisFrame) = (openedInThisFrame, false);

    /// <summary>Whether a click on the centre of a node reaches it or a descendant.</summary>
    internal bool Reaches(Node node) => node.IsReachable && HitTest(node.CanvasCenter) is { } top && top.IsSelfOrDescendantOf(node);

    /// <summary>Whether another node, such as the backdrop of a popup, covers the centre of this one.</summary>
    internal bool IsCovered(Node node) => HitTest(node.CanvasCenter) is { } top && !top.IsSelfOrDescendantOf(node) && !node.IsSelfOrDescendantOf(top);

    internal void Move(Vector2 position)
    {
        args.Delta = position - Position;
        Position = position;
        isInWindow = true;
        UpdateHover();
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
        // The second half of a double click must not press a button of a popup that the first half has opened.
        var isNewScreenUnseen = openedInThisFrame || openedInPreviousFrame;
        var isOnNewScreen = newScreen is not null && target?.IsSelfOrDescendantOf(newScreen) == true;
        var isOnAnotherNode = target is not null && previousPressed.Exists() && previousPressed != target;
        var isIgnored = isOnNewScreen && (isNewScreenUnseen || clicks > 1) || clicks > 1 && isOnAnotherNode;
        // On a node that the first half has uncovered, the second half isn't a new click either.
        if (target != previousPressed && stage.Loop.RealTime - pressTime < SlowDoubleClick && Vector2.Distance(position, args.PressPosition) < DragDistance)
            clicks = Math.Max(2, clicks);
        previousPressed = isIgnored ? null : target;
        // The player has seen the screen by now, so all further presses are meant for it.
        if (!isNewScreenUnseen)
            newScreen = null;
        if (isIgnored)
            return;
        IsHeld = true;
        isDragDecided = false;
        pressTime = stage.Loop.RealTime;
        args.PressPosition = position;
        args.Clicks = clicks;
        hoveredAtPress = Hovered;
        Pressed = target;
        canClick = true;
        stage.Keyboard.HandlePress(Pressed);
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
            EndDrag(isCanceled: false);
        }
        var clicked = Pressed;
        hoveredAtPress = null;
        EndPress(isCanceled: false);
        if (canClick && clicked.Exists() && clicked.IsReachable && Hovered is { } top && top.IsSelfOrDescendantOf(clicked))
            Raise(clicked, clicked.Pointer.Click);
        UpdateHover();
    }

    internal void TurnWheel(Vector2 position, Vector2 delta)
    {
        Move(position);
        args.WheelDelta = delta;
        for (var node = Hovered; node is not null; node = node.Parent)
            if (node.PointerIfAny?.Wheel is { } wheel && Accepts(node, wheel))
                return;
    }

    /// <summary>Cancels the press and the drag without a click. Called when the window loses the pointer, for example.</summary>
    public void Cancel()
    {
        IsHeld = false;
        hoveredAtPress = null;
        EndDrag(isCanceled: true);
        EndPress(isCanceled: true);
    }

    internal void ExitWindow()
    {
        isInWindow = false;
        UpdateHover();
    }

    /// <summary>Cancels the press or drag of nodes that can't be reached any more. Called once a frame.</summary>
    internal void Refresh()
    {
        // A dragged node may lie in a layer that ignores the pointer, so its previous parent tells whether the screen is closing.
        if (Dragged is { IsActiveInTree: false } || (Dragged is not null && dragParent is { IsReachable: false }))
            EndDrag(isCanceled: true);
        if (Pressed is { IsReachable: false })
            EndPress(isCanceled: true);
        UpdateHover();
    }

    void UpdateHover()
    {
        Hovered = isInWindow ? HitTest(Position) : null;
        hoverChain.Clear();
        for (var node = Hovered; node is not null; node = node.Parent)
            if (node.PointerIfAny is { TakesHover: true })
                hoverChain.Add(node);
        if (!IsHeld)
            stage.Window.Cursor = hoverChain.Count > 0 ? hoverChain[0].Pointer.Cursor : PointerCursor.Arrow;
        for (var i = enteredNodes.Count - 1; i >= 0; i--)
        {
            // The list can be shorter now if a handler has run a frame itself.
            if (i >= enteredNodes.Count || hoverChain.Contains(enteredNodes[i]))
                continue;
            var node = enteredNodes[i];
            enteredNodes.RemoveAt(i);
            Raise(node, node.Pointer.Exit);
        }
        for (var i = hoverChain.Count - 1; i >= 0; i--)
        {
            var node = hoverChain[i];
            if (enteredNodes.Contains(node))
                continue;
            enteredNodes.Add(node);
            Raise(node, node.Pointer.Enter);
        }
    }

    void BeginDrag()
    {
        isDragDecided = true;
        for (var node = hoveredAtPress; node is not null; node = node.Parent)
        {
            if (node.PointerIfAny is not { TakesDrag: true } handlers || !node.IsReachable)
                continue;
            args.Dragged = Dragged = node;
            args.Delta = Position - args.PressPosition;
            dragParent = node.Parent;
            if (!Accepts(node, handlers.BeginDrag))
            {
                args.Dragged = Dragged = dragParent = null;
                continue;
            }
            canClick = false;
            if (node != Pressed)
                EndPress(isCanceled: true);
            if (Dragged == node)
                Raise(node, handlers.Drag);
            return;
        }
    }

    void EndDrag(bool isCanceled)
    {
        if (Dragged is not { } node)
            return;
        Dragged = dragParent = null;
        args.IsCanceled = isCanceled;
        Raise(node, node.Pointer.EndDrag);
        args.Dragged = null;
        args.IsCanceled = false;
    }

    void EndPress(bool isCanceled)
    {
        if (Pressed is not { } node)
            return;
        Pressed = null;
        canClick &= !isCanceled;
        args.IsCanceled = isCanceled;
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

    /// <summary>Collects the nodes with a <see cref="Node.ZIndex"/>, from back to front.</summary>
    void CollectLayers()
    {
        layers.Clear();
        unsortedLayers.Clear();
        stage.Root.CollectLayers(unsortedLayers);
        while (unsortedLayers.Count > 0)
        {
            var next = 0;
            for (var i = 1; i < unsortedLayers.Count; i++)
                if (unsortedLayers[i].ZIndex < unsortedLayers[next].ZIndex)
                    next = i;
            var node = unsortedLayers[next];
            unsortedLayers.RemoveAt(next);
            layers.Add(node);
            node.CollectChildLayers(unsortedLayers);
        }
    }

    static Node? FindHandler(Node? start, Func<PointerHandlers, bool> filter)
    {
        for (var node = start; node is not null; node = node.Parent)
            if (node.PointerIfAny is { } handlers && filter(handlers))
                return node;
        return null;
    }
}

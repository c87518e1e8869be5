namespace Engine;

/// <summary>Turns what the mouse does into events of the nodes below it.</summary>
public sealed class Pointer
{
    /// <summary>How far the pressed pointer must move, in canvas units, before it drags.</summary>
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

    /// <summary>The newcomer has come up in this frame, or in the last one.</summary>
    bool isNew, wasNew;

    double announcedAt;

    internal Pointer(Stage stage) => this.stage = stage;

    public Vector2 Position { get; private set; }

    public bool IsHeld { get; private set; }

    /// <summary>The node that is being dragged.</summary>
    public Node? Dragged { get; private set; }

    /// <summary>The control that is held down.</summary>
    public Node? Pressed { get; private set; }

    /// <summary>The topmost node under the pointer that takes it.</summary>
    public Node? Under { get; private set; }

    /// <summary>The topmost node at a canvas point that takes the pointer.</summary>
    public Node? FindUnder(Vector2 point) => FindUnder(point, null);

    /// <summary>The same, as if only certain nodes took it.</summary>
    internal Node? FindUnder(Vector2 point, Func<Node, bool>? isMeant)
    {
        FindLayers();
        Node? found = null;
        for (var i = layers.Count - 1; i >= 0 && found is null; i--)
            found = layers[i].FindUnder(point, layers[i], isMeant);
        // A screen that has gone isn't kept until the next question.
        layers.Clear();
        return found ?? stage.Root.FindUnder(point, null, isMeant);
    }

    /// <summary>
    /// Tells of a screen that has come up. It hears no press that was made before anybody could see it, however long it took to open,
    /// and the second half of a running double click is not for it either.
    /// </summary>
    public void Announce(Node screen) => (newcomer, isNew, announcedAt) = (screen, true, stage.Loop.RealTime);

    /// <summary>Whether a node belongs to a screen that nobody could see yet, or that has come up since then.</summary>
    internal bool IsNew(Node node, double since) => newcomer is not null && node.IsAtOrBelow(newcomer) && (isNew || wasNew || announcedAt >= since);

    /// <summary>What comes now has happened while the last frame was made and painted.</summary>
    internal void BeginFrame() => (wasNew, isNew) = (isNew, false);

    /// <summary>Whether the pointer meets a node, or something in it, in its middle: nothing lies over it there.</summary>
    internal bool Reaches(Node node) => node.IsReachable && FindUnder(node.CanvasCenter) is { } top && top.IsAtOrBelow(node);

    /// <summary>Whether something else, like the darkness around a popup, takes the pointer from the middle of a node.</summary>
    internal bool IsCovered(Node node) => FindUnder(node.CanvasCenter) is { } top && !top.IsAtOrBelow(node) && !node.IsAtOrBelow(top);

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
            Lose();
        Move(position);
        var target = FindHandler(Under, static handlers => handlers.TakesPress);
        // The second half of a double click is no answer to the question that the first half has brought up.
        var isUnseen = isNew || wasNew;
        var isAtNewcomer = newcomer is not null && target?.IsAtOrBelow(newcomer) == true;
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
        pressTarget = Under;
        Pressed = target;
        canClick = true;
        stage.Keys.FollowPress(Pressed);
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
            if (FindHandler(Under, static handlers => handlers.Drop is not null) is { } target)
                Raise(target, target.Pointer.Drop);
            EndDrag(isLost: false);
        }
        var clicked = Pressed;
        pressTarget = null;
        EndPress(isLost: false);
        if (canClick && clicked.Exists() && clicked.IsReachable && Under is { } under && under.IsAtOrBelow(clicked))
            Raise(clicked, clicked.Pointer.Click);
        Hover();
    }

    internal void Turn(Vector2 position, Vector2 steps)
    {
        Move(position);
        args.Steps = steps;
        for (var node = Under; node is not null; node = node.Parent)
            if (node.PointerIfAny?.Wheel is { } wheel && Accepts(node, wheel))
                return;
    }

    /// <summary>The window lost the pointer while a button was held, or the game wants none of it any more: everything that had begun ends, nothing is clicked.</summary>
    public void Lose()
    {
        IsHeld = false;
        pressTarget = null;
        EndDrag(isLost: true);
        EndPress(isLost: true);
    }

    internal void Leave()
    {
        isInWindow = false;
        Hover();
    }

    /// <summary>Once a frame: what went away, or is not to be reached any more, is let go.</summary>
    internal void Refresh()
    {
        // What is dragged may lie in a layer that lets the pointer through; where it comes from tells whether its screen leaves.
        if (Dragged is { IsActive: false } || (Dragged is not null && dragHome is { IsReachable: false }))
            EndDrag(isLost: true);
        if (Pressed is { IsReachable: false })
            EndPress(isLost: true);
        Hover();
    }

    void Hover()
    {
        Under = isInWindow ? FindUnder(Position) : null;
        chain.Clear();
        for (var node = Under; node is not null; node = node.Parent)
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
        args.IsLost = isLost;
        Raise(node, node.Pointer.EndDrag);
        args.Dragged = null;
        args.IsLost = false;
    }

    void EndPress(bool isLost)
    {
        if (Pressed is not { } node)
            return;
        Pressed = null;
        canClick &= !isLost;
        args.IsLost = isLost;
        Raise(node, node.Pointer.Up);
        args.IsLost = false;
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

    /// <summary>The nodes with an order of their own, from the lowest to the topmost: as they are drawn.</summary>
    void FindLayers()
    {
        layers.Clear();
        waiting.Clear();
        stage.Root.CollectLayers(waiting);
        while (waiting.Count > 0)
        {
            var next = 0;
            for (var i = 1; i < waiting.Count; i++)
                if (waiting[i].Order < waiting[next].Order)
                    next = i;
            var node = waiting[next];
            waiting.RemoveAt(next);
            layers.Add(node);
            node.CollectLayersBelow(waiting);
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

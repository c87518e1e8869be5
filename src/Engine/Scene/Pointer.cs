using System.Numerics;

namespace Engine.Scene;

/// <summary>Turns what the mouse does into events of the nodes below it.</summary>
public sealed class Pointer
{
    /// <summary>How far the pressed pointer must move, in canvas units, before it drags.</summary>
    public const float DragDistance = 10;

    readonly Stage stage;
    readonly PointerEvent args = new();
    readonly List<Node> hovered = [];
    readonly List<Node> chain = [];
    readonly List<Node> ordered = [];
    Node? pressed;
    Node? pressTarget;
    Node? dragged;
    bool isDragDecided;
    bool canClick;

    internal Pointer(Stage stage) => this.stage = stage;

    public Vector2 Position { get; private set; }

    public bool IsHeld { get; private set; }

    /// <summary>The node that is being dragged.</summary>
    public Node? Dragged => dragged;

    /// <summary>The control that is held down.</summary>
    public Node? Pressed => pressed;

    /// <summary>The topmost node under the pointer that takes it.</summary>
    public Node? Under { get; private set; }

    /// <summary>The topmost node at a canvas point that takes the pointer.</summary>
    public Node? FindUnder(Vector2 point)
    {
        ordered.Clear();
        stage.Root.CollectOrdered(ordered);
        while (ordered.Count > 0)
        {
            var top = 0;
            for (var i = 1; i < ordered.Count; i++)
                if (ordered[i].Order >= ordered[top].Order)
                    top = i;
            if (ordered[top].FindUnder(point, ordered[top]) is { } found)
                return found;
            ordered.RemoveAt(top);
        }
        return stage.Root.FindUnder(point, null);
    }

    internal void Move(Vector2 position)
    {
        args.Delta = position - Position;
        Position = position;
        Hover();
        if (!IsHeld)
            return;
        if (!isDragDecided && Vector2.Distance(position, args.PressPosition) > DragDistance)
            BeginDrag();
        else if (dragged is not null)
            Raise(dragged, dragged.PointerIfAny!.Drag);
    }

    internal void Press(Vector2 position, int clicks)
    {
        if (IsHeld)
            Lose();
        Move(position);
        IsHeld = true;
        isDragDecided = false;
        args.PressPosition = position;
        args.Clicks = clicks;
        pressTarget = Under;
        pressed = FindHandler(pressTarget, static handlers => handlers.TakesPress);
        canClick = true;
        stage.Keys.FocusMovesTo(pressed);
        if (pressed is not null)
            Raise(pressed, pressed.PointerIfAny!.Down);
    }

    internal void Release(Vector2 position)
    {
        if (!IsHeld)
            return;
        Move(position);
        IsHeld = false;
        if (dragged is not null)
        {
            if (FindHandler(Under, static handlers => handlers.Drop is not null) is { } target)
                Raise(target, target.PointerIfAny!.Drop);
            EndDrag(isLost: false);
        }
        var clicked = pressed;
        var isClick = canClick && clicked.Exists() && clicked.IsReachable && IsAtOrAbove(clicked, Under);
        EndPress(isLost: false);
        if (isClick && clicked.Exists())
            Raise(clicked, clicked.PointerIfAny!.Click);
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

    /// <summary>The window lost the pointer while a button was held: everything that had begun ends, nothing is clicked.</summary>
    internal void Lose()
    {
        IsHeld = false;
        EndDrag(isLost: true);
        EndPress(isLost: true);
    }

    internal void Leave()
    {
        Under = null;
        LeaveAllBut([]);
    }

    /// <summary>Once a frame: what went away, or is not to be reached any more, is let go.</summary>
    internal void Refresh()
    {
        if (dragged is not null && !dragged.IsActive)
            EndDrag(isLost: true);
        if (pressed is not null && !pressed.IsReachable)
            EndPress(isLost: true);
        Hover();
    }

    void Hover()
    {
        Under = FindUnder(Position);
        chain.Clear();
        for (var node = Under; node is not null; node = node.Parent)
            if (node.PointerIfAny is { } handlers && (handlers.Enter is not null || handlers.Exit is not null))
                chain.Add(node);
        LeaveAllBut(chain);
        for (var i = chain.Count - 1; i >= 0; i--)
        {
            var node = chain[i];
            if (hovered.Contains(node))
                continue;
            hovered.Add(node);
            Raise(node, node.PointerIfAny!.Enter);
        }
    }

    void LeaveAllBut(List<Node> kept)
    {
        for (var i = hovered.Count - 1; i >= 0; i--)
        {
            if (i >= hovered.Count || kept.Contains(hovered[i]))
                continue;
            var node = hovered[i];
            hovered.RemoveAt(i);
            Raise(node, node.PointerIfAny!.Exit);
        }
    }

    void BeginDrag()
    {
        isDragDecided = true;
        for (var node = pressTarget; node is not null; node = node.Parent)
        {
            if (node.PointerIfAny is not { TakesDrag: true } handlers || !node.IsReachable)
                continue;
            args.Dragged = dragged = node;
            args.Delta = Position - args.PressPosition;
            if (!Accepts(node, handlers.BeginDrag))
            {
                args.Dragged = dragged = null;
                continue;
            }
            canClick = false;
            if (node != pressed)
                EndPress(isLost: true);
            if (dragged == node)
                Raise(node, handlers.Drag);
            return;
        }
    }

    void EndDrag(bool isLost)
    {
        if (dragged is not { } node)
            return;
        args.IsLost = isLost;
        dragged = null;
        Raise(node, node.PointerIfAny!.EndDrag);
        args.Dragged = null;
        args.IsLost = false;
    }

    void EndPress(bool isLost)
    {
        if (pressed is not { } node)
            return;
        args.IsLost = isLost;
        pressed = null;
        Raise(node, node.PointerIfAny!.Up);
        args.IsLost = false;
    }

    bool Accepts(Node node, Action<PointerEvent>? handler)
    {
        args.Reset();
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

    static Node? FindHandler(Node? start, Func<PointerHandlers, bool> fits)
    {
        for (var node = start; node is not null; node = node.Parent)
            if (node.PointerIfAny is { } handlers && fits(handlers))
                return node;
        return null;
    }

    static bool IsAtOrAbove(Node upper, Node? lower)
    {
        for (var node = lower; node is not null; node = node.Parent)
            if (node == upper)
                return true;
        return false;
    }
}

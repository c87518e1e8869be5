namespace Brindlefog.Framework;

/// <summary>
/// A vertical wheel of entries. The player drags it, turns the mouse wheel or clicks an entry. It always comes to rest on one of them.
/// </summary>
public sealed class WheelPicker : Node
{
    /// <summary>How fast it approaches the entry on which it will rest, per second: after a drag, and otherwise.</summary>
    const float DragApproachRate = 6, ApproachRate = 13;

    const float MinScale = .8f;

    readonly float step;
    IReadOnlyList<Node> entries = [];

    /// <summary>The index in the middle of the wheel; a fraction while it moves between two entries.</summary>
    float middleIndex;
    float approachRate = ApproachRate;

    /// <summary>Entries per second, while the player drags.</summary>
    float velocity;

    /// <summary>Entries in this frame.</summary>
    float draggedDistance;
    float wheelRemainder;
    bool isDragged;

    /// <param name="step">Distance from one entry to the next.</param>
    public WheelPicker(float step)
    {
        this.step = step;
        ClipsChildren = true;
        BlocksPointer = true;
        Pointer.Click = e => SelectAndNotify(middleIndex - (CanvasToLocal(e.Position).Y - Bounds.Center.Y) / step);
        Pointer.BeginDrag = _ => (isDragged, velocity, draggedDistance) = (true, 0, 0);
        Pointer.Drag = Drag;
        Pointer.EndDrag = EndDrag;
        Pointer.Wheel = TurnWheel;
    }

    /// <summary>
    /// Called as soon as the player has chosen another entry, while the wheel may still be moving. So the choice counts even if the player
    /// leaves now.
    /// </summary>
    public Action? Changed { get; set; }

    /// <summary>From top to bottom. Setting them turns the wheel to the first one.</summary>
    public IReadOnlyList<Node> Entries
    {
        get => entries;
        set
        {
            DestroyChildren();
            entries = value;
            foreach (var entry in value)
            {
                entry.PinnedTo = Anchors.Center;
                entry.IgnoresPointer = true;
            }
            Children = value;
            Select(0, atOnce: true);
        }
    }

    /// <summary>The entry on which it rests or will come to rest; -1 without entries.</summary>
    public int Index { get; private set; } = -1;

    public void Select(int index, bool atOnce = false)
    {
        (Index, approachRate) = (GetNearestIndex(index), ApproachRate);
        if (!atOnce)
            return;
        middleIndex = Index;
        PlaceEntries();
    }

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.RealDeltaTime;
        if (isDragged || middleIndex == Index || seconds <= 0)
            return;
        middleIndex += (Index - middleIndex) * (1 - MathF.Exp(-approachRate * seconds));
        if (MathF.Abs(Index - middleIndex) < .004f)
            middleIndex = Index;
        PlaceEntries();
    }

    protected override void OnLateUpdate()
    {
        if (!isDragged || Stage!.Loop.RealDeltaTime is not (> 0 and var seconds))
            return;
        velocity = float.Lerp(velocity, draggedDistance / seconds, .4f);
        draggedDistance = 0;
    }

    /// <summary>Ends the animation at once, because nobody can see it.</summary>
    protected override void OnDeactivated()
    {
        if (isDragged)
            SelectAndNotify(middleIndex);
        isDragged = false;
        middleIndex = Index;
        PlaceEntries();
    }

    void SelectAndNotify(float target, float newRate = ApproachRate)
    {
        var previous = Index;
        (Index, approachRate) = (GetNearestIndex(target), newRate);
        if (Index != previous)
            Changed?.Invoke();
    }

    void Drag(PointerEvent e)
    {
        var delta = (CanvasToLocal(e.Position).Y - CanvasToLocal(e.Position - e.Delta).Y) / step;
        // Beyond the first and the last entry the wheel moves only half as far as the pointer.
        if (middleIndex < 0 || middleIndex > entries.Count - 1)
            delta /= 2;
        middleIndex += delta;
        draggedDistance += delta;
        PlaceEntries();
    }

    void EndDrag(PointerEvent e)
    {
        isDragged = false;
        // The approach begins with distance * rate entries per second. At this distance that is the speed of the drag.
        SelectAndNotify(e.IsCanceled ? middleIndex : middleIndex + velocity / DragApproachRate, DragApproachRate);
    }

    /// <summary>Adds up the steps, because some wheels report fractions of a notch.</summary>
    void TurnWheel(PointerEvent e)
    {
        wheelRemainder -= e.WheelDelta.Y;
        var notches = (int)wheelRemainder;
        wheelRemainder -= notches;
        if (notches != 0 && !isDragged)
            SelectAndNotify(Index + notches);
    }

    int GetNearestIndex(float target) => entries.Count == 0 ? -1 : (int)MathF.Round(Math.Clamp(target, 0, entries.Count - 1));

    void PlaceEntries()
    {
        var visibleDistance = (Size.Y / 2 + step) / step;
        for (var i = 0; i < entries.Count; i++)
        {
            var offset = i - middleIndex;
            var (entry, distance) = (entries[i], MathF.Abs(offset));
            entry.Active = distance < visibleDistance;
            entry.Position = new(0, -offset * step);
            entry.Scale = new(float.Lerp(1, MinScale, MathF.Min(1, distance)));
            entry.Alpha = float.Lerp(1, .6f, MathF.Min(1, distance));
        }
    }
}

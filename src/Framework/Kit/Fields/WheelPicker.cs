namespace Brindlefog.Framework;

/// <summary>
/// A vertical wheel of entries. The player drags it, turns the mouse wheel or clicks an entry. It always comes to rest on one of them.
/// </summary>
public sealed class WheelPicker : Node
{
    /// <summary>How fast it approaches the entry on which it will rest, per second: after a drag, and otherwise.</summary>
    const float Swing = 6, Pull = 13;

    const float Smaller = .8f;

    readonly float step;
    IReadOnlyList<Node> entries = [];
    float place;
    float pull = Pull;
    float velocity;
    float dragged;
    float wheel;
    bool isDragged;

    /// <param name="step">Distance from one entry to the next.</param>
    public WheelPicker(float step)
    {
        this.step = step;
        ClipsChildren = true;
        BlocksPointer = true;
        Pointer.Click = e => Choose(place - (CanvasToLocal(e.Position).Y - Bounds.Center.Y) / step);
        Pointer.BeginDrag = _ => (isDragged, velocity, dragged) = (true, 0, 0);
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
        (Index, pull) = (Nearest(index), Pull);
        if (!atOnce)
            return;
        place = Index;
        PutEntries();
    }

    protected override void OnUpdate()
    {
        var seconds = Stage!.Loop.RealDeltaTime;
        if (isDragged || place == Index || seconds <= 0)
            return;
        place += (Index - place) * (1 - MathF.Exp(-pull * seconds));
        if (MathF.Abs(Index - place) < .004f)
            place = Index;
        PutEntries();
    }

    protected override void OnLateUpdate()
    {
        if (!isDragged || Stage!.Loop.RealDeltaTime is not (> 0 and var seconds))
            return;
        velocity = float.Lerp(velocity, dragged / seconds, .4f);
        dragged = 0;
    }

    /// <summary>Ends the animation at once, because nobody can see it.</summary>
    protected override void OnDeactivated()
    {
        if (isDragged)
            Choose(place);
        isDragged = false;
        place = Index;
        PutEntries();
    }

    void Choose(float wanted, float newPull = Pull)
    {
        var before = Index;
        (Index, pull) = (Nearest(wanted), newPull);
        if (Index != before)
            Changed?.Invoke();
    }

    void Drag(PointerEvent e)
    {
        var way = (CanvasToLocal(e.Position).Y - CanvasToLocal(e.Position - e.Delta).Y) / step;
        // Beyond the first and the last entry it only follows half the way.
        if (place < 0 || place > entries.Count - 1)
            way /= 2;
        place += way;
        dragged += way;
        PutEntries();
    }

    void EndDrag(PointerEvent e)
    {
        isDragged = false;
        Choose(e.IsCanceled ? place : place + velocity / Swing, Swing);
    }

    /// <summary>Adds up the steps, because some wheels report fractions of a notch.</summary>
    void TurnWheel(PointerEvent e)
    {
        wheel -= e.WheelDelta.Y;
        var notches = (int)wheel;
        wheel -= notches;
        if (notches != 0 && !isDragged)
            Choose(Index + notches);
    }

    int Nearest(float wanted) => entries.Count == 0 ? -1 : (int)MathF.Round(Math.Clamp(wanted, 0, entries.Count - 1));

    void PutEntries()
    {
        var inSight = (Size.Y / 2 + step) / step;
        for (var i = 0; i < entries.Count; i++)
        {
            var away = i - place;
            var (entry, distance) = (entries[i], MathF.Abs(away));
            entry.Active = distance < inSight;
            entry.Position = new(0, -away * step);
            entry.Scale = new(float.Lerp(1, Smaller, MathF.Min(1, distance)));
            entry.Alpha = float.Lerp(1, .6f, MathF.Min(1, distance));
        }
    }
}

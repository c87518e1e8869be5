namespace Engine;

/// <summary>Selects one of several entries from a list that opens at the control. Derived classes create the list.</summary>
public abstract class DropDown : Button
{
    int index = -1;
    Overlay? overlay;

    /// <summary>Called when another entry is selected, except by <see cref="SetWithoutNotify"/>.</summary>
    public Action<int>? Changed { get; set; }

    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            field = value;
            Close();
            if (index >= value.Count)
                SetWithoutNotify(-1);
            NotifyStateChanged();
        }
    } = [];

    /// <summary>-1 if no entry is selected.</summary>
    public int Index
    {
        get => index;
        set
        {
            if (SetWithoutNotify(value))
                Changed?.Invoke(value);
        }
    }

    public string SelectedOption => index >= 0 && index < Options.Count ? Options[index] : "";

    public bool IsOpen => overlay.Exists();

    /// <summary>The entry that the arrow keys have reached in the open list. Enter or Space selects it. -1 for none.</summary>
    protected int HighlightedIndex { get; private set; }

    /// <summary>Selects an entry without calling <see cref="Changed"/>.</summary>
    /// <returns>Whether the selection has changed.</returns>
    public bool SetWithoutNotify(int index)
    {
        if (this.index == index)
            return false;
        this.index = index;
        NotifyStateChanged();
        return true;
    }

    public void Open()
    {
        if (IsOpen || !IsActiveInTree || Options.Count == 0)
            return;
        HighlightedIndex = index;
        var list = CreateList();
        Add(overlay = new(this, list));
        // Open the list above the control if it doesn't fit below.
        var fitsBelow = LocalToCanvas(Bounds.Min).Y >= list.Height;
        list.PinnedTo = fitsBelow ? Anchors.Bottom : Anchors.Top;
        list.Pivot = new(.5f, fitsBelow ? 1 : 0);
        Stage!.Keyboard.SetFocus(this);
        OnStateChanged();
    }

    public void Close()
    {
        if (!IsOpen)
            return;
        overlay!.Destroy();
        overlay = null;
        OnStateChanged();
    }

    public override bool OnKey(KeyDown key)
    {
        if (!IsOpen)
            return base.OnKey(key);
        switch (key.Key)
        {
            case Key.Up or Key.Down:
                HighlightedIndex = Math.Clamp(HighlightedIndex + (key.Key == Key.Up ? -1 : 1), 0, Options.Count - 1);
                OnHighlightChanged();
                return true;
            case Key.Enter or Key.Space:
                // The key that opened the list may still be held.
                if (!key.IsRepeat)
                    Select(HighlightedIndex);
                return true;
            case Key.Escape:
                Close();
                return true;
            default:
                return false;
        }
    }

    /// <summary>Creates the list that opens. Its entries must call <see cref="Select"/>.</summary>
    protected abstract Node CreateList();

    /// <summary>Called when <see cref="HighlightedIndex"/> has changed.</summary>
    protected virtual void OnHighlightChanged() { }

    protected void Select(int index)
    {
        Close();
        // The second half of a double click must not press what the list has covered.
        if (Stage is { } stage)
            stage.Pointer.IgnoreEarlierPresses(stage.Root);
        Index = index;
    }

    protected override void OnClick()
    {
        base.OnClick();
        if (IsOpen)
            Close();
        else
            Open();
    }

    protected override void OnDeactivated() => Close();

    /// <summary>Covers everything around the list, so that a press there closes it.</summary>
    sealed class Overlay : Node
    {
        public Overlay(DropDown owner, Node list)
        {
            PinnedTo = Anchors.Fill;
            // Draws the list in front of the nodes that follow in the tree.
            ZIndex = 0;
            BlocksPointer = true;
            Pointer.Down = _ => owner.Close();
            // Keeps the wheel from scrolling what lies behind.
            Pointer.Wheel = static _ => { };
            Add(list);
        }

        public override bool Contains(Vector2 canvasPoint) => true;
    }
}

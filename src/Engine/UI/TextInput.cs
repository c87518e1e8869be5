namespace Engine;

/// <summary>
/// A text field for any script, with selection, clipboard, undo and input methods. Derived classes draw the frame around the
/// text.
/// </summary>
public class TextInput : Control, IClipboard
{
    /// <summary>Seconds for which the caret is visible, and then hidden.</summary>
    const double BlinkTime = .5;

    const float CaretWidth = 4;

    /// <summary>Width of a field that isn't given one.</summary>
    const float DefaultWidth = 400;

    readonly TextEditModel model;
    readonly List<SKRect> markedAreas = [];
    TextStyle style = new() { Markup = false, Wrap = false, AvoidsShortLastLine = false, Vertical = VerticalAlignment.Middle };
    float scrollOffset;
    double blinkStart;
    bool isCaretVisible;

    public TextInput() : base(PointerCursor.Text)
    {
        model = new(this);
        model.Changed += text =>
        {
            Refresh();
            Changed?.Invoke(text);
        };
        model.Submitted += text => Submitted?.Invoke(text);
        model.EditEnded += text => EditEnded?.Invoke(text);
        Pointer.BeginDrag = e =>
        {
            // A vertical drag over a single line scrolls the list around the field.
            if (!IsMultiline && Math.Abs(e.Delta.Y) > Math.Abs(e.Delta.X))
                e.Decline();
        };
        Pointer.Drag = e => PlaceCaret(e.Position, extendSelection: true);
    }

    /// <summary>Called when the text changes, except by <see cref="SetWithoutNotify"/>.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>Called once after each edit, even a cancelled one.</summary>
    public Action<string>? EditEnded { get; set; }

    /// <summary>Called when Enter submits the text, after which the player can continue typing. Without this callback Enter ends typing.</summary>
    public Action<string>? Submitted { get; set; }

    public string Text { get => model.Text; set => model.Text = value; }

    public string Placeholder { get; set => SetAndRedraw(ref field, value); } = "";

    /// <summary>Limits the characters as a reader counts them, so an emoji is one. 0 for no limit.</summary>
    public int CharacterLimit { get => model.CharacterLimit; set => model.CharacterLimit = value; }

    /// <inheritdoc cref="TextEditModel.LengthLimit"/>
    public int LengthLimit { get => model.LengthLimit; set => model.LengthLimit = value; }

    public bool IsMultiline
    {
        get => model.IsMultiline;
        set
        {
            model.IsMultiline = value;
            // Whether lines wrap depends on it.
            Style = style;
        }
    }

    /// <summary>Markup stays off, so tags that the player types are shown as text.</summary>
    public TextStyle Style
    {
        get => style;
        set
        {
            style = value with { Markup = false, Wrap = IsMultiline, AvoidsShortLastLine = false, MinSize = 0, Ellipsis = false };
            Refresh();
        }
    }

    public EdgeInsets Padding { get; set => SetAndRedraw(ref field, value); } = new(20, 10);

    public SKColor PlaceholderColor { get; set => SetAndRedraw(ref field, value); } = new(255, 255, 255, 110);

    public SKColor SelectionColor { get; set => SetAndRedraw(ref field, value); } = new(47, 159, 240, 150);

    /// <summary>Null for the colour of the text.</summary>
    public SKColor? CaretColor { get; set => SetAndRedraw(ref field, value); }

    public override bool AcceptsText => true;

    string IClipboard.ClipboardText
    {
        get => Stage?.Window.ClipboardText ?? "";
        set => Stage!.Window.ClipboardText = value;
    }

    /// <summary>Sets the text without calling <see cref="Changed"/>.</summary>
    public void SetWithoutNotify(string text)
    {
        if (model.SetWithoutNotify(text))
            Refresh();
    }

    /// <summary>Gives the field the keyboard focus, as a press does.</summary>
    public void Focus() => Stage?.Keyboard.SetFocus(this);

    public override void OnFocused()
    {
        if (!IsEnabled)
        {
            Stage!.Keyboard.SetFocus(null);
            return;
        }
        model.BeginEdit();
        base.OnFocused();
        Refresh();
    }

    public override void OnFocusLost()
    {
        model.EndEdit();
        Stage?.Window.StopTextInput();
        isCaretVisible = false;
        base.OnFocusLost();
    }

    public override bool OnKey(KeyDown key)
    {
        // In an empty field Escape also closes the screen.
        if (key.Key == Key.Escape && model.IsBlank)
        {
            Stage?.Keyboard.SetFocus(null);
            return false;
        }
        if (!model.HandleKey(key, Layout))
            return false;
        // Enter and Escape end the edit. If Enter has submitted the text, the player can type the next one.
        if (!model.IsEditing && key.Key == Key.Enter && Submitted is not null && IsReachable && IsFocused)
            model.BeginEdit();
        else if (!model.IsEditing)
            Stage?.Keyboard.SetFocus(null);
        Refresh();
        return true;
    }

    public override void OnText(string text)
    {
        model.Type(text);
        Refresh();
    }

    public override void OnComposition(TextComposed text)
    {
        model.Compose(text);
        Refresh();
    }

    protected override Vector2 MeasureContent(float width) =>
        new(Math.Min(width, DefaultWidth), MathF.Ceiling(TextLayout.Get("", style).Size.Y) + Padding.Top + Padding.Bottom);

    protected override void OnPressed(PointerEvent e)
    {
        PlaceCaret(e.Position, extendSelection: false);
        if (e.Clicks == 2)
            model.SelectWordAt(model.Caret);
        else if (e.Clicks > 2)
            model.SelectAll();
        Refresh();
    }

    protected override void OnUpdate()
    {
        if (!IsFocused)
            return;
        var isVisible = (Stage!.Loop.RealTime - blinkStart) % (2 * BlinkTime) < BlinkTime;
        if (isVisible == isCaretVisible)
            return;
        isCaretVisible = isVisible;
        Invalidate();
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        var textArea = TextArea;
        canvas.Save();
        canvas.ClipRect(textArea);
        canvas.Translate(textArea.Left - scrollOffset, textArea.Top);
        var layout = Layout;
        if (layout.Text.Length == 0)
        {
            var placeholder = TextLayout.Get(Placeholder, style with { AvoidsShortLastLine = true }, textArea.Width, textArea.Height);
            placeholder.Paint(canvas, PlaceholderColor, context.Alpha);
        }
        if (IsFocused && model.HasSelection)
            PaintRange(canvas, layout, model.SelectionStart, model.SelectionEnd, SelectionColor.MultiplyAlpha(context.Alpha), underline: 0);
        layout.Paint(canvas, alpha: context.Alpha);
        if (model.Composition.Length > 0)
            PaintRange(canvas, layout, model.Caret, model.Caret + model.Composition.Length, style.Color.MultiplyAlpha(context.Alpha), underline: 3);
        if (IsFocused && isCaretVisible)
        {
            var caret = layout.Caret(model.ShownCaret);
            var caretPaint = Paints.Fill((CaretColor ?? style.Color).MultiplyAlpha(context.Alpha));
            canvas.DrawRoundRect(caret.Left - 1, caret.Top + 3, CaretWidth, caret.Height - 6, CaretWidth / 2, CaretWidth / 2, caretPaint);
        }
        canvas.Restore();
    }

    SKRect TextArea => new(Padding.Left, Padding.Top, Math.Max(Padding.Left, Size.X - Padding.Right), Math.Max(Padding.Top, Size.Y - Padding.Bottom));

    /// <summary>A line that is too long for the field scrolls, whatever its alignment.</summary>
    TextLayout Layout
    {
        get
        {
            var textArea = TextArea;
            var layout = TextLayout.Get(model.ShownText, style, textArea.Width, textArea.Height);
            return IsMultiline || layout.Size.X <= textArea.Width ? layout : TextLayout.Get(model.ShownText, style, 0, textArea.Height);
        }
    }

    /// <summary>Shows the end of the text, with space for the caret.</summary>
    float LargestScrollOffset => Math.Max(0, Layout.Size.X - TextArea.Width + CaretWidth);

    void PlaceCaret(Vector2 canvasPoint, bool extendSelection)
    {
        if (!IsEnabled)
            return;
        var textArea = TextArea;
        var point = CanvasToLocal(canvasPoint) - Bounds.Min;
        model.PlaceCaret(Layout.HitTest(new(point.X - textArea.Left + scrollOffset, Size.Y - point.Y - textArea.Top)), extendSelection);
        Refresh();
    }

    /// <summary>Scrolls to the caret, restarts its blinking and tells the input method where it is.</summary>
    void Refresh()
    {
        Invalidate();
        if (!IsFocused || Stage is not { } stage)
        {
            // Otherwise a short text that replaces a long one could be out of view.
            if (scrollOffset > 0)
                scrollOffset = Math.Min(scrollOffset, LargestScrollOffset);
            return;
        }
        (blinkStart, isCaretVisible) = (stage.Loop.RealTime, true);
        var textArea = TextArea;
        var layout = Layout;
        var caret = layout.Caret(model.ShownCaret);
        if (!IsMultiline)
        {
            scrollOffset = Math.Min(Math.Max(scrollOffset, caret.Left - textArea.Width + CaretWidth), Math.Max(0, caret.Left - CaretWidth));
            scrollOffset = Math.Clamp(scrollOffset, 0, LargestScrollOffset);
        }
        var corner = Bounds.Min + new Vector2(textArea.Left - scrollOffset + caret.Left, Size.Y - textArea.Top - caret.Bottom);
        var lower = stage.ToWindow(LocalToCanvas(corner));
        var upper = stage.ToWindow(LocalToCanvas(corner + new Vector2(3, caret.Height)));
        stage.Window.StartTextInput(lower, Vector2.Abs(upper - lower));
    }

    /// <param name="underline">Thickness in canvas units, or 0 to fill the whole height of the line.</param>
    void PaintRange(SKCanvas canvas, TextLayout layout, int start, int end, SKColor color, float underline)
    {
        markedAreas.Clear();
        layout.AddSelectionAreas(start, end, markedAreas);
        foreach (var area in markedAreas)
        {
            var top = underline > 0 ? area.Bottom - underline : area.Top;
            canvas.DrawRect(new SKRect(area.Left, top, area.Right, area.Bottom), Paints.Fill(color));
        }
    }
}

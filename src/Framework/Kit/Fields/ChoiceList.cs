namespace Brindlefog.Framework;

/// <summary>The opened list of a <see cref="ChoiceBox"/>. It seems to come out from behind the box.</summary>
sealed class ChoiceList : Node
{
    const float RowHeight = 60;
    const float TopPadding = 7, Padding = 14;

    /// <summary>If there are more, half of the next row is also visible, so that players see that the list scrolls.</summary>
    const int MaxVisibleRows = 6;

    /// <summary>How far the background continues behind the box.</summary>
    const float HiddenHeight = 33;

    readonly ChoiceBox owner;
    readonly Column rows = new() { Align = Alignment.Stretch };
    readonly ScrollArea scroll;

    public ChoiceList(ChoiceBox owner, Action<int> select)
    {
        this.owner = owner;
        BlocksPointer = true;
        Size = new(owner.Width, MathF.Min(owner.Options.Count, MaxVisibleRows + .5f) * RowHeight + TopPadding + Padding);
        scroll = new ScrollArea { Content = rows };
        scroll.Fill(Padding, TopPadding, Padding, Padding);
        for (var i = 0; i < owner.Options.Count; i++)
        {
            var index = i;
            rows.Add(new Choice(owner.Options[i], i == owner.Index) { Height = RowHeight, Clicked = () => select(index) });
        }
        scroll.Add(new ScrollBars());
        Add(scroll);
        // Two rows above the selected one stay visible.
        scroll.ScrollTo(new Vector2(0, (owner.Index - 2) * RowHeight), atOnce: true);
    }

    /// <summary>Highlights the entry that the Enter key would select.</summary>
    public void Highlight(int index)
    {
        foreach (var (i, row) in rows.Children.Index())
            ((Choice)row).IsHighlighted = i == index;
        scroll.ScrollTo(rows.Children[index]);
    }

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size);
        var canvas = context.Canvas;
        var (width, height) = (Size.X, Size.Y);
        // The drop-down has placed the list, by the edge that touches the box.
        var isAbove = Pivot.Y == 0;
        canvas.Save();
        if (isAbove)
            canvas.Scale(1, -1, 0, height / 2);
        using var box = new SKRoundRect(new SKRect(0, -owner.Height, width, 0), 23);
        canvas.ClipRoundRect(box, SKClipOperation.Difference, true);
        if (!isAbove)
            canvas.DrawShadow(3, 13 - HiddenHeight, width - 6, height + HiddenHeight - 6, 20);
        canvas.DrawOutlinedBox(3, 3 - HiddenHeight, width - 6, height + HiddenHeight - 6, 20, Palette.Ground);
        canvas.Restore();
    }

    sealed class Choice : Button
    {
        readonly bool isSelected;

        public Choice(string text, bool isSelected)
        {
            this.isSelected = isSelected;
            var label = new DynamicFont(isSelected ? FontStyle.Description : FontStyle.DescriptionLight)
            {
                Text = text,
                FontSize = 30,
                Wrap = false,
                Ellipsis = true,
                Vertical = VerticalAlignment.Middle,
            };
            label.Fill(18, 0, 62, 0);
            Children = [label, new Icon("check") { PinnedTo = Anchors.Right, Position = new(-10, 0), Active = isSelected }];
        }

        public bool IsHighlighted { get; set => SetAndRedraw(ref field, value); }

        protected override void OnDraw(DrawContext context)
        {
            var alpha = isSelected || IsHighlighted ? 1 : IsHovered || IsFocused ? .45f : 0;
            if (alpha > 0)
                context.Canvas.DrawBox(0, 2, Size.X, Size.Y - 4, 14, Palette.PanelEdge.MultiplyAlpha(context.Alpha * alpha));
        }
    }
}

namespace Gallery;

/// <summary>A node with positions as in a drawing program: from the upper left corner, with y downwards. Scaled down in narrow windows.</summary>
class Sheet : Node
{
    /// <summary>From the top of a text to its baseline, as a multiple of the font size.</summary>
    const float Ascent = 1.069f;

    public Sheet()
    {
        Size = new(1920, 1080);
        PinnedTo = Anchors.Center;
    }

    protected override void OnCreated()
    {
        Stage!.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed() => Stage!.Resized -= Fit;

    void Fit() => LayoutScale = Math.Min(1, Stage!.Root.Width / 1920);

    /// <summary>Puts the upper left corner of a node at this position.</summary>
    public T Put<T>(float left, float top, T node) where T : Node
    {
        node.PinnedTo = Anchors.TopLeft;
        node.Pivot = new(.5f);
        Add(node);
        node.Position = new Vector2(left, -top) + node.Pivot * node.Size - new Vector2(0, node.Size.Y);
        return node;
    }

    /// <summary>Writes a caption. Its centre, or its left end, is at this position on the baseline.</summary>
    public Label Write(float x, float baseline, string text, float size = 26, SKColor? color = null, bool centered = true)
    {
        var label = new Label(text, new TextStyle { Size = size, Color = color ?? Palette.SecondaryText });
        var top = baseline - size * Ascent;
        Put(0, top, label);
        label.Position = label.Position with { X = centered ? x : x + label.Size.X / 2 };
        return label;
    }
}

namespace Engine;

/// <summary>Reaches over the whole window, also where that is wider or higher than the canvas: for the picture behind it all.</summary>
public class WholeWindow : Node
{
    public WholeWindow()
    {
        PinnedTo = Anchors.BottomLeft;
        Pivot = Vector2.Zero;
    }

    /// <summary>What stands beyond the edge of the window is behind it as well, for those who walk with the tab key.</summary>
    public override bool Contains(Vector2 canvasPoint) => true;

    protected override void OnCreated()
    {
        Stage!.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed() => Stage!.Resized -= Fit;

    void Fit()
    {
        var area = Stage!.WindowArea;
        Size = area.Size;
        CanvasPosition = area.Min;
    }
}

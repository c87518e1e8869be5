namespace Engine;

/// <summary>What a player could press or drag now.</summary>
public static class ReachableControls
{
    /// <summary>In no particular order. What a popup covers and what has scrolled away isn't among them.</summary>
    public static IEnumerable<Node> Find(Stage stage) => stage.Root.FindBelow<Node>(onlyActive: true).Where(node =>
        node.PointerIfAny is { TakesPress: true } or { TakesDrag: true } && stage.WindowArea.Contains(node.CanvasCenter) && stage.Pointer.Reaches(node));
}

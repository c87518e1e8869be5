namespace Engine;

/// <summary>Finds the controls that the player can press or drag now.</summary>
public static class ReachableControls
{
    /// <summary>In no particular order, without those that are covered or scrolled out of view.</summary>
    public static IEnumerable<Node> Find(Stage stage) => stage.Root.FindDescendants<Node>(onlyActive: true).Where(node =>
        node.PointerIfAny is { TakesPress: true } or { TakesDrag: true } && stage.WindowArea.Contains(node.CanvasCenter) && stage.Pointer.Reaches(node));
}

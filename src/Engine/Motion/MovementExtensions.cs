namespace Engine;

/// <summary>Settings to chain after the creation of a movement, and methods for all movements of a node.</summary>
public static class MovementExtensions
{
    /// <summary>Calls back at the end of the movement, but not if it is stopped.</summary>
    public static T Then<T>(this T movement, Action callback) where T : Movement
    {
        movement.AddEnd(callback);
        return movement;
    }

    /// <summary>Delays the start by this many seconds.</summary>
    public static T After<T>(this T movement, double seconds) where T : Movement
    {
        movement.Delay = seconds;
        return movement;
    }

    /// <summary>Repeats the movement from its initial values, by default endlessly.</summary>
    public static T Loop<T>(this T movement, int times = int.MaxValue) where T : Movement
    {
        movement.SetPasses(Math.Max(1, times));
        return movement;
    }

    /// <summary>Lets the movement run while game time stands still.</summary>
    public static T InRealTime<T>(this T movement) where T : Movement
    {
        movement.UseRealTime();
        return movement;
    }

    public static bool IsMoving(this Node node)
    {
        foreach (var step in Steps(node))
            if (step is Movement { IsRunning: true } movement && movement.Node == node)
                return true;
        return false;
    }

    /// <summary>Stops all movements of this node where they are.</summary>
    public static void StopMoving(this Node node)
    {
        var steps = Steps(node);
        for (var i = steps.Count - 1; i >= 0; i--)
            if (steps[i] is Movement movement && movement.Node == node)
                movement.Stop();
    }

    /// <summary>Finishes all movements of this node at once.</summary>
    public static void CompleteMoving(this Node node)
    {
        // In the order in which they were started, without those that their callbacks start.
        var steps = Steps(node);
        for (int i = 0, count = steps.Count; i < count; i++)
            if (steps[i] is Movement movement && movement.Node == node)
                movement.Complete();
    }

    static IReadOnlyList<IFrameStep> Steps(Node node) => (node.Stage?.Loop ?? MainLoop.Current).Steps;
}

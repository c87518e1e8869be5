namespace Engine;

/// <summary>What can be said about a movement in the line that makes it.</summary>
public static class MovementExtensions
{
    /// <summary>Runs when it has come to its end; never when it was stopped.</summary>
    public static T Then<T>(this T movement, Action callback) where T : Movement
    {
        movement.AddEnd(callback);
        return movement;
    }

    /// <summary>Waits so many seconds before it begins.</summary>
    public static T After<T>(this T movement, double seconds) where T : Movement
    {
        movement.Delay = seconds;
        return movement;
    }

    /// <summary>Runs again and again from its first values, without a number for ever.</summary>
    public static T Loop<T>(this T movement, int times = int.MaxValue) where T : Movement
    {
        movement.SetPasses(Math.Max(1, times));
        return movement;
    }

    /// <summary>Goes on while the game stands still.</summary>
    public static T InRealTime<T>(this T movement) where T : Movement
    {
        movement.UseRealTime();
        return movement;
    }

    /// <summary>Whether something moves this node.</summary>
    public static bool IsMoving(this Node node)
    {
        foreach (var step in Steps(node))
            if (step is Movement { IsRunning: true } movement && movement.Node == node)
                return true;
        return false;
    }

    /// <summary>Ends all movements of this node where they stand.</summary>
    public static void StopMoving(this Node node)
    {
        var steps = Steps(node);
        for (var i = steps.Count - 1; i >= 0; i--)
            if (steps[i] is Movement movement && movement.Node == node)
                movement.Stop();
    }

    /// <summary>Brings all movements of this node to their end now.</summary>
    public static void CompleteMoving(this Node node)
    {
        // In the order in which they were started; what their callbacks start goes on.
        var steps = Steps(node);
        for (int i = 0, count = steps.Count; i < count; i++)
            if (steps[i] is Movement movement && movement.Node == node)
                movement.Complete();
    }

    static IReadOnlyList<IFrameStep> Steps(Node node) => (node.Stage?.Loop ?? MainLoop.Current).Steps;
}

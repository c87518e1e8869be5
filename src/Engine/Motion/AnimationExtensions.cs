namespace Engine;

/// <summary>Settings to chain after the creation of a movement, and methods for all movements of a node.</summary>
public static class AnimationExtensions
{
    /// <summary>Calls back at the end of the movement, but not if it is stopped.</summary>
    public static T Then<T>(this T movement, Action callback) where T : Animation
    {
        movement.AddEnd(callback);
        return movement;
    }

    /// <summary>Delays the start by this many seconds.</summary>
    public static T After<T>(this T movement, double seconds) where T : Animation
    {
        movement.Delay = seconds;
        return movement;
    }

    /// <summary>Repeats the movement from its initial values, by default endlessly.</summary>
    public static T Loop<T>(this T movement, int times = int.MaxValue) where T : Animation
    {
        movement.SetPasses(Math.Max(1, times));
        return movement;
    }

    /// <summary>Lets the movement run while game time stands still.</summary>
    public static T InRealTime<T>(this T movement) where T : Animation
    {
        movement.UseRealTime();
        return movement;
    }

    public static bool IsAnimating(this Node node)
    {
        foreach (var step in Steps(node))
            if (step is Animation { IsRunning: true } animation && animation.Node == node)
                return true;
        return false;
    }

    /// <summary>Stops all movements of this node where they are.</summary>
    public static void StopAnimations(this Node node)
    {
        var steps = Steps(node);
        for (var i = steps.Count - 1; i >= 0; i--)
            if (steps[i] is Animation animation && animation.Node == node)
                animation.Stop();
    }

    /// <summary>Finishes all movements of this node at once.</summary>
    public static void CompleteAnimations(this Node node)
    {
        // In the order in which they were started, without those that their callbacks start.
        var steps = Steps(node);
        for (int i = 0, count = steps.Count; i < count; i++)
            if (steps[i] is Animation animation && animation.Node == node)
                animation.Complete();
    }

    static IReadOnlyList<IFrameStep> Steps(Node node) => (node.Stage?.Loop ?? MainLoop.Current).Steps;
}

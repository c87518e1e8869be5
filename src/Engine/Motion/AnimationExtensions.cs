namespace Engine;

/// <summary>Settings to chain after the creation of an animation, and methods for all animations of a node.</summary>
public static class AnimationExtensions
{
    /// <summary>Calls back at the end of the animation, but not if it is stopped.</summary>
    public static T Then<T>(this T animation, Action callback) where T : Animation
    {
        animation.AddEndCallback(callback);
        return animation;
    }

    /// <summary>Delays the start by this many seconds.</summary>
    public static T After<T>(this T animation, double seconds) where T : Animation
    {
        animation.Delay = seconds;
        return animation;
    }

    /// <summary>Plays the animation this many times, each time from its initial values. By default endlessly.</summary>
    public static T Loop<T>(this T animation, int times = int.MaxValue) where T : Animation
    {
        animation.SetPasses(Math.Max(1, times));
        return animation;
    }

    /// <summary>Lets the animation run while game time stands still.</summary>
    public static T InRealTime<T>(this T animation) where T : Animation
    {
        animation.UseRealTime();
        return animation;
    }

    public static bool IsAnimating(this Node node)
    {
        foreach (var step in Steps(node))
            if (step is Animation { IsRunning: true } animation && animation.Node == node)
                return true;
        return false;
    }

    /// <summary>Stops all animations of this node where they are.</summary>
    public static void StopAnimations(this Node node)
    {
        var steps = Steps(node);
        for (var i = steps.Count - 1; i >= 0; i--)
            if (steps[i] is Animation animation && animation.Node == node)
                animation.Stop();
    }

    /// <summary>Finishes all animations of this node at once.</summary>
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

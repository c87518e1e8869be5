namespace Engine;

public static class NodeTimers
{
    /// <summary>Calls back after this many seconds of game time, unless the node is destroyed first.</summary>
    public static void After(this Node node, double seconds, Action callback) => InvokeAfter(node, seconds, callback).Forget();

    /// <summary>Calls back at this interval of real time until the node becomes inactive, first after one interval.</summary>
    public static void Every(this Node node, double seconds, Action callback) => node.Start(async active =>
    {
        var loop = GetLoop(node);
        for (var next = loop.RealTime + seconds; ; next += seconds)
        {
            await loop.Until(() => loop.RealTime >= next, active);
            callback();
        }
    });

    static async Task InvokeAfter(Node node, double seconds, Action callback)
    {
        await GetLoop(node).Delay(seconds, node.Lifetime);
        callback();
    }

    static MainLoop GetLoop(Node node) => node.Stage?.Loop ?? MainLoop.Current;
}

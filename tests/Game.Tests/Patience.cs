namespace Brindlefog.Tests;

/// <summary>For what a server or another thread does. That takes real time, and on a crowded machine a lot of it.</summary>
static class Patience
{
    const int LongestWait = 120_000;

    /// <param name="step">Lets the game go on meanwhile.</param>
    public static void Until(Func<bool> condition, Action step)
    {
        for (var end = Environment.TickCount64 + LongestWait; !condition(); Thread.Sleep(1))
        {
            Assert.True(Environment.TickCount64 < end, "It didn't happen.");
            step();
        }
    }
}

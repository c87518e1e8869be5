using System.Net;
using System.Runtime.CompilerServices;

namespace Brindlefog.Tests;

/// <summary>The program in which all tests run side by side.</summary>
static class TestProgram
{
    [ModuleInitializer]
    internal static void Begin()
    {
        // Frames are waited for on threads that the servers and their answers need too.
        ThreadPool.SetMinThreads(64, 64);
        // All servers are inside this computer, where the proxy of the system doesn't reach.
        HttpClient.DefaultProxy = new WebProxy();
        Log.ToConsole = false;
        Log.Written += Keep;
    }

    /// <summary>What a game writes into the log belongs to its test, and is shown only if that fails.</summary>
    static void Keep(LogLine line)
    {
        try
        {
            TestContext.Current.TestOutputHelper?.WriteLine(line.ToString());
        }
        catch (InvalidOperationException)
        {
            // The test is over, and somebody it has left behind still speaks.
        }
    }
}

using System.Net;
using System.Runtime.CompilerServices;

namespace Brindlefog.Tests;

/// <summary>Sets up the process in which all tests run in parallel.</summary>
static class TestProgram
{
    [ModuleInitializer]
    internal static void Begin()
    {
        // Tests wait for frames on pool threads, which servers and their responses need, too.
        ThreadPool.SetMinThreads(64, 64);
        // All servers are on this computer, which a system proxy can't reach.
        HttpClient.DefaultProxy = new WebProxy();
        Log.ToConsole = false;
        Log.Written += WriteToTestOutput;
    }

    /// <summary>Writes the log of a game to the output of its test, which is shown only if the test fails.</summary>
    static void WriteToTestOutput(LogLine line)
    {
        try
        {
            TestContext.Current.TestOutputHelper?.WriteLine(line.ToString());
        }
        catch (InvalidOperationException)
        {
            // The test is over, but something that it started still logs.
        }
    }
}

using System.Net;
using System.Runtime.CompilerServices;

namespace Brindlefog.Server.Tests;

/// <summary>Sets up the process in which all tests run in parallel.</summary>
static class TestProgram
{
    /// <summary>All servers are on this computer, which a system proxy can't reach.</summary>
    [ModuleInitializer]
    internal static void Begin() => HttpClient.DefaultProxy = new WebProxy();
}

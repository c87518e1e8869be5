using System.Runtime.InteropServices;

namespace Brindlefog.Program;

/// <summary>On Windows a program with a window has no console. This attaches to the one it was started from.</summary>
static class ParentConsole
{
    const uint ParentProcess = uint.MaxValue;

    public static void Attach()
    {
        if (OperatingSystem.IsWindows())
            _ = AttachConsole(ParentProcess);
    }

    [DllImport("kernel32")]
    static extern int AttachConsole(uint process);
}

using System.Runtime.InteropServices;

namespace Brindlefog.Program;

/// <summary>On Windows a program with a window has no console. This attaches to the one it was started from.</summary>
static class ParentConsole
{
    const uint OfParent = uint.MaxValue;

    public static void Attach()
    {
        if (OperatingSystem.IsWindows())
            _ = AttachConsole(OfParent);
    }

    [DllImport("kernel32")]
    static extern int AttachConsole(uint process);
}

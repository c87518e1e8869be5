using System.Runtime.InteropServices;

namespace Brindlefog.Program;

/// <summary>On Windows a program with a window has no console. Whoever started it in one still wants to read there.</summary>
static class Terminal
{
    const uint OfParent = uint.MaxValue;

    public static void Join()
    {
        if (OperatingSystem.IsWindows())
            _ = AttachConsole(OfParent);
    }

    [DllImport("kernel32")]
    static extern int AttachConsole(uint process);
}

/*
 * Checks which addresses Desktop.OpenAddress hands to the system's browser command, and in what
 * form. A shell script placed first in PATH stands for that command and writes what it receives to
 * a file, which the test reads at the end.
 */
namespace Engine.Tests;

public sealed class DesktopTests
{
    /// <summary>A fake <c>xdg-open</c>, first in the search path, records its arguments.</summary>
    [Fact]
    public async Task Unsafe_addresses_are_not_opened_and_web_addresses_are_passed_as_one_argument()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The fake browser is a shell script.");
        using var folder = new TemporaryFolder();
        var opened = Path.Combine(folder.Path, "opened");
        var browser = Path.Combine(folder.Path, "xdg-open");
        // The script fails with code 3 for mailto before it writes anything; otherwise it appends
        // the number of arguments and the first one.
        File.WriteAllText(browser, $"#!/bin/sh\ncase \"$1\" in mailto:*) exit 3;; esac\necho \"$# $1\" >> '{opened}'\n");
        // Always true here, but the compiler needs the condition.
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(browser, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        var path = Environment.GetEnvironmentVariable("PATH");
        Environment.SetEnvironmentVariable("PATH", $"{folder.Path}:{path}");
        try
        {
            foreach (var refused in new[]
            {
                "", "example.org", "/etc/passwd", "file:///etc/passwd", "javascript:alert(1)", "--help", "ftp://example.org",
            })
                Assert.False(await Desktop.OpenAddress(refused), refused);

            Assert.True(await Desktop.OpenAddress("https://example.org/a?b=1&c=$(id);ls 'x'"));
            // Allowed, but the fake browser fails.
            Assert.False(await Desktop.OpenAddress("mailto:nobody@example.org"));
            // The leading 1 shows that neither the semicolon nor the space split the address. A
            // single line also shows that no refused address reached the script.
            Assert.Equal(["1 https://example.org/a?b=1&c=$(id);ls%20'x'"], File.ReadAllLines(opened));
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", path);
        }
    }
}

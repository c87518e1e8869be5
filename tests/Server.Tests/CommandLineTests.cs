/*
 * Checks which arguments let a program continue (null), and which end it at once, with 0 for help
 * and 1 for mistakes.
 */
namespace Brindlefog.Server.Tests;

public sealed class CommandLineTests
{
    /// <summary>
    /// Options are known from this help text; "mail" also admits settings such as `--mail:host`,
    /// which the text doesn't list.
    /// </summary>
    readonly CommandLine commandLine = new("""
        Program [OPTIONS]

        --data FOLDER  keep it here
        --help         show this
        """, "mail");

    /// <param name="exitCode">Null if the program continues.</param>
    [Theory]
    [InlineData(null)]
    [InlineData(null, "--data", "there")]
    [InlineData(null, "--data=there", "--mail:host", "mail.example")]
    [InlineData(0, "--data", "there", "--help")]
    [InlineData(1, "--dat", "there")]
    [InlineData(1, "data")]
    [InlineData(1, "--data")]
    public void A_program_exits_at_once_for_help_and_for_invalid_arguments(int? exitCode, params string[] args) =>
        Assert.Equal(exitCode, commandLine.HandleHelpAndErrors(args));
}

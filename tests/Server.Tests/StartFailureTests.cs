/*
 * Starts servers with options that have to fail, and compares the explanation of each exception
 * with the expected reason. One running server supplies the address that is already taken.
 */
namespace Brindlefog.Server.Tests;

public class StartFailureTests
{
    [Fact]
    public async Task The_error_of_a_failed_start_names_the_address_or_folder_that_caused_it()
    {
        await using var other = await RunningServer.Start();
        var folder = Path.Combine(other.DataFolder, "new");
        // Used as a data folder in the last case, where a file stands in the way.
        var file = Path.Combine(other.DataFolder, "server.db");
        (string Url, string Data, string Reason)[] cases =
        [
            (other.Address, folder, $"Another program already listens on {other.Address}."),
            ("http://127.0.0.1:99999", folder, "The server can't listen on http://127.0.0.1:99999"),
            ("HOST:5000", folder, "The server can't listen on HOST:5000"),
            ("https://127.0.0.1:0", folder, "The server speaks only http"),
            ("http://127.0.0.1:0", file, $"The data in {file} can't be used"),
        ];
        foreach (var (url, data, reason) in cases)
        {
            var options = new GameServerOptions { Url = url, DataFolder = data };
            // Accepts exceptions of any type, as the causes differ.
            var exception = await Assert.ThrowsAnyAsync<Exception>(() => GameServer.Start(options));
            // Compares only the beginning, so further details may follow the reason.
            Assert.StartsWith(reason, StartFailure.Explain(exception, options));
        }
    }
}

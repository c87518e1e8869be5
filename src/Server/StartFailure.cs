/*
 * Turns an exception into one sentence that names the address or data folder from the options, by
 * matching its type and, where needed, its inner exception, error code or the configured address.
 */
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>
/// The first matching case wins, so the narrow ones must stay above the general IOException and
/// SqliteException case.
/// </summary>
public static class StartFailure
{
    /// <summary>
    /// SQLite's result code for a full disk; another code, such as 11, gets the general data folder
    /// sentence with the exception's message.
    /// </summary>
    const int DiskIsFull = 13;

    /// <returns>One sentence, or null for an unexpected error.</returns>
    public static string? Explain(Exception exception, GameServerOptions options) => exception switch
    {
        IOException { InnerException: AddressInUseException } => $"Another program already listens on {options.Url}.",
        FormatException or ArgumentOutOfRangeException or SocketException =>
            $"The server can't listen on {options.Url}; an address looks like http://0.0.0.0:5000.",
        InvalidOperationException when options.Url.Contains("https:", StringComparison.OrdinalIgnoreCase) =>
            "The server speaks only http; for https, put a proxy in front of it.",
        SqliteException { SqliteErrorCode: DiskIsFull } => $"The disk with {options.DataFolder} is full.",
        IOException or UnauthorizedAccessException or SqliteException or InvalidDataException =>
            $"The data in {options.DataFolder} can't be used: {exception.Message}",
        _ => null,
    };
}

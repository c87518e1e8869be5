using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Brindlefog.Tests;

/// <summary>A TCP proxy between a game and the server. Tests can break its connections.</summary>
sealed class FaultyProxy : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly Uri server;
    readonly Lock gate = new();
    readonly List<TcpClient> connections = [];
    readonly StringBuilder blockedData = new();

    public FaultyProxy(string server)
    {
        this.server = new(server);
        listener.Start();
        Accept().Forget();
    }

    public string Address => $"http://{listener.LocalEndpoint}";

    /// <summary>Requests arrive, but the connection breaks before the response.</summary>
    public bool LosesResponses { get; set; }

    /// <summary>Nothing gets through in either direction, but connections stay open.</summary>
    public bool BlocksEverything { get; set; }

    /// <summary>Requests arrive, responses don't, and connections stay open.</summary>
    public bool BlocksResponses { get; set; }

    /// <summary>New connections are closed at once.</summary>
    public bool RefusesConnections { get; set; }

    /// <summary>Whether the data that was held back contains these words.</summary>
    public bool HasBlocked(string words)
    {
        lock (gate)
            return blockedData.ToString().Contains(words, StringComparison.Ordinal);
    }

    public void Cut()
    {
        lock (gate)
        {
            connections.ForEach(connection => connection.Dispose());
            connections.Clear();
        }
    }

    public void Dispose()
    {
        listener.Dispose();
        Cut();
    }

    async Task Accept()
    {
        try
        {
            while (true)
                Connect(await listener.AcceptTcpClientAsync().ConfigureAwait(false)).Forget();
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            // The test is over.
        }
    }

    async Task Connect(TcpClient accepted)
    {
        using var client = accepted;
        using var upstream = new TcpClient();
        if (RefusesConnections)
            return;
        lock (gate)
            connections.AddRange([client, upstream]);
        try
        {
            await upstream.ConnectAsync(server.Host, server.Port).ConfigureAwait(false);
            await Task.WhenAny(ForwardData(client, upstream, isResponse: false), ForwardData(upstream, client, isResponse: true)).ConfigureAwait(false);
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            // The connection was cut.
        }
        lock (gate)
            connections.RemoveAll(connection => connection == client || connection == upstream);
    }

    async Task ForwardData(TcpClient from, TcpClient to, bool isResponse)
    {
        var buffer = new byte[16_384];
        try
        {
            var (source, target) = (from.GetStream(), to.GetStream());
            while (await source.ReadAsync(buffer).ConfigureAwait(false) is > 0 and var length && !(isResponse && LosesResponses))
            {
                if (BlocksEverything || (isResponse && BlocksResponses))
                    Block(buffer.AsSpan(0, length));
                else
                    await target.WriteAsync(buffer.AsMemory(0, length)).ConfigureAwait(false);
            }
        }
        catch (Exception exception) when (exception is IOException or SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // The connection was cut.
        }
    }

    void Block(ReadOnlySpan<byte> bytes)
    {
        lock (gate)
            blockedData.Append(Encoding.Latin1.GetString(bytes));
    }
}

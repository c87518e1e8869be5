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
    readonly List<TcpClient> open = [];
    readonly StringBuilder swallowed = new();

    public FaultyProxy(string server)
    {
        this.server = new(server);
        listener.Start();
        Accept().Forget();
    }

    public string Address => $"http://{listener.LocalEndpoint}";

    /// <summary>Requests arrive, but the connection breaks before the answer.</summary>
    public bool LosesAnswers { get; set; }

    /// <summary>Nothing gets through in either direction, but connections stay open.</summary>
    public bool BlocksEverything { get; set; }

    /// <summary>Requests arrive, answers don't, and connections stay open.</summary>
    public bool BlocksResponses { get; set; }

    /// <summary>New connections are closed at once.</summary>
    public bool RefusesConnections { get; set; }

    /// <summary>Whether the data that was held back contains these words.</summary>
    public bool HasSwallowed(string words)
    {
        lock (gate)
            return swallowed.ToString().Contains(words, StringComparison.Ordinal);
    }

    public void Cut()
    {
        lock (gate)
        {
            open.ForEach(end => end.Dispose());
            open.Clear();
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

    async Task Connect(TcpClient game)
    {
        using var near = game;
        using var far = new TcpClient();
        if (RefusesConnections)
            return;
        lock (gate)
            open.AddRange([near, far]);
        try
        {
            await far.ConnectAsync(server.Host, server.Port).ConfigureAwait(false);
            await Task.WhenAny(Carry(near, far, isAnswer: false), Carry(far, near, isAnswer: true)).ConfigureAwait(false);
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            // The connection was cut.
        }
        lock (gate)
            open.RemoveAll(end => end == near || end == far);
    }

    async Task Carry(TcpClient from, TcpClient to, bool isAnswer)
    {
        var buffer = new byte[16_384];
        try
        {
            var (source, target) = (from.GetStream(), to.GetStream());
            while (await source.ReadAsync(buffer).ConfigureAwait(false) is > 0 and var length && !(isAnswer && LosesAnswers))
            {
                if (BlocksEverything || (isAnswer && BlocksResponses))
                    Swallow(buffer.AsSpan(0, length));
                else
                    await target.WriteAsync(buffer.AsMemory(0, length)).ConfigureAwait(false);
            }
        }
        catch (Exception exception) when (exception is IOException or SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // The connection was cut.
        }
    }

    void Swallow(ReadOnlySpan<byte> bytes)
    {
        lock (gate)
            swallowed.Append(Encoding.Latin1.GetString(bytes));
    }
}

using System.Net;
using System.Net.Sockets;
using System.Text;

namespace SaveKill;

/// <summary>A proxy that reports each request before the server gets it, and each answer before the program does.</summary>
public sealed class ObservingProxy : IDisposable
{
    static readonly string[] verbs = ["GET ", "POST ", "PUT ", "DELETE "];

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly Uri server;

    public ObservingProxy(string server)
    {
        this.server = new(server);
        listener.Start();
        Address = $"http://{listener.LocalEndpoint}";
        Accept().Forget();
    }

    public string Address { get; }

    /// <summary>Called with "GET /path", and true for the answer. The data is passed on afterwards.</summary>
    public Action<string, bool> Tell { get; set; } = (_, _) => { };

    public ConnectionFault Fault { get; set; }

    public void Dispose() => listener.Dispose();

    async Task Accept()
    {
        try
        {
            while (true)
                Connect(await listener.AcceptTcpClientAsync()).Forget();
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            // The proxy was disposed.
        }
    }

    async Task Connect(TcpClient program)
    {
        using (program)
        using (var there = new TcpClient())
        {
            if (Fault == ConnectionFault.Cut)
                return;
            NetworkStream asking, answering;
            try
            {
                await there.ConnectAsync(server.Host, server.Port);
                (asking, answering) = (program.GetStream(), there.GetStream());
            }
            catch (Exception exception) when (exception is SocketException or InvalidOperationException)
            {
                // The server is gone, or the program has closed the connection.
                return;
            }
            var question = "";
            var ways = new[]
            {
                Carry(asking, answering, said =>
                {
                    if (!verbs.Any(said.StartsWith))
                        return;
                    question = string.Join(' ', said.Split(' ').Take(2));
                    Tell(question, false);
                }),
                Carry(answering, asking, said =>
                {
                    if (said.StartsWith("HTTP/", StringComparison.Ordinal))
                        Tell(question, true);
                }),
            };
            await Task.WhenAny(ways);
        }
    }

    async Task Carry(NetworkStream from, NetworkStream to, Action<string> tell)
    {
        var buffer = new byte[65536];
        try
        {
            while (await from.ReadAsync(buffer) is > 0 and var length)
            {
                tell(Encoding.ASCII.GetString(buffer, 0, Math.Min(length, 300)));
                if (Fault == ConnectionFault.Cut || (Fault == ConnectionFault.LostAnswers && to.Socket.LocalEndPoint!.Equals(listener.LocalEndpoint)))
                    return;
                await to.WriteAsync(buffer.AsMemory(0, length));
            }
        }
        catch (Exception exception) when (exception is IOException or ObjectDisposedException)
        {
            // One side has closed the connection.
        }
    }
}

using System.Net;
using System.Net.Sockets;
using System.Text;

namespace SaveKill;

/// <summary>A proxy that reports each request before the server gets it, and each response before the program gets it.</summary>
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

    /// <summary>
    /// Called with "GET /path", and true for the response. The data is forwarded afterwards. An IOException breaks the connection instead.
    /// </summary>
    public Action<string, bool> MessageReceived { get; set; } = (_, _) => { };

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
        using (var upstream = new TcpClient())
        {
            if (Fault == ConnectionFault.Cut)
                return;
            NetworkStream programStream, serverStream;
            try
            {
                await upstream.ConnectAsync(server.Host, server.Port);
                (programStream, serverStream) = (program.GetStream(), upstream.GetStream());
            }
            catch (Exception exception) when (exception is SocketException or InvalidOperationException)
            {
                // The server is gone, or the program has closed the connection.
                return;
            }
            var request = "";
            var sending = Forward(programStream, serverStream, text =>
            {
                if (!verbs.Any(text.StartsWith))
                    return;
                request = string.Join(' ', text.Split(' ').Take(2));
                MessageReceived(request, false);
            });
            var receiving = Forward(serverStream, programStream, text =>
            {
                if (text.StartsWith("HTTP/", StringComparison.Ordinal))
                    MessageReceived(request, true);
            });
            await Task.WhenAny(sending, receiving);
        }
    }

    /// <param name="report">Called with the beginning of the data, before it is forwarded.</param>
    async Task Forward(NetworkStream from, NetworkStream to, Action<string> report)
    {
        var buffer = new byte[65536];
        try
        {
            while (await from.ReadAsync(buffer) is > 0 and var length)
            {
                report(Encoding.ASCII.GetString(buffer, 0, Math.Min(length, 300)));
                if (Fault == ConnectionFault.Cut || (Fault == ConnectionFault.LostResponses && to.Socket.LocalEndPoint!.Equals(listener.LocalEndpoint)))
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

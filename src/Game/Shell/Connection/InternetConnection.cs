namespace Brindlefog;

/// <summary>Checks whether a server can be reached.</summary>
/// <param name="echoServer">Address of the server. Any response from it counts, even an error.</param>
/// <param name="timeOut">Seconds.</param>
public sealed class InternetConnection(string echoServer, int timeOut = 5)
{
    [Flags]
    public enum Connectivity
    {
        None = 1,
        Cellular = 2,
        Wifi = 4,
        Connected = Cellular | Wifi,
    }

    /// <summary>
    /// The kind of network is unknown, so any is reported as Wi-Fi. Without one, only a server on this computer responds: that is reported as
    /// cellular, so that it counts as connected.
    /// </summary>
    public async Task<Connectivity> Check()
    {
        using var request = new HttpRequestMessage(HttpMethod.Head, echoServer);
        var (response, outcome) = await HttpAccess.SendOnce(request, TimeSpan.FromSeconds(timeOut));
        Log.Info($"Check Result {outcome}");
        return response is null ? Connectivity.None : Device.IsNetworkReachable ? Connectivity.Wifi : Connectivity.Cellular;
    }

    public async Task<bool> IsConnected() => await Check() != Connectivity.None;
}

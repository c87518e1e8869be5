using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Brindlefog.Server;

/// <summary>
/// Lets each sender do something a number of times at once and from then on only at a steady pace.
/// Others aren't held up by it.
/// </summary>
sealed class Throttle(TimeProvider time, int atOnce, TimeSpan pace)
{
    const int ManySenders = 10_000;

    /// <summary>For each sender, when all it did will be forgotten.</summary>
    readonly ConcurrentDictionary<IPAddress, DateTimeOffset> busyUntil = [];

    /// <exception cref="Refusal">The sender has to wait.</exception>
    public void Enter(HttpContext http)
    {
        var now = time.GetUtcNow();
        if (busyUntil.Count > ManySenders)
            ForgetIdle(now);

        var wait = TimeSpan.Zero;
        busyUntil.AddOrUpdate(Sender(http), now + pace, (_, until) =>
        {
            wait = until - now - (pace * (atOnce - 1));
            if (wait > TimeSpan.Zero)
                return until;
            return (until > now ? until : now) + pace;
        });
        if (wait > TimeSpan.Zero)
            throw new Refusal(StatusCodes.Status429TooManyRequests, "Too many tries; wait a little.") { RetryAfter = wait };
    }

    /// <summary>Takes one entry back: what was done doesn't count.</summary>
    public void Forgive(HttpContext http) =>
        busyUntil.AddOrUpdate(Sender(http), DateTimeOffset.MinValue, (_, until) => until - pace);

    void ForgetIdle(DateTimeOffset now)
    {
        foreach (var (sender, until) in busyUntil)
        {
            if (until <= now)
                busyUntil.TryRemove(KeyValuePair.Create(sender, until));
        }
    }

    /// <summary>One household owns a whole range of the newer addresses, so it counts as one sender.</summary>
    static IPAddress Sender(HttpContext http)
    {
        var address = http.Connection.RemoteIpAddress ?? IPAddress.None;
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();
        if (address.AddressFamily != AddressFamily.InterNetworkV6)
            return address;
        var bytes = address.GetAddressBytes();
        bytes.AsSpan(8).Clear();
        return new IPAddress(bytes);
    }
}

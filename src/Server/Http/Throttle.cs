using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Brindlefog.Server;

/// <summary>Limits each sender to <paramref name="burst"/> calls in a row, and then to one for each <paramref name="interval"/>.</summary>
sealed class Throttle(Uptime uptime, int burst, TimeSpan interval)
{
    const int CleanUpThreshold = 10_000;

    /// <summary>The time at which a sender has the full number of calls again. Each call moves it on by one interval.</summary>
    readonly ConcurrentDictionary<(IPAddress Sender, int Scope), TimeSpan> busyUntil = [];

    /// <param name="scope">Each value has its own limit, such as the id of an account.</param>
    /// <exception cref="ApiException">The sender has to wait.</exception>
    public void CountOrThrow(HttpContext http, int scope = 0)
    {
        var now = uptime.Now;
        if (busyUntil.Count > CleanUpThreshold)
            RemoveIdle(now);

        var wait = TimeSpan.Zero;
        busyUntil.AddOrUpdate((GetSender(http), scope), now + interval, (_, until) =>
        {
            wait = GetWait(until, now);
            if (wait > TimeSpan.Zero)
                return until;
            return (until > now ? until : now) + interval;
        });
        ThrowIfWaiting(wait);
    }

    /// <summary>Throws if <see cref="CountOrThrow"/> would throw, but doesn't count as a call.</summary>
    /// <exception cref="ApiException">The sender has to wait.</exception>
    public void ThrowIfExceeded(HttpContext http, int scope = 0)
    {
        if (busyUntil.TryGetValue((GetSender(http), scope), out var until))
            ThrowIfWaiting(GetWait(until, uptime.Now));
    }

    /// <summary>The time until the next call is allowed. Zero or less if it is allowed now.</summary>
    TimeSpan GetWait(TimeSpan until, TimeSpan now) => until - now - (interval * (burst - 1));

    static void ThrowIfWaiting(TimeSpan wait)
    {
        if (wait > TimeSpan.Zero)
            throw new ApiException(StatusCodes.Status429TooManyRequests, "Too many requests. Try again later.") { RetryAfter = wait };
    }

    void RemoveIdle(TimeSpan now)
    {
        foreach (var (sender, until) in busyUntil)
        {
            if (until <= now)
                busyUntil.TryRemove(KeyValuePair.Create(sender, until));
        }
    }

    /// <summary>An IPv6 network of 64 bits counts as one sender, because one household has all its addresses.</summary>
    static IPAddress GetSender(HttpContext http)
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

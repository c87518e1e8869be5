using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Brindlefog.Server;

/// <summary>Limits each sender to <paramref name="atOnce"/> calls in a row, and then to one for each <paramref name="pace"/>.</summary>
sealed class Throttle(Uptime uptime, int atOnce, TimeSpan pace)
{
    const int ManySenders = 10_000;

    /// <summary>The time at which a sender has the full number of calls again.</summary>
    readonly ConcurrentDictionary<(IPAddress Sender, int About), TimeSpan> busyUntil = [];

    /// <param name="about">Each value has its own limit, such as the id of an account.</param>
    /// <exception cref="ApiException">The sender has to wait.</exception>
    public void CountOrThrow(HttpContext http, int about = 0)
    {
        var now = uptime.Now;
        if (busyUntil.Count > ManySenders)
            ForgetIdle(now);

        var wait = TimeSpan.Zero;
        busyUntil.AddOrUpdate((Sender(http), about), now + pace, (_, until) =>
        {
            wait = WaitFor(until, now);
            if (wait > TimeSpan.Zero)
                return until;
            return (until > now ? until : now) + pace;
        });
        RefuseFor(wait);
    }

    /// <summary>Throws if <see cref="CountOrThrow"/> would throw, but doesn't count as a call.</summary>
    /// <exception cref="ApiException">The sender has to wait.</exception>
    public void ThrowIfExceeded(HttpContext http, int about = 0)
    {
        if (busyUntil.TryGetValue((Sender(http), about), out var until))
            RefuseFor(WaitFor(until, uptime.Now));
    }

    TimeSpan WaitFor(TimeSpan until, TimeSpan now) => until - now - (pace * (atOnce - 1));

    static void RefuseFor(TimeSpan wait)
    {
        if (wait > TimeSpan.Zero)
            throw new ApiException(StatusCodes.Status429TooManyRequests, "Too many requests. Try again later.") { RetryAfter = wait };
    }

    void ForgetIdle(TimeSpan now)
    {
        foreach (var (sender, until) in busyUntil)
        {
            if (until <= now)
                busyUntil.TryRemove(KeyValuePair.Create(sender, until));
        }
    }

    /// <summary>An IPv6 network of 64 bits counts as one sender, because one household has all its addresses.</summary>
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

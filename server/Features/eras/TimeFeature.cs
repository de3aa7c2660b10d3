/*
 * Answers a clock request with the current time as Unix seconds, as milliseconds since 1601 in
 * UTC, and as the latter shifted to the server's time zone.
 */
using Common;

namespace Server.Features;

/// <summary>The clients' clocks follow the server's.</summary>
sealed class TimeFeature : IFeature
{
    const long MillisecondsFrom1601To1970 = 11_644_473_600_000;

    public void Register(Router router) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME, (session, _) =>
    {
        var now = session.Clock.Now;
        var since1601 = now * 1000 + MillisecondsFrom1601To1970;
        // Looked up for this very moment, so daylight saving time counts.
        var offset = (long)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(now)).TotalMilliseconds;
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_TIME, now, since1601, since1601 + offset);
    });
}

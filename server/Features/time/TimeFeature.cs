/*
 * Answers a client's request for the time with a single clock reading, given in seconds since 1970
 * and in milliseconds since ServerTime.Epoch, both with and without the local offset.
 */
using Common;

namespace Server.Features;

/// <summary>The server's time, to which clients set their clocks.</summary>
sealed class TimeFeature : IFeature
{
    /// <summary>
    /// Added to a Unix time, this gives the time since ServerTime.Epoch.
    /// </summary>
    static readonly long millisecondsTo1970 = (long)(DateTime.UnixEpoch - ServerTime.Epoch).TotalMilliseconds;

    public void Register(Router router) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME, (session, _) =>
        {
            var now = session.Clock.Milliseconds;
            var sinceEpoch = now + millisecondsTo1970;
            // The offset is looked up for this very moment, because daylight saving time can
            // change it.
            var offset = (long)
                TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeMilliseconds(now)).TotalMilliseconds;
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_TIME,
                new ServerTime
                {
                    Seconds = now / TimeSpan.MillisecondsPerSecond,
                    Milliseconds = sinceEpoch,
                    LocalMilliseconds = sinceEpoch + offset,
                }
            );
        });
}

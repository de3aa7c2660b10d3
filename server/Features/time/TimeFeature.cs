using Common;

namespace Server.Features;

/// <summary>The server's time, to which clients set their clocks.</summary>
sealed class TimeFeature : IFeature
{
    const long MillisecondsPerSecond = 1000;
    const long MillisecondsFrom1601To1970 = 11_644_473_600_000;

    public void Register(Router router) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_GET_SERVERTIME, (session, _) =>
        {
            var now = session.Clock.Milliseconds;
            var since1601 = now + MillisecondsFrom1601To1970;
            var offset = (long)
                TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeMilliseconds(now)).TotalMilliseconds;
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_SERVER_TIME,
                new ServerTime
                {
                    Seconds = now / MillisecondsPerSecond,
                    Milliseconds = since1601,
                    LocalMilliseconds = since1601 + offset,
                }
            );
        });
}

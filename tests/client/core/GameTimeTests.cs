/*
 * Checks the game's clock, which follows an answer of the server, and its frame rate counter. The
 * tests replace the static wall clock and choose the length of each frame, so the results don't
 * depend on the speed of the machine.
 */
using Ordovan.GameLogic.Tools;
using Xunit;

namespace ClientTests.Core;

public class GameTimeTests : GameTest
{
    [Fact]
    public void Server_time_follows_the_last_answer()
    {
        var clock = new DateTime(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        GameTime.WallClock = () => clock;
        const long seconds = 1_700_000_000;
        const long secondsFrom1601To1970 = 11_644_473_600;
        const long timeZoneOffset = 8 * 3600;
        var time = new GameTime();
        Assert.Equal(new DateTimeOffset(clock).ToUnixTimeSeconds(), GameTime.GetServerTimestamp);
        // The first value is in seconds since 1970, the others in milliseconds since 1601, and the
        // last one includes the time zone.
        time.CorrectLocalTime(
            seconds,
            (secondsFrom1601To1970 + seconds) * 1000,
            (secondsFrom1601To1970 + seconds + timeZoneOffset) * 1000
        );

        Assert.Equal(seconds, GameTime.GetServerTimestamp);
        clock = clock.AddSeconds(10);
        // Wall clock and frame time both move by 10 seconds, but the server time may rise by 10
        // only, not by 20.
        Steps(1, seconds: 10);
        Assert.Equal(seconds + 10, GameTime.GetServerTimestamp);
        Assert.Equal(timeZoneOffset, GameTime.GetServerTimeZoneOffset());
        Assert.Equal(new DateTime(1970, 1, 1, 8, 0, 0), GameTime.ConvertSecsToServerDataTime(0));
        Assert.Equal(new DateTime(2023, 11, 15, 6, 13, 30), GameTime.GetLocalDataTime, TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void The_frame_rate_is_measured_over_a_second()
    {
        var time = new GameTime();
        // 21 frames of 0.05 seconds make 1.05 seconds, just enough to complete one measurement.
        for (var i = 0; i < 21; i++)
        {
            Steps(1, 0.05f);
            time.Update();
        }
        Assert.InRange(time.GameFPS, 19, 20);
        time.Reset();
        Assert.Equal(30, time.GameFPS);
    }
}

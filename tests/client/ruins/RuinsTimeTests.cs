/*
 * Checks how RuinsHours.At turns a time of day and a list of opening hours into a phase and the
 * seconds until that phase ends, which are 0 unless the phase is Soon or Open.
 */
using Common;
using Xunit;
using static Common.RuinsPhase;

namespace ClientTests;

public sealed class RuinsTimeTests
{
    const string Windows = "12:00:00;12:30:00;20:00:00;20:30:00";

    /// <summary>
    /// A start belongs to its window and an end does not. Soon begins 600 seconds before a start.
    /// </summary>
    [Theory]
    [InlineData("11:49:59", Closed, 0)]
    [InlineData("11:50:00", Soon, 600)]
    [InlineData("12:00:00", Open, 1800)]
    [InlineData("12:30:00", Closed, 0)]
    [InlineData("19:50:00", Soon, 600)]
    [InlineData("20:29:59", Open, 1)]
    [InlineData("20:30:00", Over, 0)]
    [InlineData("20:10:00", Closed, 0, "12:00:00;12:30:00")]
    [InlineData("12:10:00", Closed, 0, "noon;12:30:00;20:00:00;20:30:00")]
    public void The_ruins_open_twice_a_day(
        string time,
        RuinsPhase phase,
        long remainingSeconds,
        string windows = Windows
    )
    {
        Assert.Equal(phase, RuinsHours.At(windows, DayTime.Seconds(time)!.Value, out var seconds));
        Assert.Equal(remainingSeconds, seconds);
    }
}

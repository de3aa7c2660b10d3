using Common;
using Ordovan.GameLogic.Service;
using Xunit;
using static Ordovan.GameLogic.Service.RuinsBattleDataService.BATTLE_MODEL_STATUS;

namespace ClientTests;

public sealed class RuinsTimeTests
{
    const string Windows = "12:00:00;12:30:00;20:00:00;20:30:00";

    [Theory]
    [InlineData("11:49:59", RUINS_NONE, 0)]
    [InlineData("11:50:00", RUINS_PREPARE, 600)]
    [InlineData("12:00:00", RUINS_BEGIN, 1800)]
    [InlineData("12:30:00", RUINS_NONE, 0)]
    [InlineData("19:50:00", RUINS_PREPARE, 600)]
    [InlineData("20:29:59", RUINS_BEGIN, 1)]
    [InlineData("20:30:00", RUINS_END, 0)]
    [InlineData("20:10:00", RUINS_NONE, 0, "12:00:00;12:30:00")]
    [InlineData("12:10:00", RUINS_NONE, 0, "noon;12:30:00;20:00:00;20:30:00")]
    public void The_ruins_open_twice_a_day(
        string time,
        RuinsBattleDataService.BATTLE_MODEL_STATUS status,
        long remainingSeconds,
        string windows = Windows
    )
    {
        Assert.Equal(
            status,
            RuinsBattleDataService.GetRuinsPhase(windows, DayTime.Seconds(time)!.Value, out var seconds)
        );
        Assert.Equal(remainingSeconds, seconds);
    }
}

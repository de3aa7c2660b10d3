/*
 * Checks PlayTime.MayPlay at the edges of its limits for a given time and number of minutes.
 */
using Ordovan.Core.Helpers;
using Xunit;

/// <summary>Tests of the limit on the playing time of minors.</summary>
public class PlayTimeTests
{
    /// <summary>
    /// The 14th is a Tuesday, when 90 minutes still pass and 91 don't. The 18th is a Saturday, when
    /// 120 pass, but not at 23:10.
    /// </summary>
    [Theory]
    [InlineData("2023-11-14 15:00", 90, true)]
    [InlineData("2023-11-14 15:00", 91, false)]
    [InlineData("2023-11-18 15:00", 120, true)]
    [InlineData("2023-11-18 23:10", 10, false)]
    [InlineData("2023-11-18 08:00", 10, true)]
    public void Young_players_can_only_play_at_certain_hours(string now, int minutes, bool isAllowed) =>
        Assert.Equal(
            isAllowed,
            PlayTime.MayPlay(DateTime.Parse(now, System.Globalization.CultureInfo.InvariantCulture), minutes)
        );
}

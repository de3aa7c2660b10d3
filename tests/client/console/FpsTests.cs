/*
 * Sets the option FPSOpen, lets the game run for a while and then looks for the frame rate in the
 * scene and in the log file.
 */
using Engine;
using Ordovan.GameLogic;
using Xunit;

namespace ClientTests.Consoles;

public sealed class FpsTests : GameTest
{
    /// <param name="setting">0 for off, 1 to show the frame rate, and 2 to write it to a file as well.</param>
    [Theory]
    [InlineData(0, false, false)]
    [InlineData(1, true, false)]
    [InlineData(2, true, true)]
    public void The_frame_rate_shows_where_the_configuration_wants_it(int setting, bool isShown, bool isWritten)
    {
        StartGame();
        // StartGame comes first and InitFpsInfo after this line, so that it finds the value of the
        // test case.
        Ordovan.Launch.Utils.Config.SetCustomInfoList(
            $"""<Resources><Resource ID="FPSOpen" Value="{setting}" /></Resources>"""
        );
        API.GameTime.InitFpsInfo();
        Steps(130);
        // Without the object ShowFps the whole chain is null and counts as not shown.
        Assert.Equal(
            isShown,
            SceneObject
                .Find("ShowFps")
                ?.Transform[0]
                .Owner.Get<Label>()!
                .Text.StartsWith("FPS:", StringComparison.Ordinal)
                ?? false
        );
        var log = Path.Combine(UserFolder, "fps.Log");
        // The first line must be longer than a time and its three spaces, so that something
        // follows the time.
        Assert.Equal(
            isWritten,
            File.Exists(log)
                && File.ReadAllLines(log) is [var line, ..]
                && line.Length > "yyyy-MM-dd HH:mm:ss   ".Length
        );
    }
}

using Engine;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using Ordovan.Launch.Utils;
using Xunit;

namespace ClientTests.Consoles;

public sealed class FpsTests : GameTest
{
    [Theory]
    [InlineData(0, false, false)]
    [InlineData(1, true, false)]
    [InlineData(2, true, true)]
    public void The_frame_rate_shows_where_the_configuration_wants_it(int wish, bool shown, bool written)
    {
        StartGame();
        Ordovan.Launch.Utils.Config.SetCustomInfoList(
            $"""<Resources><Resource ID="FPSOpen" Value="{wish}" /></Resources>"""
        );
        API.GameTime.InitFpsInfo();
        Steps(130);
        Assert.Equal(
            shown,
            SceneObject
                .Find("ShowFps")
                ?.Transform[0]
                .Owner.Get<Label>()!
                .Text.StartsWith("FPS:", StringComparison.Ordinal)
                ?? false
        );
        var log = Path.Combine(UserFolder, "fps.Log");
        Assert.Equal(
            written,
            File.Exists(log)
                && File.ReadAllLines(log) is [var line, ..]
                && line.Length > "yyyy-MM-dd HH:mm:ss   ".Length
        );
    }
}

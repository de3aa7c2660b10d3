/// <summary>
/// Tests of the game with a server that accepts connections but doesn't answer, as when its machine sleeps or is
/// overloaded.
/// </summary>
public sealed class LostConnectionJourney : ServerJourney
{
    [Fact]
    public void The_message_about_a_lost_connection_closes_after_a_reconnect()
    {
        BeginNewRole();
        Player.Until("MainPanel");
        Server.Game.Faults.Silence = true;
        Helper.Net.Disconnect();
        for (var second = 0; second < 60 && !IsMessageShown; second++)
            RunSecond();
        Assert.True(IsMessageShown, "The player was not told that the connection is lost");

        // The window is minimized, and restored when the server is back.
        Host.ReportPause(true);
        RunSecond();
        Host.ReportPause(false);
        Server.Game.Faults.Clear();
        for (var second = 0; second < 60; second++)
            RunSecond();
        Assert.False(
            IsMessageShown && Helper.Net.Connected(),
            "Connected, and told that the connection is lost: a tap on Close leaves the game"
        );
    }

    static bool IsMessageShown => SceneView.Find("MessagePanel") is { Active: true };

    void RunSecond()
    {
        GameLoop.Step(1);
        // Give the server some time to answer.
        Player.Wait(0.05);
    }
}

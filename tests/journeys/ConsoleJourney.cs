using Ordovan.Launch;

/// <summary>The developers' windows, in a development build.</summary>
public sealed class ConsoleJourney : ServerJourney
{
    [Fact]
    public void The_console_runs_and_repeats_commands_only_in_developer_builds()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftTopPart/Role");
        API.UIService.Open<GMPanelService>();
        Player.Until("GMPanel/FF/InputField");
        Run("QuickAttack");
        Assert.False(API.Setting.QuickAttack);
        Assert.Contains("\"QuickAttack\"", ContentOf("GMPanel"));

        LaunchInfo.bGM = true;
        Run("quickattack");
        Assert.True(API.Setting.QuickAttack);
        // Start test marches to the player's city, see ArmyTest.From.
        var at = API.Role.MainCityPos;
        Run($"customPath {at.x},{at.y} 1 3,4 1 {at.x + 6},{at.y + 2}");
        // The arrow key brings back the last command.
        Player.Do("key up");
        Player.Wait(0.2);
        Assert.StartsWith("customPath", InputOf("GMPanel/FF/InputField"));
        Picture("console");
        Player.Tap("GMPanel/Close");
        Player.Wait(4);
        Picture("console-marches");
        Assert.NotEmpty(Marches()!);
        Player.Until(static () => Marches() is [], "The marches did not disappear at their goal");

        static List<MarchObject>? Marches() => API.SceneService.Running<WorldSceneService>()!.GetMovingMarchObjects();
    }

    /// <summary>
    /// Types a command and presses Enter. The console must keep the keyboard, so that no click is needed in between.
    /// </summary>
    void Run(string command)
    {
        Player.Type(command);
        Player.Do("key enter");
        Player.Wait(0.3);
    }

    [Fact]
    public void The_log_can_be_read_in_the_game()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftTopPart/Role");
        API.CommonUI.ShowLogTip();
        Player.Tap("LogTipPanel/LogButton");
        Player.Until("LogPanel/FF/Lines/Content/GMCell");
        Player.Tap("LogPanel/FF/TabGroup/Warnings");
        Picture("console-log");
        Player.Tap("LogTipPanel/LogButton");
        Player.UntilGone("LogPanel");
        API.CommonUI.HideLogTip();

        API.CommonUI.StartRecord();
        Player.Tap("RecordPanel/RecStartButton");
        Player.Wait(0.5);
        API.CommonUI.StopRecord();
        Player.UntilGone("RecordPanel");
    }
}

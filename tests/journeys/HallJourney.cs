/*
 * Opens the exit windows directly through the client's UI service, then answers them by touch. For
 * the suggested land, LevelShownTo sets the soldiers on the server, waits until the client knows
 * of them, and follows the window's button to the map, where it reads the level of the tile.
 */
using Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// Tests of the windows in which players from the game hall are asked whether they want to leave the game.
/// </summary>
public sealed class HallJourney : ServerJourney
{
    [Fact]
    public void The_exit_window_lists_tasks_that_are_still_open()
    {
        BeginNewRole();
        Player.Until("MainPanel/LeftTopPart/Role");
        API.UIService.Open<QQMessagePanelService>();
        Player.Tap("QQMessagePanel/FF/No");
        Player.UntilGone("QQMessagePanel");

        API.UIService.Open<QQExitPanelService>();
        Player.Until("QQExitPanel/FF/Scroll/Content/QQTaskItemCell");
        Picture("hall-exit");
        Player.Tap("QQExitPanel/FF/Scroll/Content/QQTaskItemCell/GoBtn");
        Player.Until("SevenDayTaskPanel");
        // Following a task must close the exit window, not just open the task's window over it.
        Assert.Null(SceneView.Find("QQExitPanel"));
    }

    [Fact]
    public void The_exit_question_can_be_answered_during_the_tutorial()
    {
        Newcomer.Arrive(Player, guided: true);
        // The question opens once the dialog's mask is there, so it is answered while the tutorial
        // runs.
        Player.Until("DialoguePanel/Mask");
        API.UIService.Open<QQExitPanelService>();
        Player.Until("QQExitPanel/FF/No");
        Picture("hall-exit-lesson");
        Player.Tap("QQExitPanel/FF/No");
        Player.UntilGone("QQExitPanel");
    }

    [Fact]
    public void The_exit_window_suggests_land_that_the_army_can_win()
    {
        BeginNewRole();
        // Without soldiers, land of level 1 is expected. With 3000 for each hero, it must be from
        // 5 to 10.
        Assert.Equal(1, LevelShownTo(0));
        Assert.InRange(LevelShownTo(3000), 5, 10);
    }

    /// <summary>Returns the level of the land that the exit window suggests to the player.</summary>
    /// <param name="soldiers">The number of soldiers that each of the player's heroes leads.</param>
    int LevelShownTo(int soldiers)
    {
        Server.Loop.Ask(() =>
        {
            foreach (var hero in Anna.Own<Hero>())
                hero.SoldierCount = soldiers;
        });
        // The soldiers change on the server, so a window opened too early could judge by the old
        // numbers.
        Player.Until(
            () =>
                API
                    .DataService.Running<GeneralInfoService>()!
                    .GetGenerals()
                    .TrueForAll(hero => hero.nCurSoldiers == soldiers),
            "The number of soldiers did not reach the client"
        );
        API.UIService.Open<QQExitPanelService>();
        Player.Until("QQExitPanel/FF/Scroll/Content/QQTaskItemCell");
        var cells = CellsOf<QQTaskItemCell>("QQExitPanel/FF/Scroll");
        Hand.Tap(
            cells.First(static cell => cell.GetData() is DQQTaskInfo { TaskName: "UI_Hall_Land" }).GetChild("GoBtn")!
        );
        Player.Until("RedeployPanel");
        var map = WorldMapManager.Instance;
        // The coordinates are read while the map is still at the suggested land, before the
        // windows close.
        var at = WorldMapManager.Instance.CurDataCoord;
        Player.CloseAllWindows();
        return map.GetTileByDataCoord(at.x, at.y)!.resLevel;
    }
}

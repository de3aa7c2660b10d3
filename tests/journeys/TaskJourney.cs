using Ordovan.GameLogic.Xml.Serializer;

/// <summary>Tests that tasks lead the player to where they can be completed, and that they are rewarded.</summary>
public sealed class TaskJourney : ServerJourney
{
    const int First = 1003;
    const string Tip = "MainPanel/LeftBottomPart/Tipper/TaskTips/Item1/bg";

    static TaskDataService Tasks => API.DataService.Running<TaskDataService>()!;

    void RaiseCastle()
    {
        Server.Loop.Ask(() => Server.Build(Anna, BuildType.BUILD_TYPE_CASTLE, level: 2));
        Player.Until(() => Tasks.GetRedPoint(), "The finished work does not count");
    }

    [Fact]
    public void Tasks_lead_to_their_places_and_are_paid()
    {
        BeginNewRole();
        Player.Tap(Tip);
        Player.Until(
            () => MainCitySceneService.Shown is not null && SceneView.Find(Tip) is not null,
            "The task did not lead into the city"
        );
        RaiseCastle();

        API.UIService.Open<TaskPanelService>();
        Player.Until("TaskPanel/Task/FinishNormalTaskButton");
        Picture("task-done");
        Player.Tap("TaskPanel/Task/FinishNormalTaskButton");
        Player.Until("RewardPanel");
        Player.Until(
            () => Tasks.FindTask(First) is null && Tasks.GetTasks(TaskKind.Main).Count == 1,
            "The next task did not come"
        );
        Player.UntilGone("RewardPanel");
        Picture("task-next");
        Assert.NotNull(SceneView.Find("TaskPanel/Task/GotoButton"));
        Assert.False(Tasks.GetRedPoint());
        FollowTaskToLockedLand();
        FollowErrandToHarbour();
    }

    void FollowTaskToLockedLand()
    {
        const int regionTask = 12;
        const int meadow = 1012;
        // The task leads to what unlocks the land.
        TaskTypeFactory.Find(regionTask)!.GoToTask(Tasks.GetTaskMainInfo(meadow));
        Player.Until("UnLockRegionPanel");
    }

    void FollowErrandToHarbour()
    {
        const int errand = 150;
        const int letter = 7011;
        const int addressee = 4;
        TaskTypeFactory.Find(errand)!.GoToTask(Tasks.GetTaskMainInfo(letter));
        var harbour = Tables.Get<DTradeHouseBaseDataSer>()!.GetByTradeID(addressee)!;
        Player.Until(
            () => SceneView.Find("MinMap/Text")?.Get<CText>()!.text == $"({harbour.PosX},{harbour.PosZ})",
            "The errand did not lead to its harbour"
        );
    }

    /// <summary>Conquests on the map count while the window is open, and their reward can be taken there.</summary>
    [Fact]
    public void Conquest_pays_and_brings_the_next_task()
    {
        const int fieldTask = 5002;
        const int nextFieldTask = 5006;
        const int level = 1;
        BeginNewRole();
        Player.Until(Tip);
        TakeRewardByDoubleClick();
        FollowTaskToTown();
        FollowTaskToTreasures();
        API.UIService.Open<OtherTaskPanelService>();
        Player.Tap("OtherTaskPanel/UI/Kinds/Conquest");
        Server.Loop.Ask(() =>
        {
            for (var i = 0; i < 4; i++)
                Server.Events.Tell(Anna, GameEvent.FieldTaken, (int)ResType.RESOURCE_TYPE_WOOD, level);
        });
        Player.Until(() => Tasks.GetOtherTaskRedPoint(TaskKind.Conquest), "Conquered fields do not count");
        Picture("conquest");
        Player.TapCell("OtherTaskPanel/UI/LoopVerticalScrollRect", 0, "Get");
        Player.Until("RewardPanel");
        Player.Until(
            () => Tasks.FindTask(fieldTask) is null && Tasks.FindTask(nextFieldTask) is not null,
            "The next task did not come"
        );
    }

    void TakeRewardByDoubleClick()
    {
        // The second half of a double-click on the reward must not follow the next task into the city.
        RaiseCastle();
        Hand.TapTwice(SceneView.Find(Tip)!);
        Player.Until(() => Tasks.FindTask(First) is null, "The reward was not taken");
        // Wait a moment, so that the test also fails if the game enters the city a little later.
        Player.Wait(2);
        Assert.Null(MainCitySceneService.Shown);
    }

    void FollowTaskToTown()
    {
        const int wallTask = 5001;
        // The task leads to a town that the player's armies can reach. Only the player's rank is too low to hold
        // another city.
        var task = Tasks.GetTaskMainInfo(wallTask)!;
        Assert.True(TaskTypeFactory.Find(task.CriteriaType)!.GoToTask(task));
        Player.Until("RedeployPanel");
        var town = WorldMapManager.Instance.CurClickCoord;
        Assert.Equal(
            "March_NoRoomForCity",
            Server.Loop.Ask(() =>
                global::Server.Features.Targets.Refusal(Server, Anna, MarchType.PURPOSE_TYPE_FIGHT, town.x, town.y)
            )
        );
        Picture("next-town");
    }

    void FollowTaskToTreasures()
    {
        const int treasureTask = 5018;
        // The treasure task leads to the page of events that explains the treasures.
        var task = Tasks.GetTaskMainInfo(treasureTask)!;
        Assert.True(TaskTypeFactory.Find(task.CriteriaType)!.GoToTask(task));
        Player.Until("OperationActivityPanel");
    }
}

using Ordovan.GameLogic.Net;

/// <summary>
/// A new player who knows nothing about the game follows the tutorial, taps the first task, and presses what stands out
/// in the window that opens.
/// </summary>
public sealed class FirstHourJourney : LongJourney
{
    const string TaskButton = "MainPanel/LeftBottomPart/Tipper/TaskTips/Item1/bg";
    const string Founding = "CreatAlliancePanel/CreatPanel/";
    const string Chat = "ChatPanel/Right/Input/";
    const string Greeting = "Good day!";
    const int CastleLevel = 5;

    /// <summary>The number of touches after which a task without any progress counts as a dead end.</summary>
    const int Patience = 60;

    /// <summary>The buttons that stand out in each window. Windows that lie on top come first.</summary>
    static readonly string[] buttons =
    [
        "MessagePanel/hideNode/Bg/Yes",
        "MessagePanel/hideNode/Bg/Close",
        "UpgradeBuildPanel/FF/CanLevel/CButton",
        "RecruitRedifPanel/FF/SureButton",
        "FreeTaxationPanel/FF/Free/FreeButton",
        "MarketPanel/ConfirmPurchasePanel/Info/CButton",
        "MarketPanel/FF/OpenPart/LoopVerticalScrollRect/Content/GoodItemCell/BuyBtn",
        "UnLockRegionPanel/Area/Attack",
        "ChooseArmySurePanel/UI/SurePanel/BtnSureChuZheng",
        "ChooseArmyLoopScrollItem/Click",
        Driver.CommandButton(TileCommand.Attack),
        Founding + "BtnSure",
        "CreatAlliancePanel/UI/BtnCreat",
        "HeroCardAdvancePanel/UI/BtnSure",
        "NewHeroCardInfoPanel/FF/RightHeroInfo/NewHeroUpPanel/LevelUp/BtnUp",
    ];

    Driver player = null!;

    static TaskDataService Tasks => API.DataService.Running<TaskDataService>()!;
    static TaskData? CurrentTask => Tasks.GetTasks(TaskKind.Main).FirstOrDefault();
    static bool IsTaskDone => CurrentTask?.TaskState == TaskStatusTypes.TASK_STATUS_CANSUBMIT;

    /// <summary>The player's castle, armies, land and alliance, which must be the same after a restart.</summary>
    static (int Castle, int Armies, int Fields, string Alliance) Progress =>
        (
            API.Role.MainCityLevel,
            API.DataService.Running<ArmyInfoService>()!.ArmyList.Count,
            API.DataService.Running<PlayerGridInfoService>()!.GridAmount,
            API.Role.GuildName
        );

    static bool HasSpoken =>
        API
            .DataService.Running<ChatDataService>()!
            .GetChatDataList(ChatTypeData.CHATROOMTYPE_WORLD)
            .Exists(static line => line.Self);

    [Fact]
    public void A_new_player_builds_a_castle_takes_a_field_and_chats_with_friends()
    {
        (int, int, int, string) had;
        int task;
        using (var first = Start())
        {
            player = first.Player;
            Newcomer.Login(player);
            Newcomer.FoundCity(player, guided: true);
            var begun = player.Server!.Clock.Now;
            FollowTasks();
            Assert.InRange(player.Server.Clock.Now - begun, 0, Hour);
            Assert.True(HasSpoken);
            (had, task) = (Progress, CurrentTask!.TaskID);
            Assert.True(had is (CastleLevel, > 0, > 0, "Owls"), had.ToString());
        }
        using var again = Start();
        again.Player.Tap("LoginPanel/UI/ChildLoginPanel/Enter");
        again.Player.Until(() => In(SceneType.MainScene) && API.Role.IsMainCityExist, "The player did not come back");
        Assert.Equal((had, task, true), (Progress, CurrentTask!.TaskID, IsTaskDone));
    }

    /// <summary>Plays until the castle is large enough, and the task that comes then is done.</summary>
    void FollowTasks()
    {
        var taskState = "";
        var touches = 0;
        while (API.Role.MainCityLevel < CastleLevel || !IsTaskDone)
        {
            player.Wait(0.8);
            var newTaskState = $"{CurrentTask?.TaskID}-{CurrentTask?.TaskState}";
            if (newTaskState != taskState)
            {
                Journey.SavePicture("first-hour-" + newTaskState);
                taskState = newTaskState;
                touches = 0;
            }
            if (touches == Patience)
            {
                Journey.SavePicture("first-hour-dead-end");
                Assert.Fail($"The player is stuck at task {taskState}");
            }
            GoOn();
            touches++;
        }
    }

    /// <summary>Makes one touch, or waits until some work is done.</summary>
    void GoOn()
    {
        if (API.CommonUI.CloudLoading?.Travelling == true || SceneView.Find("GuidePanel/DisableMask") is not null)
            return;
        if (In(SceneType.FightScene))
        {
            player.Wait(5);
            player.Do("key escape");
        }
        else if (Tutor.Talks || Tutor.Pointer is not null)
            Tutor.Touch(player);
        else if (SceneView.Find("GetHeroCradPanel") is not null)
            player.Do("key escape");
        else if (SceneView.Find(Chat + "CInputField") is not null && !HasSpoken)
            Write((Chat + "CInputField", Greeting), Chat + "SendBtn");
        else if (IsEmpty(Founding + "InputAlliance"))
            Write((Founding + "InputAlliance", "Owls"), Founding + "InputAbb", "OWL");
        else if (MissingCondition is { } missing)
        {
            Wait();
            Press(missing);
        }
        else if (
            (!IsTaskDone || SceneView.Find("MessagePanel") is not null)
            && Array.Exists(buttons, path => SceneView.Find(path) is { } button && Press(button))
        ) { }
        else if (!IsTaskDone && SceneView.Find("BuildFunctionPanel/Root") is { } menu)
            Press(menu.Transform.Find(NeededButton + "/Bg")!.Owner);
        else if (!IsTaskDone && ButtonWithRedPoint("NewHeroCardInfoPanel") is { } marked)
            Press(marked);
        else if (!API.UIService.Back() && (IsTaskDone || !Wait()) && SceneView.Find(TaskButton) is { } task)
            Press(task);
    }

    /// <summary>
    /// Waits until the last work is done, or for some seconds while an army is marching. Returns false if nothing is
    /// underway.
    /// </summary>
    bool Wait()
    {
        if (API.SceneService.Running<WorldSceneService>()?.GetMovingMarchObjects() is { Count: > 0 })
        {
            player.Wait(5);
            return true;
        }
        var server = player.Server!;
        var end = server.Loop.Ask(() =>
            server
                .World.Players.Single()
                .Own<City>()
                .SelectMany(static city =>
                    city.Buildings.Select(static building => building.EndTime)
                        .Concat(city.Recruitments.Select(static recruitment => recruitment.EndTime))
                )
                .Max()
        );
        if (end <= server.Clock.Now)
            return false;
        player.SkipTime(TimeSpan.FromSeconds(end - server.Clock.Now));
        return true;
    }

    // ---------- what the player sees

    /// <summary>The entry in a building's menu that the current task asks for.</summary>
    static string NeededButton =>
        Tasks.GetTaskMainInfo(CurrentTask?.TaskID ?? 0)?.CriteriaType switch
        {
            TaskCriteria.Recruit => OpenPub,
            TaskCriteria.Train => Train,
            TaskCriteria.Tax => CollectTaxes,
            TaskCriteria.BuyInMarket => OpenMarket,
            _ => Upgrade,
        };

    /// <summary>The button that leads to something that the building needs first, if there is any.</summary>
    static SceneObject? MissingCondition =>
        SceneView.Find("MessagePanel") is not null
            ? null
            : Buttons("UpgradeBuildPanel")
                .FirstOrDefault(static button =>
                    button.Name == "CButton"
                    && button.Transform.Parent!.Name.StartsWith("UpgradeItemCell", StringComparison.Ordinal)
                );

    static SceneObject? ButtonWithRedPoint(string window) =>
        Buttons(window).FirstOrDefault(static button => button.Transform.Find("redpoint") is { Owner.Active: true });

    static IEnumerable<SceneObject> Buttons(string window)
    {
        return PartsOf<Button>(window).Select(static button => button.Owner);
    }

    static bool IsEmpty(string field) =>
        SceneView.Find(field) is { Active: true } found && found.Get<InputField>()!.Text.Length == 0;

    // ---------- what the player does

    /// <summary>Taps a button. Returns false if it can't be pressed now.</summary>
    static bool Press(SceneObject button)
    {
        if (!button.Active || button.Get<Button>() is { Interactable: false })
            return false;
        try
        {
            Hand.Tap(button);
        }
        catch (InvalidOperationException)
        {
            return false;
        }
        return true;
    }

    void Write((string Field, string Words) line, string then, string more = "")
    {
        player.Tap(line.Field);
        player.Type(line.Words);
        player.Tap(then);
        if (more.Length > 0)
            player.Type(more);
        player.Wait(1);
    }
}

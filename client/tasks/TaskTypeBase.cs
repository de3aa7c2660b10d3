namespace Ordovan.GameLogic.Service;

/// <summary>
/// The texts of the tasks that ask for the same, and the place where they can be done. Only the server counts the
/// progress.
/// </summary>
/// <param name="textKey">The key of the line about the progress.</param>
/// <param name="getArguments">Returns the values for the text.</param>
public sealed partial class TaskTypeBase(string textKey, Func<TaskTypeBase.TaskValues, object?[]> getArguments)
{
    /// <summary>The place to which the game takes the player for a task.</summary>
    public enum Destination
    {
        /// <summary>The game takes the player to the place or the window that the task's row names.</summary>
        FromTable,

        /// <summary>The game takes the player to a building in the city.</summary>
        City,

        /// <summary>The game takes the player to a free field.</summary>
        FreeField,

        /// <summary>The game takes the player to one of their own fields.</summary>
        OwnField,

        /// <summary>The game takes the player to the next town that they can attack.</summary>
        Town,

        /// <summary>The game takes the player to the trade house of the task.</summary>
        Harbour,

        /// <summary>The game shows the player a hero who can get another star.</summary>
        HeroPromotion,

        /// <summary>The game opens the training of the hero who is closest to the required level.</summary>
        HeroTraining,

        /// <summary>The game opens the window of the player's alliance.</summary>
        Alliance,

        /// <summary>The game can't take the player to any place for the task.</summary>
        Nowhere,
    }

    /// <summary>The requirements of a task, and the player's progress.</summary>
    public readonly struct TaskValues(TaskData task, TaskMainInfo info)
    {
        /// <summary>How much the player has done.</summary>
        public string Progress => task.CurrentProgress;

        /// <summary>How much the player must do.</summary>
        public string Goal => task.TotalProgress;

        /// <summary>All details as one text.</summary>
        public string Details => info.CriteriaInfo;

        /// <summary>One of the task's <see cref="TaskDetails"/>.</summary>
        public string this[string name] => info.Details[name];

        public int Number(string name) => info.Details.Number(name);

        public bool IsAny(string name) => info.Details.IsAny(name);
    }

    public Destination Place { get; init; } = Destination.FromTable;

    /// <summary>Whether the description has placeholders for the same values as the line about the progress.</summary>
    public bool HasValuesInDescription { get; init; }

    /// <summary>Returns the key of a more fitting text for some tasks, or null.</summary>
    public Func<TaskValues, string?>? GetSpecialKey { get; init; }

    /// <summary>The key of a shorter text for the main screen, or null.</summary>
    public string? BriefKey { get; init; }

    // ---------- texts

    /// <summary>Returns a line about the progress.</summary>
    public string GetProgress(TaskData? taskData, TaskMainInfo? mainInfo) =>
        GetProgressText(taskData, mainInfo, key: null);

    /// <summary>Returns a shorter line about the progress, or the usual one if there is no shorter text.</summary>
    public string GetShortProgress(TaskData? taskData, TaskMainInfo? mainInfo) =>
        GetProgressText(taskData, mainInfo, BriefKey);

    string GetProgressText(TaskData? taskData, TaskMainInfo? mainInfo, string? key)
    {
        if (taskData is null || mainInfo is null)
            return "";
        var values = new TaskValues(taskData, mainInfo);
        return API.Text.GetTaskString(key ?? GetSpecialKey?.Invoke(values) ?? textKey, getArguments(values));
    }

    /// <summary>Returns the description.</summary>
    public string GetDescription(TaskData taskData, TaskMainInfo mainInfo)
    {
        var key = TaskDefine.TaskDes(taskData.TaskID);
        return HasValuesInDescription
            ? API.Text.GetTaskString(key, getArguments(new(taskData, mainInfo)))
            : API.Text.GetTaskString(key);
    }

    // ---------- the way to the task

    /// <summary>
    /// Takes the player to where the task can be done, and starts the tutorial of the task, if any. Returns false if
    /// the list should stay open, because there is no such place or a window opens above the list.
    /// </summary>
    public bool GoToTask(TaskMainInfo? info)
    {
        if (info is null)
            return false;
        var isOnMap = Place is Destination.FreeField or Destination.OwnField or Destination.Town;
        if (isOnMap && API.Scene.CurSceneType != SceneType.MainScene)
        {
            // These places can only be searched for on the world map.
            var home = WorldSceneService.GetHomeTile();
            API.GoToTools.Leave(() => API.CommonUI.GotoWorldScene(home.x, home.y, _ => GoToTask(info)));
            return true;
        }
        if (!GoToPlace(info))
            return false;
        GuideDataService.ShowTutorialOf(info);
        return true;
    }

    bool GoToPlace(TaskMainInfo info)
    {
        switch (Place)
        {
            case Destination.Nowhere:
                return false;
            case Destination.City when info.NeedLoc:
                API.GoToTools.GoToBuilding(TaskPlaces.FindPlot(info), touch: true);
                return true;
            case Destination.FreeField
                when TaskPlaces.FindFreeField(info.Details["resource"], info.Details.Number("level")) is { } field:
                API.GoToTools.GoToTile(field, touch: true);
                return true;
            case Destination.OwnField when TaskPlaces.FindOwnField() is { } field:
                API.GoToTools.GoToTile(field, touch: true);
                return true;
            case Destination.Town when TaskPlaces.FindNextTown() is { } town:
                API.GoToTools.GoToTile(town, touch: true);
                return true;
            case Destination.Harbour when TradePlaces.Find(info.Details.Number("trade house")) is { } tradeHouse:
                API.GoToTools.GoToTile(tradeHouse.PosX, tradeHouse.PosZ, touch: true);
                return true;
            case Destination.Alliance when API.DataService.Running<AllianceService>() is { } alliance:
                alliance.OpenWindow();
                return true;
            case Destination.HeroPromotion when TaskPlaces.FindHeroToPromote() is { } hero:
                NewHeroCardInfoPanelSvr.OpenFor(hero);
                return true;
            case Destination.HeroTraining when TaskPlaces.FindHeroToTrain(info) is { } hero:
                NewHeroCardInfoPanelSvr.OpenLevelUp(hero);
                return true;
            default:
                return GoToPlaceFromTable(info);
        }
    }

    static bool GoToPlaceFromTable(TaskMainInfo info)
    {
        if (info.GoToID > 0 && API.GoToTools.GoTo(info.GoToID, new() { taskID = info.TaskID }))
            return true;
        // Rows can name two windows: the main screen opens the first, and lists of tasks the second.
        var windows = info.PanelName.Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (info is { NeedLoc: true, Position: 0 } && windows.Length == 2)
            API.UIService.Open(windows[1]);
        return false;
    }
}

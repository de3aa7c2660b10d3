namespace Ordovan.GameLogic.Service;

/// <summary>
/// A kind of task: its text, and the place where it can be done. Only the server counts the progress.
/// </summary>
/// <param name="getOtherKey">Returns the key of a more fitting text for some tasks, or null.</param>
/// <param name="brief">The key of a shorter text for the main screen, or null.</param>
public sealed class TaskTypeBase(
    string text,
    Func<TaskTypeBase.TaskValues, object?[]?> getArguments,
    TaskTypeBase.Way way = TaskTypeBase.Way.Row,
    bool namesPlace = false,
    Func<TaskTypeBase.TaskValues, string?>? getOtherKey = null,
    string? brief = null
)
{
    /// <summary>The place to which the game takes the player for a task.</summary>
    public enum Way
    {
        /// <summary>The game takes the player to the place or the window that the task's row names.</summary>
        Row,

        /// <summary>The game takes the player to a building in the city.</summary>
        City,

        /// <summary>The game takes the player to land that nobody holds.</summary>
        FreeField,

        /// <summary>The game takes the player to one of their own fields.</summary>
        OwnField,

        /// <summary>The game takes the player to the next town that they can attack.</summary>
        Town,
        Harbour,

        /// <summary>The game shows the player a hero who can get another star.</summary>
        Star,

        /// <summary>The game opens the training of the hero who is closest to the required level.</summary>
        Lessons,
        Alliance,
        Nowhere,
    }

    /// <summary>What a task requires, and the player's progress.</summary>
    public sealed class TaskValues(TaskData task, TaskMainInfo info)
    {
        readonly string[] parts = info.CriteriaInfo.Split(':');

        public int Count => info.CriteriaInfo.Length == 0 ? 0 : parts.Length;
        public string Info => info.CriteriaInfo;
        public string Now => task.CurrentProgress;
        public string Total => task.TotalProgress;
        public string this[int part] => part < parts.Length ? parts[part] : "";

        public int Number(int part) => Tolerant.Int(this[part]);
    }

    const string Any = "-1";

    public bool LeadsNowhere => way == Way.Nowhere;

    /// <summary>Returns a line about the progress, or an empty text if the task's row doesn't fit this kind.</summary>
    public string ResolveCriteriaSingle(TaskData? taskData, TaskMainInfo? mainInfo) =>
        Resolve(taskData, mainInfo, null);

    /// <summary>
    /// Returns a shorter line about the progress, or the usual one if this kind of task has no shorter text.
    /// </summary>
    public string ResolveBrief(TaskData? taskData, TaskMainInfo? mainInfo) => Resolve(taskData, mainInfo, brief);

    string Resolve(TaskData? taskData, TaskMainInfo? mainInfo, string? key)
    {
        if (taskData is null || mainInfo is null)
            return "";
        var values = new TaskValues(taskData, mainInfo);
        return getArguments(values) is { } arguments
            ? API.Text.GetTaskString(key ?? getOtherKey?.Invoke(values) ?? text, arguments)
            : "";
    }

    static IntVector2 Home => WorldSceneService.GetHomeTile();

    /// <summary>Returns the description. For tasks about a place, the place is filled in.</summary>
    public string ResolveDes(TaskData taskData, TaskMainInfo mainInfo)
    {
        var key = TaskDefine.TaskDes(taskData.TaskID);
        return namesPlace && getArguments(new(taskData, mainInfo)) is { } arguments
            ? API.Text.GetTaskString(key, arguments)
            : API.Text.GetTaskString(key);
    }

    /// <summary>
    /// Takes the player to where the task can be done, and starts the tutorial of the task, if any. Returns false if
    /// the list should stay open, because there is no such place or a window opens above the list.
    /// </summary>
    public bool LocationTask(TaskMainInfo? info)
    {
        if (info is null)
            return false;
        if (way is Way.FreeField or Way.OwnField or Way.Town && API.Scene.CurSceneType != SceneType.MainScene)
        {
            // These places can only be searched for on the world map.
            API.GoToTools.Leave(() => API.CommonUI.GotoWorldScene(Home.x, Home.y, _ => LocationTask(info)));
            return true;
        }
        if (!GoToPlace(info))
            return false;
        if (info.ClientGuideID != 0 && API.DataService.Running<GuideDataService>() is { mGuideID: 0 } guide)
            guide.ShowGuide(info.ClientGuideID, bInitGuide: false);
        return true;
    }

    bool GoToPlace(TaskMainInfo info)
    {
        switch (way)
        {
            case Way.Nowhere:
                return false;
            case Way.City when info.NeedLoc:
                API.GoToTools.GoToBuilding(FindPlot(info), touch: true);
                return true;
            case Way.FreeField or Way.OwnField when FindField(info, way == Way.OwnField) is { } field:
                API.GoToTools.GoToTile(field, touch: true);
                return true;
            case Way.Town when FindNextTown() is { } town:
                API.GoToTools.GoToTile(town, touch: true);
                return true;
            case Way.Harbour when TradePlaces.Find(Tolerant.Int(info.CriteriaInfo)) is { } house:
                API.GoToTools.GoToTile(house.PosX, house.PosZ, touch: true);
                return true;
            case Way.Alliance when API.DataService.Running<AllianceService>() is { } alliance:
                alliance.LaunchPanelService(API.Scene.CurSceneType != SceneType.MainScene);
                return true;
            case Way.Star
                when API.DataService.Running<GeneralInfoService>() is { } heroes
                    && heroes.GetGenerals().Find(heroes.HeroCanPromote) is { } hero:
                API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(hero));
                return true;
            case Way.Lessons when FindHeroToTrain(info) is { } hero:
                NewHeroCardInfoPanelSvr.OpenLevelUp(hero);
                return true;
        }
        if (info.GoToID > 0 && API.GoToTools.GoTo(info.GoToID, new() { taskID = info.TaskID }))
            return true;
        // Rows can name two windows: the main screen opens the first, and lists of tasks the second.
        if (
            info is { NeedLoc: true, Position: 0 }
            && info.PanelName.Split(',', StringSplitOptions.RemoveEmptyEntries) is [_, var window]
        )
            API.UIService.Open(window);
        return false;
    }

    /// <summary>
    /// Returns the plot for a task. If a building can stand on several plots, the player's best one is chosen.
    /// </summary>
    static int FindPlot(TaskMainInfo info)
    {
        if (info.CriteriaType != TaskKinds.Build || info.CriteriaInfo.Split(':') is not [var kind, ..])
            return info.Position;
        var type = Tolerant.Int(kind);
        var city = API.Recived.FindVirtualObject(API.Role.MainCityUID) as VirtualCityObject;
        return city?.GetBuildingRecord?.Data.Where(building => building.mBuildType == type)
            .MaxBy(static building => building.mBuildLevel)
            ?.mChunkID
            ?? info.Position;
    }

    /// <summary>Returns the best hero who is still below the required level.</summary>
    static General? FindHeroToTrain(TaskMainInfo info) =>
        info.CriteriaInfo.Split(':') is [var who, var level]
            ? API
                .DataService.Running<GeneralInfoService>()
                ?.GetGenerals()
                .Where(hero => hero.nLevel < Tolerant.Int(level) && (who is "" or Any || hero.strID == who))
                .MaxBy(static hero => (hero.nLevel, hero.lExp))
            : null;

    /// <summary>
    /// Returns the next town to attack. It must be outside the fog, and held neither by the player nor by their
    /// alliance. Towns next to the player's land come first, because others can't be attacked. Small towns may be a
    /// little further away.
    /// </summary>
    static IntVector2? FindNextTown()
    {
        const int tilesForLevel = 50;
        var home = Home;
        var map = WorldMapManager.Instance;
        var near = AreasInReach();
        return map.GetAreas()
            .Where(static area => area.type is >= AreaType.C_0 and <= AreaType.C_4)
            .OrderBy(town => near.Contains(town.index) ? 0 : 1)
            .ThenBy(town => IntVector2.Distance(home, town.center) + (int)town.type * tilesForLevel)
            .Select(static town => (IntVector2?)town.center)
            .FirstOrDefault(town =>
                town != home
                && map.bFogWarTile(town!.Value.x, town.Value.y)
                && (
                    map.WorldBuild.GetBuildInfo(town.Value.x, town.Value.y) is not { } held
                    || !held.CantThroughWhenProtect()
                        && held.PlayerName != API.Role.Name
                        && (API.Role.GuildName.Length == 0 || held.AllianceName != API.Role.GuildName)
                )
            );
    }

    /// <summary>
    /// Returns the ids of the areas with the player's cities and fields, and of all areas next to them.
    /// </summary>
    static HashSet<ushort> AreasInReach()
    {
        var cities = API.DataService.Running<CityInfoService>();
        var fields = API.DataService.Running<PlayerGridInfoService>()?.PlayerGridList ?? [];
        var places = (cities?.CityList ?? [])
            .Select(static city => (city.nPosX, city.nPosY))
            .Concat((cities?.ExtraCityList ?? []).Select(static city => (city.PosX, city.PosY)))
            .Concat(fields.Select(static field => ((int)field.mX, (int)field.mY)));
        var own = places
            .Select(static at => WorldMapManager.Instance.GetArea(at.Item1, at.Item2))
            .OfType<Area>()
            .Distinct();
        return [.. own.SelectMany(static area => area.neightbors.Append(area.index))];
    }

    /// <summary>
    /// Shows the best land nearby that the player's strongest army can win, or the main city if there is none.
    /// </summary>
    public static void ShowFreeField()
    {
        if (API.Scene.CurSceneType == SceneType.MainScene)
            API.GoToTools.GoToTile(FindFieldToWin() ?? API.Role.MainCityPos, touch: true);
        else
            Unsaved.Leave(static () => API.CommonUI.GotoWorldScene(Home.x, Home.y, static _ => ShowFreeField()));
    }

    /// <summary>
    /// Returns the nearest field of the highest level at which the player can win. Fields of level 1 are included even
    /// if the player's armies are weaker.
    /// </summary>
    static IntVector2? FindFieldToWin()
    {
        var armies = API.DataService.Running<ArmyInfoService>();
        var own = armies
            ?.GetArmyGeneralsUID()
            .Select(army => HeroManager.GetStrength(armies.GetGeneralsByArmy(army.strUID)))
            .DefaultIfEmpty()
            .Max()
            ?? 0;
        return (Tables.Get<grid_npc_randomSerializer>()?.mArrays ?? [])
            .Where(CanBeat)
            .Select(static guards => guards.Level)
            .Append(1)
            .Distinct()
            .OrderDescending()
            .Select(static level => FindField(Any, level.ToString(), isOwn: false))
            .FirstOrDefault(static field => field is not null);

        bool CanBeat(grid_npc_randomInfo guards) =>
            guards.Arrays is [var army, ..]
            && HeroManager.Instance.GetGuards(army.Config) is { Count: > 0 } heroes
            && Forecast.Of(own, HeroManager.GetStrength(heroes, guards.Count)) >= Forecast.Odds.Good;
    }

    static IntVector2? FindField(TaskMainInfo info, bool isOwn) =>
        info.CriteriaInfo.Split(':') is [.., var kind, var level]
            ? FindField(kind, level, isOwn)
            : FindField(Any, "", isOwn);

    /// <summary>Returns the nearest suitable field around the main city.</summary>
    static IntVector2? FindField(string kind, string level, bool isOwn)
    {
        var lands = Tables.Get<ResourcesBlockSerializer>();
        return WorldMapManager.FindNearestToHome(Fits);

        bool Fits(IntVector2 at)
        {
            var isOwned = API.DataService.Get<PlayerGridInfoService>()?.GetGridInfoByPos(at.x, at.y) is not null;
            // Enemies only appear on the player's own land if it has resources and no building.
            if (isOwn)
                return isOwned
                    && RealmPage.ResourceAt(RealmSource.Realm, at.x, at.y) > 0
                    && API.DataService.Get<PersonalBuildDataService>()?.GetPersonalData(at.x, at.y) is null;
            if (
                isOwned
                || RealmPage.ResourceAt(RealmSource.Realm, at.x, at.y, Tolerant.Int(level)) is not (> 0 and var land)
            )
                return false;
            return (
                    kind == Any
                        ? lands?.GetRessourceInfo(land >> 8, Tolerant.Int(level))?.IsForAlliances == false
                        : land >> 8 == Tolerant.Int(kind)
                ) && WorldMapManager.IsFree(at);
        }
    }
}

/// <summary>The text keys of a task.</summary>
public static class TaskDefine
{
    public static string TaskName(int TaskID) => $"Task{TaskID}Name";

    public static string TaskDes(int TaskID) => $"Task{TaskID}Des";

    public static string TaskTarget(int TaskID) => $"Task{TaskID}Target";

    public static string TaskTile(TaskTypes task) => task.ToString();
}

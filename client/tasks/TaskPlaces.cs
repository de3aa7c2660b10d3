namespace Ordovan.GameLogic.Service;

/// <summary>Finds the place where a task can be done, or the hero with whom.</summary>
public static class TaskPlaces
{
    // ---------- the city and its heroes

    /// <summary>
    /// Returns the plot for a task. If a building can stand on several plots, the player's best one is chosen.
    /// </summary>
    public static int FindPlot(TaskMainInfo info)
    {
        if (info.CriteriaType != TaskCriteria.Build)
            return info.Position;
        var buildingType = info.Details.Number("building");
        var city = API.Recived.FindVirtualObject(API.Role.MainCityUID) as VirtualCityObject;
        var bestBuilding = city
            ?.GetBuildingRecord?.Data.Where(building => building.mBuildType == buildingType)
            .MaxBy(static building => building.mBuildLevel);
        return bestBuilding?.mChunkID ?? info.Position;
    }

    public static General? FindHeroToPromote() =>
        API.DataService.Running<GeneralInfoService>()?.GetGenerals().Find(HeroUpgrades.CanAddStar);

    /// <summary>Returns the best hero who is still below the level that a task requires.</summary>
    public static General? FindHeroToTrain(TaskMainInfo info)
    {
        var level = info.Details.Number("level");
        return API
            .DataService.Running<GeneralInfoService>()
            ?.GetGenerals()
            .Where(hero => hero.nLevel < level && (info.Details.IsAny("hero") || hero.strID == info.Details["hero"]))
            .MaxBy(static hero => (hero.nLevel, hero.lExp));
    }

    // ---------- towns

    /// <summary>
    /// Returns the next town to attack. Towns next to the player's land come first, because others can't be attacked.
    /// Small towns may be a little further away.
    /// </summary>
    public static IntVector2? FindNextTown()
    {
        const int tilesForLevel = 50;
        var mainCity = WorldSceneService.GetHomeTile();
        var areasInReach = ListAreasInReach();
        return WorldMapManager
            .Instance.GetAreas()
            .Where(static area => area.type is >= AreaType.C_0 and <= AreaType.C_4)
            .OrderBy(town => areasInReach.Contains(town.index) ? 0 : 1)
            .ThenBy(town => IntVector2.Distance(mainCity, town.center) + (int)town.type * tilesForLevel)
            .Select(static town => (IntVector2?)town.center)
            .FirstOrDefault(center => center != mainCity && CanAttackTown(center!.Value));
    }

    /// <summary>
    /// Returns whether a town is outside the fog, isn't protected, and is held neither by the player nor by their
    /// alliance.
    /// </summary>
    static bool CanAttackTown(IntVector2 center)
    {
        var map = WorldMapManager.Instance;
        if (!map.IsExplored(center.x, center.y))
            return false;
        if (map.WorldBuild.GetBuildInfo(center.x, center.y) is not { } town)
            return true;
        var isOfOwnAlliance = API.Role.GuildName.Length > 0 && town.AllianceName == API.Role.GuildName;
        return !town.CantThroughWhenProtect() && town.PlayerName != API.Role.Name && !isOfOwnAlliance;
    }

    /// <summary>
    /// Returns the ids of the areas with the player's cities, outposts and fields, and of all areas next to them.
    /// </summary>
    static HashSet<ushort> ListAreasInReach()
    {
        var tiles = new List<IntVector2>();
        if (API.DataService.Running<CityInfoService>() is { } cities)
            tiles.AddRange(cities.All.Select(static city => city.Position));
        if (API.DataService.Running<PlayerGridInfoService>() is { } fields)
            tiles.AddRange(fields.PlayerGridList.Select(static field => new IntVector2(field.mX, field.mY)));

        var ownAreas = tiles.Select(static tile => WorldMapManager.Instance.GetArea(tile.x, tile.y)).OfType<Area>();
        return [.. ownAreas.Distinct().SelectMany(static area => area.neightbors.Append(area.index))];
    }

    // ---------- fields

    /// <summary>
    /// Shows the best land nearby that the player's strongest army can win, or the main city if there is none.
    /// </summary>
    public static void ShowFreeField()
    {
        if (API.Scene.CurSceneType == SceneType.MainScene)
        {
            API.GoToTools.GoToTile(FindFieldToWin() ?? API.Role.MainCityPos, touch: true);
            return;
        }
        var mainCity = WorldSceneService.GetHomeTile();
        Unsaved.Leave(() => API.CommonUI.GotoWorldScene(mainCity.x, mainCity.y, static _ => ShowFreeField()));
    }

    /// <summary>
    /// Returns the nearest field of the highest level at which the player can win. Fields of level 1 are included even
    /// if the player's armies are weaker.
    /// </summary>
    static IntVector2? FindFieldToWin()
    {
        var bestStrength = API.DataService.Running<ArmyInfoService>()
            ?.GetArmies()
            .Select(static army => ArmyStrength.Of(army.Heroes))
            .DefaultIfEmpty()
            .Max()
            ?? 0;
        var levels = (Tables.Get<grid_npc_randomSerializer>()?.mArrays ?? [])
            .Where(CanBeat)
            .Select(static guards => guards.Level)
            .Append(1)
            .Distinct()
            .OrderDescending();
        foreach (var level in levels)
            if (FindFreeField(TaskDetails.Any, level) is { } field)
                return field;
        return null;

        bool CanBeat(grid_npc_randomInfo guards) =>
            guards.Arrays is [var army, ..]
            && NpcArmies.GetHeroes(army.Config) is { Count: > 0 } heroes
            && Forecast.Of(bestStrength, ArmyStrength.Of(heroes, guards.Count)) >= Forecast.Odds.Good;
    }

    /// <summary>Returns the nearest free field with a resource and of a level.</summary>
    /// <param name="resource">The type of the resource, or <see cref="TaskDetails.Any"/>.</param>
    public static IntVector2? FindFreeField(string resource, int level) =>
        WorldMapManager.FindNearestToHome(tile => !IsOwnField(tile) && IsFreeField(tile, resource, level));

    /// <summary>Returns the nearest of the player's fields on which enemies can appear.</summary>
    public static IntVector2? FindOwnField() =>
        WorldMapManager.FindNearestToHome(static tile => IsOwnField(tile) && CanHaveEnemies(tile));

    static bool IsOwnField(IntVector2 tile) =>
        API.DataService.Running<PlayerGridInfoService>()?.GetGridInfoByPos(tile.x, tile.y) is not null;

    /// <summary>
    /// Returns whether enemies can appear on one of the player's fields. It must have resources and no building.
    /// </summary>
    static bool CanHaveEnemies(IntVector2 tile) =>
        RealmPage.ResourceAt(RealmSource.Realm, tile.x, tile.y) > 0
        && API.DataService.Running<PersonalBuildDataService>()?.GetPersonalData(tile.x, tile.y) is null;

    static bool IsFreeField(IntVector2 tile, string wantedResource, int level)
    {
        var resource = RealmPage.ResourceAt(RealmSource.Realm, tile.x, tile.y, level);
        if (resource <= 0)
            return false;
        var type = RealmPage.KindIn(resource);
        var hasRightType =
            wantedResource == TaskDetails.Any
                ? Tables.Get<ResourcesBlockSerializer>()?.GetRessourceInfo(type, level)?.IsForAlliances == false
                : type == Tolerant.Int(wantedResource);
        return hasRightType && WorldMapManager.IsFree(tile);
    }
}

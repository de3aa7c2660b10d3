namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The rules for the texts below a building: which names are shown, in which colours, and with which icons.
/// </summary>
public static class BuildingNames
{
    const string PlayerIcon = "WorldMap_Player";
    const string AllianceIcon = "WorldMap_Alliance";
    const string FamousCityIcon = "WorldMap_FamousCityIcon";
    const string WonderIcon = "WorldMap_Miracle";
    const string PortIcon = "WorldMap_Port";
    const string SubCityIcon = "WorldMap_MainCity";
    const string TownIcon = "WorldMap_SubCity";
    const string FortressIcon = "WorldMap_Fortress";
    const string MarketIcon = "WorldMap_Market";

    /// <summary>Returns the texts that are shown below a building.</summary>
    /// <param name="landName">The name of the place, for buildings without a name of their own.</param>
    public static BuildNameInfo Get(WorldBuildInfo? build, string landName)
    {
        if (!API.Setting.WorldSceneName && IsMinor(build))
            return BuildNameInfo.None;
        if (build is null)
            return BuildNameInfo.None with
            {
                mStrBuildName = landName,
                mStrBuildColor = MapText.Lighten(API.MapRelationTools.SCENE_COLOR_REGION_NPC),
            };
        var color = GetColor(build);
        var isOwnerHidden = Island.IsCityNameHidden(build);
        var (firstLine, icon) = GetFirstLine(build, GetName(build, landName, isOwnerHidden));
        var isFamous = build.CityType == CityType.CONF_CITY_TYPE_S || build.isWonder();
        var owner = isOwnerHidden ? API.Text.GetUIString("UI_QuestionMask") : GetOwner(build);
        var ownerIcon = "";
        if (owner.Length > 0)
            ownerIcon = build.PlayerName.Length > 0 ? PlayerIcon : AllianceIcon;
        // The alliance's short name stands before that of its building, so leave out the second line.
        if (build.isAllianceFort())
            owner = ownerIcon = "";
        // Mark a place that anybody can take as free.
        else if (owner.Length == 0 && (IsCrossing(build) || IsOrdinaryCity(build)))
            owner = API.Text.GetUIString("UI_WorldMap_City_NoOwner");
        return new(firstLine, icon, owner, ownerIcon, isFamous ? MapText.OwnColor : color, color);
    }

    static bool IsCrossing(WorldBuildInfo build) => build.MapBuildType == MapBuildType.Crossing;

    static bool IsOrdinaryCity(WorldBuildInfo build) =>
        build.CityType is >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_B;

    /// <summary>
    /// Returns the first line and its icon. The line is empty for the main city of a player, because the second line
    /// names its owner.
    /// </summary>
    static (string Text, string Icon) GetFirstLine(WorldBuildInfo build, string name) =>
        build switch
        {
            { CityType: CityType.CONF_CITY_TYPE_S } => (name, FamousCityIcon),
            _ when build.isWonder() => (name, WonderIcon),
            { CityType: CityType.CONF_CITY_TYPE_TRADE_HOUSE } => (name, MarketIcon),
            _ when IsCrossing(build) => (name, PortIcon),
            _ when build.isAllianceFort() => (
                build.AllianceShort.Length > 0 ? $"[{build.AllianceShort}] {name}" : name,
                AllianceIcon
            ),
            { CitySort: eCitySort.MainCity, PlayerName.Length: > 0 } => ("", ""),
            { CitySort: eCitySort.SubCity, PlayerName.Length: > 0 } => (
                $"{name} [{API.Text.GetUIString("UISUBCITY")}]",
                SubCityIcon
            ),
            { CitySort: eCitySort.FuShuCity, PlayerName.Length: > 0 } => (
                $"{name} [{API.Text.GetNameString("EXTRA_CITY")}]",
                TownIcon
            ),
            { CityType: CityType.CONF_CITY_TYPE_A or CityType.CONF_CITY_TYPE_B } => (name, FortressIcon),
            _ when IsOrdinaryCity(build) => (name, TownIcon),
            _ => (name, ""),
        };

    /// <summary>Returns the name of a building, with its level if nobody holds it.</summary>
    /// <param name="isOwnerHidden">Whether the owner is secret. The city's name could reveal them, so the name of the
    /// land is returned instead.</param>
    static string GetName(WorldBuildInfo build, string landName, bool isOwnerHidden)
    {
        var hasName = build.HasOwnName || IsCrossing(build);
        var name = hasName && !isOwnerHidden ? build.Name : landName;
        // While nobody holds the building, show its level, because that says how strong the guards are.
        if (
            build.PlayerUID.Length == 0
            && build.AllianceName.Length == 0
            && build.ShownLevel > 0
            && build.CityType != CityType.CONF_CITY_TYPE_ISLAND
            && name.Length > 0
        )
            name = Wording.Level(name, build.Level);
        // There are many buildings of some kinds, so add the province to tell them apart.
        if (
            Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig((int)build.CityType)?.ShowRegionName > 0
            && WorldMapManager.ProvinceNameAt(build.ServerX, build.ServerY) is { Length: > 0 } province
        )
            name = API.Text.GetUIString("WorldMap_OfPlace", province, name);
        return name;
    }

    /// <summary>Returns the player who holds the building, with their alliance, or else the alliance itself.</summary>
    static string GetOwner(WorldBuildInfo build)
    {
        if (build.PlayerName.Length == 0)
            return build.AllianceName;
        return build.AllianceShort.Length > 0 ? $"[{build.AllianceShort}] {build.PlayerName}" : build.PlayerName;
    }

    /// <summary>
    /// Returns whether the player can turn the building's name off. This is so for estates and the like, and for
    /// buildings that no player holds, except famous cities, wonders and the buildings of alliances.
    /// </summary>
    static bool IsMinor(WorldBuildInfo? build) =>
        build is null
        || build.isPersonalBuild()
        || build.PlayerName.Length == 0
            && build.CityType != CityType.CONF_CITY_TYPE_S
            && !build.isWonder()
            && !build.isAllianceFort();

    static Color GetColor(WorldBuildInfo build) =>
        build.PlayerUID == API.Role.UniqueId
            ? MapText.OwnColor
            : MapText.Lighten(API.MapRelationTools.GetSceneRelationColor(build));
}

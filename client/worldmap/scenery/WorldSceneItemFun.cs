namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The texts below a city or another building on the map: its name, and below that its holder. Each has an icon.
/// </summary>
/// <param name="mStrBuildName">Empty where the holder's name is enough.</param>
public readonly record struct BuildNameInfo(
    string mStrBuildName,
    string mStrBuildIcon,
    string mStrOwnerName,
    string mStrOwnerIcon,
    Color mStrBuildColor,
    Color mStrOwnerColor
)
{
    public static readonly BuildNameInfo None = new("", "", "", "", default, default);
}

/// <summary>
/// The rules for the texts below a building: which names are shown, in which colours, and with which icons.
/// </summary>
public static class WorldSceneItemFun
{
    const string Lord = "WorldMap_Player";
    const string Alliance = "WorldMap_Alliance";
    const string FamousCity = "WorldMap_FamousCityIcon";
    const string Wonder = "WorldMap_Miracle";
    const string Harbour = "WorldMap_Port";
    const string Branch = "WorldMap_MainCity";
    const string Town = "WorldMap_SubCity";
    const string Fortress = "WorldMap_Fortress";
    const string Market = "WorldMap_Market";

    /// <summary>Returns the texts that are shown below a building.</summary>
    /// <param name="land">The name of the place, for buildings without a name of their own.</param>
    public static BuildNameInfo GetBuildName(WorldBuildInfo? build, string land)
    {
        if (!API.Setting.WorldSceneName && IsMinor(build))
            return BuildNameInfo.None;
        if (build is null)
            return new(land, "", "", "", MapText.Paler(API.MapRelationTools.SCENE_COLOR_REGION_NPC), default);
        var color = ColorOf(build);
        var hidden = RuinsBattleDataService.IsCityNameHidden(build);
        var isCrossing = build.MapBuildType == MapBuildType.Crossing;
        var name = GetName(build, land, hidden);
        var owner = hidden ? API.Text.GetUIString("UI_QuestionMask") : OwnerOf(build);
        var ownerSign = "";
        if (owner.Length > 0)
            ownerSign = build.PlayerName.Length > 0 ? Lord : Alliance;
        // Mark a place that anybody can take as free.
        if (
            owner.Length == 0
            && (isCrossing || build.CityType is >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_B)
        )
            owner = API.Text.GetUIString("UI_WorldMap_City_NoOwner");
        return build switch
        {
            { CityType: CityType.CONF_CITY_TYPE_S } => new(name, FamousCity, owner, ownerSign, MapText.OwnColor, color),
            _ when build.isWonder() => new(name, Wonder, owner, ownerSign, MapText.OwnColor, color),
            { CityType: CityType.CONF_CITY_TYPE_TRADE_HOUSE } => new(name, Market, owner, ownerSign, color, color),
            _ when isCrossing => new(name, Harbour, owner, ownerSign, color, color),
            _ when build.isAllianceFort() => new(
                build.AllianceShort.Length > 0 ? $"[{build.AllianceShort}] {name}" : name,
                Alliance,
                "",
                "",
                color,
                color
            ),
            { CitySort: eCitySort.MainCity, PlayerName.Length: > 0 } => new("", "", owner, ownerSign, color, color),
            { CitySort: eCitySort.SubCity, PlayerName.Length: > 0 } => new(
                $"{name} [{API.Text.GetUIString("UISUBCITY")}]",
                Branch,
                owner,
                ownerSign,
                color,
                color
            ),
            { CitySort: eCitySort.FuShuCity, PlayerName.Length: > 0 } => new(
                $"{name} [{API.Text.GetNameString("EXTRA_CITY")}]",
                Town,
                owner,
                ownerSign,
                color,
                color
            ),
            { CityType: >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_B } => new(
                name,
                build.CityType is CityType.CONF_CITY_TYPE_A or CityType.CONF_CITY_TYPE_B ? Fortress : Town,
                owner,
                ownerSign,
                color,
                color
            ),
            _ => new(name, "", owner, ownerSign, color, color),
        };
    }

    /// <summary>Returns the name of a building, with its level if nobody holds it.</summary>
    /// <param name="isOwnerHidden">Whether the owner is secret. A main city is named after its owner, so the name of
    /// the land is returned instead.</param>
    static string GetName(WorldBuildInfo build, string land, bool isOwnerHidden)
    {
        var hasName = build.HasOwnName || build.MapBuildType == MapBuildType.Crossing;
        var name = hasName && !isOwnerHidden ? build.Name : land;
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
            && API.Text.GetRegionString(WorldMapManager.GetRegionCityName2(build.ServerX, build.ServerY))
                is { Length: > 0 } province
        )
            name = API.Text.GetUIString("WorldMap_OfPlace", province, name);
        return name;
    }

    /// <summary>Returns the player who holds the building, with their alliance, or else the alliance itself.</summary>
    static string OwnerOf(WorldBuildInfo build)
    {
        if (build.PlayerName.Length == 0)
            return build.AllianceName;
        return build.AllianceShort.Length > 0 ? $"[{build.AllianceShort}] {build.PlayerName}" : build.PlayerName;
    }

    /// <summary>
    /// Returns whether the player can turn the building's name off: it belongs to nobody, or is one of the many that
    /// players build.
    /// </summary>
    static bool IsMinor(WorldBuildInfo? build) =>
        build is null
        || build.isPersonalBuild()
        || build.PlayerName.Length == 0
            && build.CityType != CityType.CONF_CITY_TYPE_S
            && !build.isWonder()
            && !build.isAllianceFort();

    static Color ColorOf(WorldBuildInfo build) =>
        build.PlayerUID == API.Role.UniqueId
            ? MapText.OwnColor
            : MapText.Paler(API.MapRelationTools.GetSceneRelationColor(build));
}

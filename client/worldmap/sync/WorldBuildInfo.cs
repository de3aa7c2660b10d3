namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// A city or another building on the map, as far as the client knows it. All times are the server's, in seconds.
/// </summary>
public sealed partial class WorldBuildInfo : TileBase
{
    // Text keys of general names, which only say what kind of building it is.
    const string City = "UIRedeploy17"; // "City"
    const string AllianceBuilding = "UIRedeploy8"; // "Alliance building"
    const string Fortress = "GuildBuilding_5"; // "Alliance fortress"
    const string Bridge = "BRIDGE_NAME";
    const string Port = "PORT_NAME";

    public WorldBuildInfo(
        uint coord,
        CityType type,
        string nativeBuildName,
        string alliance,
        string allianceShort,
        int level,
        string playerUID
    ) => SetData(coord, type, nativeBuildName, alliance, allianceShort, level, playerUID);

    /// <summary>The kind of singularity, if the building is one.</summary>
    public ushort nSubType { get; set; }

    /// <summary>Whether the building burns, because its walls are almost destroyed.</summary>
    public bool bShowLowDurationEffect { get; set; }

    /// <summary>The reason for the truce that the city has until <see cref="AvoidWarTime"/>.</summary>
    public AvoidWarState AvoidState { get; set; }

    /// <summary>
    /// The role of the city among those of its owner. <see cref="eCitySort.None"/> if no player holds the city, and
    /// <see cref="eCitySort.PersonalBuild"/> for buildings such as estates and forts.
    /// </summary>
    public eCitySort CitySort { get; set; }
    public BuildingState buildingState { get; set; }

    /// <summary>
    /// The server time until which nobody can attack the city. 0 or a past time if it has no truce.
    /// </summary>
    public long AvoidWarTime { get; set; }

    /// <summary>
    /// The server time at which the upgrade is finished. 0 or a past time if there is none or if it isn't known, as for
    /// buildings of other players.
    /// </summary>
    public long UpgradeTime { get; set; }

    public string AllianceName { get; set; } = "";

    /// <summary>The short name of the holder's alliance; empty for none.</summary>
    public string AllianceShort { get; set; } = "";
    public string PlayerUID { get; set; } = "";
    public string PlayerName { get; set; } = "";

    public int Level { get; set; }

    /// <summary>The style of the building. Negative for that of its province.</summary>
    public int Style { get; set; }

    /// <summary>
    /// Whether the famous city is protected from the player, because its province is for newcomers of another nation.
    /// </summary>
    public bool bProtectSCity { get; set; }

    /// <summary>
    /// Whether the map shows a war for the city. The server hides a war if the player's alliance isn't part of the war
    /// but has taken the city.
    /// </summary>
    public bool IsAtWar { get; set; }

    /// <summary>
    /// The server time at which the player loses a keep or tower that they have taken from robbers; 0 for all other
    /// buildings.
    /// </summary>
    public long lOccupyEndTime { get; set; }

    /// <summary>
    /// The server time at which the holder loses the building, because they are giving it up. 0 if they keep it, or if
    /// the time isn't known.
    /// </summary>
    public long lAbandonTime { get; set; }

    /// <summary>The server time at which the war for the city ends; 0 if the map shows none.</summary>
    public long WarEnds { get; set; }

    /// <summary>
    /// The server time at which the construction is finished. 0 or a past time if it is over or if it isn't known, as
    /// for buildings of other players.
    /// </summary>
    public long lBuildFinishTime { get; set; }

    /// <summary>
    /// The number of armies that are working on the building. 0 if it isn't known, as for buildings of strangers.
    /// </summary>
    public int nCurBuildArmyCount { get; set; }

    /// <summary>The server time at which the study of the singularity is finished; 0 while nobody studies it.</summary>
    public long lStudyFinishTime { get; set; }

    /// <summary>The number of armies that study the singularity.</summary>
    public int nCurStudyArmyCount { get; set; }

    public override int GetState() => (int)buildingState;

    /// <summary>Returns whether this is any building of an alliance, not only a fort.</summary>
    public bool isAllianceFort() => CityType.IsFort();

    public bool isPersonalBuild() =>
        CityType is >= CityType.CONF_CITY_TYPE_PERSONAL_MIN and < CityType.CONF_CITY_TYPE_PERSONAL_Max;

    public bool isWonder() => CityType.IsWonder();

    /// <summary>The kind of picture with which the building is drawn.</summary>
    public MapBuildType MapBuildType =>
        CityType switch
        {
            >= CityType.CONF_CITY_TYPE_MIN and <= CityType.CONF_CITY_TYPE_PERSONAL_Max => (MapBuildType)CityType,
            // Wonders have a picture of their own, because they stand beside the city of their area.
            _ when isWonder() => (MapBuildType)CityType,
            CityType.CONF_CITY_TYPE_ISLAND => MapBuildType.IslandCity,
            CityType.CONF_CITY_TYPE_BIG_TREASURE => MapBuildType.BigTreasure,
            // Bridges and ports are drawn with the land.
            CityType.CONF_CITY_TYPE_BRIDGE or CityType.CONF_CITY_TYPE_PORT => MapBuildType.Crossing,
            _ => MapBuildType.MapCity,
        };

    /// <summary>
    /// Returns whether a building covers one tile, as bridges, ports and islands do. All others cover three by three.
    /// </summary>
    public static bool CoversOneTile(CityType type) =>
        type is CityType.CONF_CITY_TYPE_ISLAND or CityType.CONF_CITY_TYPE_BRIDGE or CityType.CONF_CITY_TYPE_PORT;

    /// <summary>
    /// Whether the building has walls, which hide the armies inside. Armies are visible at building sites,
    /// singularities and trade houses, and on bridges, ports and islands.
    /// </summary>
    public bool HasWalls =>
        !CoversOneTile(CityType)
        && buildingState != BuildingState.Building
        && CityType is not (CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY or CityType.CONF_CITY_TYPE_TRADE_HOUSE);

    /// <summary>The level to show, or 0 for a trade house, which has none.</summary>
    public int ShownLevel => CityType == CityType.CONF_CITY_TYPE_TRADE_HOUSE ? 0 : Level;

    /// <summary>
    /// The name in a form that other players can read in their own languages: a text key, several joined ones, or a
    /// name that a player has chosen.
    /// </summary>
    public string TranslatableName { get; set; } = "";

    /// <summary>
    /// Whether the native name is more than the general name of a city, an alliance fortress, a bridge or a port.
    /// </summary>
    public bool HasOwnName => NativeName is not ("" or City or Fortress or Bridge or Port);

    /// <summary>Returns whether the city's truce keeps armies from passing.</summary>
    public bool CantThroughWhenProtect() =>
        HasTruce && AvoidState is not (AvoidWarState.AVOID_WAR_NULL or AvoidWarState.AVOID_WAR_AUTO);

    /// <summary>
    /// Returns whether a player can ask for a truce for the city, because it has none. One that a player has asked for
    /// counts until the server has reported its end.
    /// </summary>
    public bool CanManualOpenProtect() =>
        !HasTruce
        && AvoidState is AvoidWarState.AVOID_WAR_NULL or AvoidWarState.AVOID_WAR_AUTO or AvoidWarState.AVOID_WAR_GUIDE;

    bool HasTruce => GameTime.GetServerTimestamp < AvoidWarTime;

    /// <summary>Replaces all data. Values that aren't passed are reset.</summary>
    public void SetData(
        uint coord,
        CityType type,
        string nativeBuildName,
        string alliance,
        string allianceShort,
        int level,
        string playerUID
    )
    {
        SetDataEmpty();
        Coord = coord;
        CityType = type;
        Level = level;
        AllianceName = alliance;
        AllianceShort = allianceShort;
        PlayerUID = playerUID;
        NativeName = type switch
        {
            CityType.CONF_CITY_TYPE_BRIDGE => Bridge,
            CityType.CONF_CITY_TYPE_PORT => Port,
            >= CityType.CONF_CITY_TYPE_C_0
            and <= CityType.CONF_CITY_TYPE_C_3
            or CityType.CONF_CITY_TYPE_ISLAND when playerUID.Length == 0 => City,
            >= CityType.CONF_CITY_TYPE_C_4 and <= CityType.CONF_CITY_TYPE_B when IsNameless(nativeBuildName) =>
                Fortress,
            _ => nativeBuildName,
        };
        // Towns that nobody holds can have names too.
        var hasGivenName =
            NativeName == nativeBuildName
            || NativeName is City or Fortress && nativeBuildName.Length > 0 && !IsNameless(nativeBuildName);
        TranslatableName = hasGivenName ? nativeBuildName : NativeName;
        Name = hasGivenName ? API.ChatDataTool.ProcessBuildName(nativeBuildName) : API.Text.GetUIString(NativeName);

        static bool IsNameless(string name) =>
            name.Length == 0 || API.Text.GetStringPlus(name) == API.Text.GetUIString(AllianceBuilding);
    }

    /// <summary>Copies the progress of the explorers who study the singularity.</summary>
    public void SetStudy(SingularityDataService.SingularityInfo singularity)
    {
        nCurStudyArmyCount = singularity.curPeople;
        nMaxStudyArmyCount = singularity.maxPeople;
        lStudyFinishTime = singularity.finishTimeStamp;
        nCurBuildPercent = singularity.studyPercent;
    }

    /// <summary>
    /// Resets the values of the last building, before <see cref="SetData"/> sets those of the new one.
    /// </summary>
    public new void SetDataEmpty()
    {
        bShowLowDurationEffect = bProtectSCity = false;
        Style = MapCity.ProvinceStyle;
        nCurBuildPercent = 0;
        AvoidState = AvoidWarState.AVOID_WAR_NULL;
        CitySort = eCitySort.None;
        buildingState = BuildingState.Null;
        IsAtWar = false;
        AvoidWarTime = UpgradeTime = AvoidWarCoolTime = AllianceMarshall = AllianceMarshallCoolTime = 0;
        AllianceName = AllianceShort = PlayerUID = PlayerName = "";
        Durability = Level = BuildCurValue = BuildTotalValue = 0;
        lOccupyBeginTime = 0;
        lOccupyEndTime = 0;
        lAbandonTime = WarEnds = lBuildFinishTime = lStudyFinishTime = 0;
        nMaxBuildArmyCount = nCurBuildArmyCount = nMaxStudyArmyCount = nCurStudyArmyCount = 0;
    }
}

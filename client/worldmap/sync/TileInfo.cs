namespace Ordovan.GameLogic.Scene.World;

/// <summary>A tile as the server knows it. All times are the server's, in seconds.</summary>
public sealed partial class TileInfo : TileBase
{
    public TileInfo(
        uint coord,
        float hpPercent,
        short smallTreasureResID,
        int smallTreasureLevel,
        uint buildID,
        CityType cityType,
        string playerName,
        string playerUID,
        string allianceFullName,
        string allianceShortName,
        TileAds tileAds
    )
    {
        Coord = coord;
        HPPercent = hpPercent;
        SmallTreasureResID = smallTreasureResID;
        SmallTreasureLevel = smallTreasureLevel;
        BuildId = buildID;
        CityType = cityType;
        PlayerName = playerName;
        PlayerUID = playerUID;
        AllianceName = allianceFullName;
        AllianceShort = allianceShortName;
        HeldBy = tileAds;
        ReplaceResWithSmallTreasure();
    }

    /// <summary>Creates a free tile.</summary>
    public TileInfo(uint coord)
        : this(
            coord,
            hpPercent: 1,
            smallTreasureResID: 0,
            smallTreasureLevel: 0,
            buildID: 0,
            CityType.CONF_CITY_TYPE_BLOCK,
            playerName: "",
            playerUID: "",
            allianceFullName: "",
            allianceShortName: "",
            TileAds.GRID_BELONG_NULL
        ) { }

    /// <summary>The kind of small treasure on the tile; 0 for none.</summary>
    public short SmallTreasureResID { get; set; }
    public int SmallTreasureLevel { get; set; }

    /// <summary>The relation between the tile's holder and the player.</summary>
    public TileAds HeldBy { get; private set; }

    /// <summary>The packed coordinate of the building that covers the tile; 0 for none.</summary>
    public uint BuildId { get; set; }

    public string AllianceName { get; set; } = "";
    public string PlayerName { get; set; } = "";

    /// <summary>The short name of the holder's alliance; empty for none.</summary>
    public string AllianceShort { get; set; } = "";

    /// <summary>
    /// The server time at which the holder loses the tile that they are giving up. 0 or a past time means that they
    /// keep it, or that the time isn't known.
    /// </summary>
    public long AbandonTime { get; set; }

    /// <summary>
    /// The server time until which a field that the player has won from somebody is protected: nobody can attack it,
    /// and the player can't give it up. 0 for all other tiles.
    /// </summary>
    public long ProtectedUntil { get; set; }

    /// <summary>
    /// Always 0, because this server doesn't send it: the number of armies on the tile in the lower 16 bits, and the
    /// number of other players' garrisons in the upper ones.
    /// </summary>
    public int CoolArmyCount { get; set; }

    /// <summary>The armies on the tile that the player may know about.</summary>
    public List<ArmyPosBase>? armyPosList => WorldMapManager.Instance.mAllArmiesCountDic.GetValueOrDefault(Coord);

    /// <summary>Returns whether there is a treasure on the tile.</summary>
    public bool bTreasureBox() =>
        SmallTreasureResID != 0 && Tables.Get<DynamicResTypeSerializer>()?.bTreasureBox(SmallTreasureResID) == true;

    /// <summary>Shows a treasure on the map instead of the tile's resource, as long as there is one.</summary>
    public void ReplaceResWithSmallTreasure()
    {
        if (WorldMapManager.Instance?.GetTileByDataCoord(ServerX, ServerY) is not { } tile)
            return;
        if (bTreasureBox())
        {
            tile.ReplaceRes(SmallTreasureResID, SmallTreasureLevel);
            Level = SmallTreasureLevel;
            return;
        }
        tile.ResetRes();
        Level = tile.resLevel;
    }

    /// <summary>
    /// Whether somebody holds the tile or a treasure lies there. False below a building, which shows its own mark.
    /// </summary>
    public bool HasOwnMark =>
        CityType == CityType.CONF_CITY_TYPE_BLOCK && (HeldBy != TileAds.GRID_BELONG_NULL || bTreasureBox());

    public override string ToString() =>
        $"Event = {SmallTreasureResID} CityType = {CityType} State = {State} Adscription = {HeldBy} TileX = {ServerX} TileY = {ServerY}";
}

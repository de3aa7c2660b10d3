using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The place that the player has clicked, with what the server says about it, and what it is to the player.
/// </summary>
/// <param name="Tile">The clicked tile.</param>
public sealed record ClickedPlace(Tile Tile)
{
    /// <summary>The server's data about the tile, or null before they have arrived.</summary>
    public TileInfo? Info { get; init; }

    /// <summary>The building on the tile, or null.</summary>
    public WorldBuildInfo? Building { get; init; }

    /// <summary>
    /// What the server says about the guards, the protection and the possible marches. Null before it has answered.
    /// </summary>
    public TileDetailInfo? Detail { get; init; }

    /// <summary>
    /// The state of the alliance's catapult for a shot at this city, or null if the server hasn't sent it.
    /// </summary>
    public CatapultState? Catapult { get; init; }

    /// <summary>
    /// The choice to release this city to other members of the alliance, or to stop that. Null if the server hasn't
    /// sent it.
    /// </summary>
    public ReleaseChoice? ReleaseChoice { get; init; }

    /// <summary>
    /// The marches from a war fort nearby that are possible, to attack or to defend. This server doesn't offer any.
    /// </summary>
    public TileCommand[] MarchesFromWarFort { get; init; } = [];

    /// <summary>
    /// The position of the building, which is the same for all its tiles. If there is no building, the clicked tile.
    /// </summary>
    public IntVector2 Position =>
        Building is { } building ? new(building.ServerX, building.ServerY) : new(Tile.dataX, Tile.dataY);

    public string Name => Building is { } building ? RedeployPanel.GetName(building) : RedeployPanel.GetName(Tile);

    /// <summary>Returns whether the server allows this action, according to the tile's details.</summary>
    public bool IsAllowed(TileState action) => Detail?.Allows(action) == true;

    // ---------- the holder

    public static bool IsOwnAlliance(string alliance) => alliance.Length > 0 && alliance == API.Role.GuildName;

    /// <summary>Whether the building belongs to the player's alliance or to one of its members.</summary>
    public bool IsBuildingOfAlliance => Building is { } building && IsOwnAlliance(building.AllianceName);

    public bool IsOwnBuilding => Building?.PlayerUID == API.Role.UniqueId;

    /// <summary>The player's city or outpost, or null.</summary>
    public IOwnCity? OwnCity =>
        Building is { } city ? API.DataService.Running<CityInfoService>()?.FindAt(city.ServerX, city.ServerY) : null;

    public bool IsOutpost => OwnCity is { Sort: eCitySort.FuShuCity };

    /// <summary>The player's field, or null.</summary>
    public PlayerGridInfo? OwnField =>
        API.DataService.Running<PlayerGridInfoService>()?.GetGridInfoByPos(Tile.dataX, Tile.dataY);

    /// <summary>The player's estate, or null.</summary>
    public PersonalBuildRecordData? OwnEstate =>
        Building is { } build
            ? API.DataService.Running<PersonalBuildDataService>()?.GetPersonalData(build.ServerX, build.ServerY)
            : null;

    /// <summary>
    /// Whether another player or alliance holds the place. Until the server has answered, assume that one does.
    /// </summary>
    public bool IsHeldByOthers
    {
        get
        {
            if (Detail is not { } detail)
                return true;
            if (detail.Holder.Length > 0)
                return detail.Holder != API.Role.Name;
            return detail.Alliance.Length > 0 && !IsOwnAlliance(detail.Alliance);
        }
    }

    /// <summary>
    /// Whether the holder is secret. While the island is open, this is so for all places there except the player's own.
    /// </summary>
    public bool IsHolderSecret => Detail?.Holder != API.Role.Name && Island.IsHidden(Tile.dataX, Tile.dataY);

    // ---------- the guards of the game

    /// <summary>
    /// The id of the army with which the game guards the place; 0 for none. Several copies of this army can stand
    /// guard. A player's building outside of a city has the guards of its land.
    /// </summary>
    public int GuardArmy =>
        Building is { } building && !building.CityType.IsPrivateBuilding()
            ? DSerMgr.Ins.GetCityNpcRandConfigId((int)building.CityType, building.Level)
            : DSerMgr.Ins.GetGridNpcRandConfigId(Tile.resId, Tile.resLevel);

    /// <summary>
    /// The number of soldiers in each army with which the game guards the place, or 0 if there are no guards.
    /// </summary>
    public int Soldiers => Tables.Get<npc_army_confSerializer>()?.GetNpcArmy(GuardArmy)?.Soliders ?? 0;

    // ---------- what happens there

    /// <summary>
    /// The server time at which the holder loses the place that they are giving up; 0 if they keep it.
    /// </summary>
    public long AbandonTime => OwnField?.mAbandonTime ?? OwnCity?.Abandon ?? Info?.AbandonTime ?? 0;

    /// <summary>
    /// Whether nobody can attack the place now. This is also true for a field that has just been taken from a player.
    /// </summary>
    public bool HasTruce => Detail?.TruceEnds > GameTime.GetServerTimestamp;

    /// <summary>Whether the alliance is currently called to this province.</summary>
    public bool IsRallyPoint => Detail?.RallyEnds > GameTime.GetServerTimestamp;

    public DTradeHouseBaseDataInfo? TradeHouse => Building is null ? null : TradePlaces.FindAt(Position);

    /// <summary>The first trade whose fleet waits at this trade house until its goods are paid, or null.</summary>
    public TradeHouseTaskData? UnpaidTrade =>
        TradeHouse is { } house
            ? API
                .DataService.Running<VivuzovedTradeDataService>()
                ?.tradeHouseTaskRecord.Data.Find(trade => trade.TargetTradeID == house.TradeID && trade.IsUnpaid)
            : null;

    // ---------- the kind of place

    /// <summary>
    /// Whether the tile is open ground or has crops of the lowest level, but no better resource and no treasure.
    /// </summary>
    bool IsPoor => Tile is { resId: <= (int)ResType.RESOURCE_TYPE_CROP, resLevel: <= 1 };

    /// <summary>What the place is to the player, which decides the buttons on the card.</summary>
    public PlaceKind Kind
    {
        get
        {
            if (Building is null && IsPoor)
            {
                var ground = Tile.GetTerrainType();
                if (
                    Tile.areaID == 0 && ground != LayerSetting.TypeEnum.DepthSea
                    || ground == LayerSetting.TypeEnum.Lake
                )
                    return PlaceKind.RiverOrLake;
                if (ground == LayerSetting.TypeEnum.DepthSea)
                    return PlaceKind.LandForForts;
            }
            return Building?.CityType switch
            {
                { } type when type.IsPrivateBuilding() => PlaceKind.EstateOrTradeHouse,
                { } type when type.IsFort() => IsBuildingOfAlliance ? PlaceKind.FortOfAlliance : PlaceKind.OtherPlace,
                >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_S or CityType.CONF_CITY_TYPE_ISLAND =>
                    GetKindOfCity(Building),
                CityType.CONF_CITY_TYPE_BRIDGE or CityType.CONF_CITY_TYPE_PORT => IsOwnBuilding || IsBuildingOfAlliance
                    ? PlaceKind.OwnCrossing
                    : PlaceKind.OtherPlace,
                { } type when type.IsWonder() => IsBuildingOfAlliance
                    ? PlaceKind.WonderOfAlliance
                    : PlaceKind.OtherWonder,
                _ => KindOfLand,
            };
        }
    }

    PlaceKind GetKindOfCity(WorldBuildInfo city)
    {
        if (IsOwnBuilding && OwnCity is { } ownCity)
            return ownCity.Sort switch
            {
                eCitySort.MainCity => PlaceKind.OwnMainCity,
                eCitySort.SubCity => PlaceKind.OwnBranchCity,
                _ => PlaceKind.OwnOutpost,
            };
        var isFamous = city.CityType == CityType.CONF_CITY_TYPE_S;
        // On the island even members of the same alliance are enemies.
        if (IsBuildingOfAlliance && !Island.IsHidden(city.ServerX, city.ServerY))
            return isFamous ? PlaceKind.FamousCityOfAlliance : PlaceKind.AllysCity;
        if (city.PlayerUID.Length > 0 || city.AllianceName.Length > 0)
            return PlaceKind.StrangersCity;
        if (isFamous)
            return PlaceKind.FreeFamousCity;
        return RuinsHours.CanCityMoveTo((int)city.CityType) ? PlaceKind.FreeMidsizeTown : PlaceKind.FreeTown;
    }

    /// <summary>The kind of the place if there is no building.</summary>
    public PlaceKind KindOfLand
    {
        get
        {
            if (OwnField is not null)
                return PlaceKind.OwnField;
            switch (Info?.HeldBy)
            {
                case TileAds.GRID_BELONG_SELF:
                    return PlaceKind.OwnField;
                case TileAds.GRID_BELONG_ALLIANCE:
                    return IsForAlliances && IsOwnAlliance(Info.AllianceName)
                        ? PlaceKind.FieldOfAlliance
                        : PlaceKind.AllysField;
                case null or TileAds.GRID_BELONG_NULL:
                    return IsOpenToForts ? PlaceKind.LandForForts : PlaceKind.OtherPlace;
                default:
                    return PlaceKind.StrangersField;
            }
        }
    }

    /// <summary>
    /// Whether only alliances can hold the tile, as with veins of gold and the yards where soldiers are trained.
    /// </summary>
    public bool IsForAlliances =>
        Tables.Get<ResourcesBlockSerializer>()?.GetRessourceInfo(Tile.resId, Tile.resLevel)?.IsForAlliances == true;

    /// <summary>
    /// Whether the player's alliance can build here. It can everywhere at sea, except in the fog, where tiles have no
    /// card. On land, the area must belong to the player or the alliance, and its province must have no ruins, because
    /// battles take place there.
    /// </summary>
    public bool IsOpenToForts =>
        Tile.GetTerrainType() == LayerSetting.TypeEnum.DepthSea
        || API.DataService.Running<WorldRegionService>()?.IsHeldByOwnSide(Tile.areaID) == true
            && !Ruins.ContainsInAnyEra(WorldMapManager.ProvinceOf(Tile.areaID));
}

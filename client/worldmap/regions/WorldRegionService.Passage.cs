namespace Ordovan.GameLogic.Service;

// The areas that marches can pass, from what the client knows about the land. The rules are in <see
// cref="LandRights"/>.
public sealed partial class WorldRegionService
{
    /// <summary>
    /// Provinces through which the alliance may march, because it holds the famous city there or has bought passage.
    /// </summary>
    readonly HashSet<int> heldOrBoughtProvinces = [];

    /// <summary>Provinces where the alliance has a finished building.</summary>
    readonly HashSet<int> provincesWithBase = [];

    /// <summary>
    /// Provinces that everybody can pass, because nobody holds their famous city. Null until the map has been shown.
    /// </summary>
    UnoccupyFamousCityRecord? freeProvinces;

    static AncientCountrySerializer? mAcSer => Tables.Get<AncientCountrySerializer>();

    // ---------- lookups

    /// <summary>Returns whether the player's armies are allowed to pass a tile.</summary>
    public bool CanPass(int x, int y) =>
        FindArea(x, y) is { } area && CanPassInTheArea(area, GetLandTypes(area.parent), allowUnoccupied: true);

    /// <summary>
    /// Returns whether the player's alliance would need a right to pass the province of an area, and doesn't have it.
    /// </summary>
    public bool NeedsPassage(int areaID) =>
        GetArea(areaID) is { } area
        && !IsOpenToAll(area.parent)
        && freeProvinces?.Contains(area.parent) != true
        && !heldOrBoughtProvinces.Contains(area.parent);

    /// <summary>
    /// Returns whether the alliance can pass the province of an area because it has bought passage. In this case
    /// somebody else holds the province's famous city.
    /// </summary>
    public bool HasBoughtPassage(int areaID) =>
        GetArea(areaID) is { } area
        && heldOrBoughtProvinces.Contains(area.parent)
        && RealmSource.Realm.FamousCities.TryGetValue(area.parent, out var famousCity)
        && HeldBy(famousCity) == RegionAds.Other;

    /// <summary>Returns whether the alliance's rights let its armies pass an area.</summary>
    /// <param name="bWithUnoccupyFamousRecord">Whether areas are also open if nobody holds the famous city of their
    /// province.</param>
    public bool CanPassInTheArea(int areaID, bool bWithUnoccupyFamousRecord) =>
        GetArea(areaID) is { } area && CanPassInTheArea(area, GetLandTypes(area.parent), bWithUnoccupyFamousRecord);

    static Area? FindArea(int x, int y)
    {
        if (WorldMapManager.Instance.GetArea(x, y) is { } area)
            return area;
        LogHelper.LogError("Area is null at x = ", x, ",y = ", y);
        return null;
    }

    bool CanPassInTheArea(Area area, List<LandType> land, bool allowUnoccupied) =>
        GetRights(area, land, allowUnoccupied).IsGranted;

    LandRights GetRights(Area area, List<LandType> land, bool allowUnoccupied)
    {
        var holder = HeldBy(area.index) switch
        {
            RegionAds.Ally when Island.IsProvinceHidden(area.parent) => LandHolder.HiddenFriend,
            RegionAds.Ally or RegionAds.Mine => LandHolder.OwnSide,
            RegionAds.Other => LandHolder.Stranger,
            _ => LandHolder.Nobody,
        };
        return new(holder, AreaKind.IsGreat((byte)area.type))
        {
            IsBesideGreatCity = AreaKind.IsGreat((byte)GetAreaForRights(area).type),
            IsSheltered = LandTypes.AreSheltered(land),
            IsFamousCityFree = allowUnoccupied && freeProvinces?.Contains(area.parent) == true,
            IsHeldOrBought = heldOrBoughtProvinces.Contains(area.parent),
            HasAllianceBase = provincesWithBase.Contains(area.parent),
        };
    }

    /// <summary>
    /// Returns the land beside a bridge or a port, because the same rights apply to them. Any other area, or a port
    /// without such land in its province, is returned as it is.
    /// </summary>
    static Area GetAreaForRights(Area area)
    {
        if (area.type is not (AreaType.M or AreaType.N))
            return area;
        foreach (var index in area.neightbors)
            if (
                GetArea(index) is { type: >= AreaType.C_0 and <= AreaType.C_4 or AreaType.L } neighbour
                && neighbour.parent == area.parent
            )
                return neighbour;
        return area;
    }

    // ---------- areas open to routes

    public void UpdateAreaBlock(int areaID)
    {
        if (GetArea(areaID) is { } area)
            UpdateBlocks(area.parent, [area]);
    }

    /// <summary>
    /// Opens the areas of a province to marches, or closes them, by the rights of the player's alliance.
    /// </summary>
    public void UpdateProvinceBlocks(int provinceRegionID) =>
        UpdateBlocks(provinceRegionID, GetAreas(provinceRegionID));

    void UpdateAllBlocks()
    {
        foreach (var (province, areas) in MapResInitManager.INSTANCE.GetTileMapData()?.subRegion2Areas ?? [])
            UpdateBlocks(province, areas);
    }

    void UpdateBlocks(int province, List<Area> areas)
    {
        var land = GetLandTypes(province);
        var isOwnBeginning = LandTypes.IsBeginningOf(
            API.Role.AncientID,
            land,
            mAcSer?.GetInfoByRegion(province)?.AncientID ?? []
        );
        var isOpenToAll = IsOpenToAll(province);
        foreach (var area in areas)
        {
            var rights = GetRights(area, land, allowUnoccupied: true) with
            {
                IsOpenByEra = isOpenToAll,
                IsHomeOfNewPlayers = isOwnBeginning,
            };
            area.SetBlock(!rights.CanPass);
        }
    }

    /// <summary>
    /// Returns whether everybody can pass a province, either in the current era or because it belongs to the ruins.
    /// </summary>
    static bool IsOpenToAll(int province) =>
        (int)(API.DataService.Running<WorldTrendDataService>()?.CurAgeId ?? 0)
            < Tables.Get<RegionThroughSerializer>()?.GetRegionThroughInfo(province)?.NPCPassEra
        || Ruins.ContainsInAnyEra(province);

    /// <summary>Returns the types of a province's land, such as neutral or new land.</summary>
    public static List<LandType> GetLandTypes(int province)
    {
        if (mAcSer is not { } nations)
            return [];
        nations.GetLandType(province, out var land);
        return land;
    }

    /// <summary>Opens areas to marches, or closes them, when a new era begins.</summary>
    void OnWorldTrendChange(ObjectEvent e) => UpdateAllBlocks();

    // ---------- rights of the alliance

    void QueryRegionPathInfo()
    {
        Helper.Net.Send(MarchOrders.CS_MSG_GUILD_PASS_INFO);
        if (API.Role.GuildName.Length > 0)
            Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_PART_REGION_ROUTE, new WideText(API.Role.GuildName));
        if (freeProvinces is null)
        {
            freeProvinces = new();
            freeProvinces.RegistCallback(
                (_, _, city, _) =>
                {
                    if (city is not null)
                        UpdateProvinceBlocks(city.RegionID);
                }
            );
        }
        freeProvinces.QueryData();
    }

    void ReceivePassage()
    {
        Receive<ProvinceList>(MarchAnswers.SC_MSG_GUILD_PASS_INFO, AddPassages);
        Receive<ProvinceList>(MarchAnswers.SC_MSG_GUILD_ADD_PASS, AddPassages);
        Receive<ProvinceList>(MarchAnswers.SC_MSG_GUILD_DEL_PASS, list =>
            UpdatePassages(list, heldOrBoughtProvinces.Remove)
        );
        Receive<ProvinceList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_PART_REGION_ROUTE, list =>
            UpdatePassages(list, provincesWithBase.Add)
        );
        Receive<ProvinceList>(AllianceAnswers.SC_GUILD_REMOVE_GUILD_PART_REGION_ROUTE, list =>
            UpdatePassages(list, provincesWithBase.Remove)
        );
    }

    void AddPassages(ProvinceList list)
    {
        var table = Tables.Get<PriorityBornRegionSer>();
        // Alliances get no passage through desolate provinces. The table marks no province as desolate yet.
        UpdatePassages(list, province =>
            table?.GetInfoByRegionID(province)?.RegionStatus
                != PriorityBornRegionInfo.RegionStatusEnum.RegionStatus_DESOLATE
            && heldOrBoughtProvinces.Add(province)
        );
    }

    /// <summary>
    /// Changes which provinces the alliance can pass, and updates the areas of those that have changed.
    /// </summary>
    /// <param name="update">Adds or removes a province. Returns false if that changes nothing.</param>
    void UpdatePassages(ProvinceList list, Func<int, bool> update)
    {
        foreach (var province in list.Provinces)
            if (update(province))
                UpdateProvinceBlocks(province);
    }

    void ClearPassage()
    {
        heldOrBoughtProvinces.Clear();
        provincesWithBase.Clear();
        freeProvinces?.Clear();
    }
}

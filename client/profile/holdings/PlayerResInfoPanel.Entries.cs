using static Ordovan.GameLogic.UI.PlayerInfoHelper;

namespace Ordovan.GameLogic.UI;

// Creates the entries of the list from the server's data about cities, tiles and buildings.
public sealed partial class PlayerResInfoPanel
{
    const int MaxOtherHoldings = 60;
    const int NoTime = -1;
    const int FirstSpecialResource = 9;
    const string GoldMine = "Res_15"; // "Gold mine"

    readonly List<LandresInfo>[] mResDataDic =
    [
        .. Enumerable.Range(0, MAX_RES_SUMS).Select(static _ => new List<LandresInfo>()),
    ];

    /// <summary>The kinds of holdings whose entries <see cref="InitLandData"/> creates again.</summary>
    static readonly LandInfoType[] landKinds =
    [
        LandInfoType.SpecialRes,
        LandInfoType.Food,
        LandInfoType.Wood,
        LandInfoType.Iron,
        LandInfoType.Stone,
        LandInfoType.BaseLand,
        LandInfoType.PerBuild,
    ];

    List<LandresInfo> ListOf(LandInfoType kind) => mResDataDic[(int)kind];

    public void InitSubCityData(List<City>? subList)
    {
        ListOf(LandInfoType.SubCity).Clear();
        foreach (var city in subList ?? [])
            if (!city.nMainCity)
                Add(LandInfoType.SubCity, city.strName, city.Level, city.nPosX, city.nPosY);
    }

    public void InitAttachCityData(List<ExtraCity>? attachList)
    {
        ListOf(LandInfoType.AttachCity).Clear();
        foreach (var city in attachList ?? [])
            Add(LandInfoType.AttachCity, city.CityName, city.Level, city.PosX, city.PosY, city.Abandon);
    }

    public void InitOtnerData(List<LinkObj>? attachList)
    {
        ListOf(LandInfoType.Other).Clear();
        foreach (var linked in attachList ?? [])
            Add(
                LandInfoType.Other,
                API.UITools.GetBuildName((CityType)linked.nType),
                linked.Level,
                linked.nPosX,
                linked.nPosY
            );
    }

    public void InitLandData(List<PlayerGridInfo>? landList)
    {
        foreach (var kind in landKinds)
            ListOf(kind).Clear();
        var blocks = Tables.Get<ResourcesBlockSerializer>();
        foreach (var tile in landList ?? [])
        {
            if (tile.mCityType != 0)
                continue;
            var name = blocks?.GetBlockName(tile.mResType, tile.mLevel) ?? "";
            var kind = GetKind(tile.mResType, name);
            if (kind == LandInfoType.BaseLand && HasPersonalBuildByPos(tile.mX, tile.mY))
                continue;
            Add(
                kind,
                name.Length > 0 ? PlayerNames.Key(name) : "UI_Holdings_Plain",
                tile.mLevel,
                tile.mX,
                tile.mY,
                tile.mAbandonTime,
                tile.mDelayedTime,
                tile.GetSumYield()
            );
        }
        AddBuildings();
        ShowResCountInfo();
        ShowResGridByToggle();
    }

    static LandInfoType GetKind(int resType, string name) =>
        resType switch
        {
            0 => LandInfoType.BaseLand,
            2 => LandInfoType.Wood,
            3 => LandInfoType.Iron,
            4 => LandInfoType.Stone,
            >= FirstSpecialResource when name != GoldMine => LandInfoType.SpecialRes,
            _ => LandInfoType.Food,
        };

    /// <summary>
    /// Adds the player's buildings. A building on a resource field changes the entry of that field. Other buildings get
    /// entries of their own.
    /// </summary>
    void AddBuildings()
    {
        if (Tables.Get<DPersonalBuildInfoSer>() is not { } table)
            return;
        foreach (var building in API.DataService.Get<PersonalBuildDataService>()?.perBuildRecord?.Data ?? [])
        {
            if (table.GetBuildConfig(building.Type) is not { } row)
                continue;
            var (x, y) = PackedTile.Unpack(building.Coord);
            var kind = GetKind(row);
            if (kind == LandInfoType.None)
                continue;
            if (kind != LandInfoType.PerBuild && Find(kind, x, y) is { } field)
                ApplyBuilding(field, building);
            else if (kind is LandInfoType.PerBuild or LandInfoType.SpecialRes)
                Add(
                    kind,
                    building.BuildName,
                    building.BuildLevel,
                    x,
                    y,
                    abandon: building.lAbandonTime,
                    delayed: building.lOccupyEndTime,
                    yield: row.GetLvInfo(building.BuildLevel)?.ResInc ?? 0,
                    upgrade: building.lUpgradeTime,
                    finish: building.lBuildFinishTime,
                    cancelDestroy: kind == LandInfoType.PerBuild
                );
        }
    }

    static LandInfoType GetKind(DPersonalBuildInfo row) =>
        row.BuildingType switch
        {
            PersonalBuildingType.PBT_RES => row.BuildGridType is >= 1 and <= 4
                ? LandInfoType.Food + row.BuildGridType - 1
                : LandInfoType.None,
            PersonalBuildingType.PBT_SPECIAL_RES => LandInfoType.SpecialRes,
            _ => LandInfoType.PerBuild,
        };

    static void ApplyBuilding(LandresInfo field, PersonalBuildRecordData building)
    {
        field.mResName = building.BuildName;
        field.mLevel = building.BuildLevel;
        field.mUpradeTime = building.lUpgradeTime;
        field.mAbandonTime = building.lAbandonTime;
        field.mFinishTime = building.lBuildFinishTime;
        field.mbCancelDestroyPersonal = true;
    }

    static bool HasPersonalBuildByPos(int x, int y) =>
        API.DataService.Get<PersonalBuildDataService>()?.GetPersonalData(x, y) is not null;

    LandresInfo? Find(LandInfoType kind, int x, int y) => ListOf(kind).Find(entry => entry.EqualCoord(x, y));

    void Add(
        LandInfoType kind,
        string name,
        int level,
        int x,
        int y,
        long abandon = NoTime,
        long delayed = NoTime,
        long yield = 0,
        long upgrade = NoTime,
        long finish = NoTime,
        bool cancelDestroy = false
    )
    {
        var entry = new LandresInfo();
        var region = WorldMapManager.Instance.GetRegionCityName(x, y);
        entry.Init(name, level, kind, x, y, region, abandon, delayed, yield, upgrade, finish, cancelDestroy);
        ListOf(kind).Add(entry);
    }

    void ShowResCountInfo()
    {
        for (var kind = LandInfoType.SubCity; kind <= LandInfoType.PerBuild; kind++)
            mlbSumsArray[(int)kind].text =
                ListOf(kind).Count
                + kind switch
                {
                    LandInfoType.SubCity => "/" + API.Role.PartCityMaxCount,
                    LandInfoType.AttachCity => "/" + API.Role.ExtraCityMaxCount,
                    LandInfoType.Other => "/" + MaxOtherHoldings,
                    _ => "",
                };
    }

    // ---------- abandoning land

    public void RefreshAbandonTimeData(PlayerGridInfo gridInfo)
    {
        var name = gridInfo.mResType == (int)ResType.RESOURCE_TYPE_FISH ? GoldMine : "";
        ResetListAbandonTime(GetKind(gridInfo.mResType, name), gridInfo.mX, gridInfo.mY, gridInfo.mAbandonTime);
    }

    public void RefreshAbandonTimeData(LandresInfo info) =>
        ResetListAbandonTime(LandInfoType.AttachCity, info.mCoordX, info.mCoordY, info.mAbandonTime);

    void ResetListAbandonTime(LandInfoType kind, int x, int y, long time)
    {
        if (Find(kind, x, y) is { } entry)
            entry.ResetTimeData(time);
        else
            LogHelper.LogError("cannot find abandon land!!! x:", x, "  y:", y);
    }
}

using static Ordovan.GameLogic.UI.PlayerInfoHelper;

namespace Ordovan.GameLogic.UI;

// Creates the entries of the list from the server's data about cities, tiles and buildings.
public sealed partial class PlayerResInfoPanel
{
    /// <summary>The maximum that the list shows for alliance buildings. The server doesn't check it.</summary>
    const int MaxOtherHoldings = 60;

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

    /// <summary>Lists the player's cities, except for the main city.</summary>
    public void InitSubCityData(List<City>? subList)
    {
        ListOf(LandInfoType.SubCity).Clear();
        foreach (var city in subList ?? [])
            if (!city.nMainCity)
                Add(
                    new()
                    {
                        mInfoType = LandInfoType.SubCity,
                        mResName = city.strName,
                        mLevel = city.Level,
                        mCoordX = city.nPosX,
                        mCoordY = city.nPosY,
                    }
                );
    }

    /// <summary>Lists the player's outposts.</summary>
    public void InitAttachCityData(List<ExtraCity>? attachList)
    {
        ListOf(LandInfoType.AttachCity).Clear();
        foreach (var city in attachList ?? [])
            Add(
                new()
                {
                    mInfoType = LandInfoType.AttachCity,
                    mResName = city.CityName,
                    mLevel = city.Level,
                    mCoordX = city.PosX,
                    mCoordY = city.PosY,
                    mAbandonTime = city.Abandon,
                }
            );
    }

    /// <summary>Lists the alliance buildings that the player has founded.</summary>
    public void InitOtnerData(List<LinkObj>? attachList)
    {
        ListOf(LandInfoType.Other).Clear();
        foreach (var linked in attachList ?? [])
            Add(
                new()
                {
                    mInfoType = LandInfoType.Other,
                    mResName = API.UITools.GetBuildName((CityType)linked.nType),
                    mLevel = linked.Level,
                    mCoordX = linked.nPosX,
                    mCoordY = linked.nPosY,
                }
            );
    }

    /// <summary>
    /// Lists the player's tiles and buildings by their kinds, and shows all holdings. So call it last when several
    /// kinds have changed. Tiles with one of the player's buildings aren't listed as plain land.
    /// </summary>
    public void InitLandData(List<PlayerGridInfo>? landList)
    {
        foreach (var kind in landKinds)
            ListOf(kind).Clear();
        var blocks = Tables.Get<ResourcesBlockSerializer>();
        foreach (var tile in landList ?? [])
        {
            // Cities have entries of their own. The server doesn't list any here yet.
            if (tile.mCityType != 0)
                continue;
            var kind = GetKind(tile);
            if (kind == LandInfoType.BaseLand && HasPersonalBuildByPos(tile.mX, tile.mY))
                continue;
            var name = blocks?.GetBlockName(tile.mResType, tile.mLevel) ?? "";
            Add(
                new()
                {
                    mInfoType = kind,
                    mResName = name.Length > 0 ? PlayerNames.Key(name) : "UI_Holdings_Plain",
                    mLevel = tile.mLevel,
                    mCoordX = tile.mX,
                    mCoordY = tile.mY,
                    mAbandonTime = tile.mAbandonTime,
                    mDelayedTime = tile.ProtectedUntil,
                    mLYield = tile.GetSumYield(),
                }
            );
        }
        AddBuildings();
        ShowResCountInfo();
        ShowResGridByToggle();
    }

    static LandInfoType GetKind(PlayerGridInfo tile) =>
        (ResType)tile.mResType switch
        {
            ResType.RESOURCE_TYPE_LEVEL1 => LandInfoType.BaseLand,
            ResType.RESOURCE_TYPE_WOOD => LandInfoType.Wood,
            ResType.RESOURCE_TYPE_METAL => LandInfoType.Iron,
            ResType.RESOURCE_TYPE_STONE => LandInfoType.Stone,
            _ => tile.HasSpecialResource ? LandInfoType.SpecialRes : LandInfoType.Food,
        };

    /// <summary>
    /// Adds the player's buildings. A building on a resource field changes the entry of that field. Other buildings get
    /// entries of their own.
    /// </summary>
    void AddBuildings()
    {
        if (Tables.Get<DPersonalBuildInfoSer>() is not { } table)
            return;
        foreach (var building in API.DataService.Running<PersonalBuildDataService>()?.perBuildRecord?.Data ?? [])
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
                    new()
                    {
                        mInfoType = kind,
                        mResName = building.BuildName,
                        mLevel = building.BuildLevel,
                        mCoordX = x,
                        mCoordY = y,
                        mAbandonTime = building.lAbandonTime,
                        mDelayedTime = building.lOccupyEndTime,
                        mLYield = row.GetLvInfo(building.BuildLevel)?.ResInc ?? 0,
                        mUpradeTime = building.lUpgradeTime,
                        mFinishTime = building.lBuildFinishTime,
                        LosesOnlyBuilding = kind == LandInfoType.PerBuild,
                    }
                );
        }
    }

    static LandInfoType GetKind(DPersonalBuildInfo row) =>
        row.BuildingType switch
        {
            PersonalBuildingType.PBT_RES => (ResType)row.BuildGridType switch
            {
                ResType.RESOURCE_TYPE_CROP => LandInfoType.Food,
                ResType.RESOURCE_TYPE_WOOD => LandInfoType.Wood,
                ResType.RESOURCE_TYPE_METAL => LandInfoType.Iron,
                ResType.RESOURCE_TYPE_STONE => LandInfoType.Stone,
                _ => LandInfoType.None,
            },
            // The game has no such buildings at the moment.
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
        field.LosesOnlyBuilding = true;
    }

    /// <summary>Returns whether one of the player's own buildings stands here.</summary>
    static bool HasPersonalBuildByPos(int x, int y) =>
        API.DataService.Running<PersonalBuildDataService>()?.GetPersonalData(x, y) is not null;

    LandresInfo? Find(LandInfoType kind, int x, int y) => ListOf(kind).Find(entry => entry.EqualCoord(x, y));

    /// <summary>Adds an entry to the list of its kind, and fills in what depends on its place.</summary>
    void Add(LandresInfo entry)
    {
        entry.mRegionName = WorldMapManager.ProvinceKeyAt(entry.mCoordX, entry.mCoordY);
        entry.mbCanUpgrade = entry.CanUpgrade();
        ListOf(entry.mInfoType).Add(entry);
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
}

namespace Ordovan.GameLogic.Net;

/// <summary>
/// One of the player's cities, with its properties and tables. Changes of the tables are sent as global events, whose
/// last value is the city's id.
/// </summary>
public sealed class VirtualCityObject : VirtualObject
{
    readonly List<IVirtualTable> tables = [];
    readonly List<EventDefine> announced = [];

    public VirtualCityObject(string uid)
        : base(uid)
    {
        RegisterRecord(RecordNameDefine.RECORDNAME_UNLOCK_AREA, () => new UnlockAreaRecord());
        RegisterRecord(RecordNameDefine.RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE, () => new InnerCityBuildingRecord());
        RegisterRecord(RecordNameDefine.RECORDNAME_BUILD_QUEUE, () => new InnerCityBuildQueueRecord());
        RegisterRecord(RecordNameDefine.BUILDING_RECRUIT_RECORD, () => new BuildingRecruitRecord());
        RegisterRecord(RecordNameDefine.RECORDNAME_CITY_RESOURCE_REC, () => new CityResourceRecord());
        RegisterRecord(RecordNameDefine.RECORDNAME_MARKETRECORD, () => new MarketGoodRecord());
        RegisterRecord(RecordNameDefine.RECORDNAME_UNLOCKLINEREC, () => new UnlockLineRecord());
        RegisterRecord(RecordNameDefine.RECORDNAME_CITY_ARMY_REC, () => new CityArmyRecord());
        RegisterRecord(RecordNameDefine.RECORDNAME_TRANSFER_ARMY_REC, () => new TransferArmyRecord());
        RegisterRecord(RecordNameDefine.RECORDNAME_CITY_Base_REC, () => new CityBaseResourceRecord());
    }

    public override string GetObjectType() => VirtualObjectFactory.CityNpc;

    // These are null until the server has sent the table.
    public UnlockAreaRecord? GetUnlockAreaRecord => Table<UnlockAreaRecord>(RecordNameDefine.RECORDNAME_UNLOCK_AREA);
    public InnerCityBuildingRecord? GetBuildingRecord =>
        Table<InnerCityBuildingRecord>(RecordNameDefine.RECORDNAME_BUILD_CONSTRUCT_AND_UPGRADE);
    public InnerCityBuildQueueRecord? GetInnerCityBuildQueueRecord =>
        Table<InnerCityBuildQueueRecord>(RecordNameDefine.RECORDNAME_BUILD_QUEUE);
    public BuildingRecruitRecord? GetBuildingRecruitRecord =>
        Table<BuildingRecruitRecord>(RecordNameDefine.BUILDING_RECRUIT_RECORD);
    public CityResourceRecord? GetCityResourceRecord =>
        Table<CityResourceRecord>(RecordNameDefine.RECORDNAME_CITY_RESOURCE_REC);
    public MarketGoodRecord? GetMarketGoodRecord => Table<MarketGoodRecord>(RecordNameDefine.RECORDNAME_MARKETRECORD);
    public UnlockLineRecord? GetUnlockLineRecord => Table<UnlockLineRecord>(RecordNameDefine.RECORDNAME_UNLOCKLINEREC);
    public CityArmyRecord? GetCityArmyRecord => Table<CityArmyRecord>(RecordNameDefine.RECORDNAME_CITY_ARMY_REC);
    public TransferArmyRecord? GetTransferArmyRecord =>
        Table<TransferArmyRecord>(RecordNameDefine.RECORDNAME_TRANSFER_ARMY_REC);
    public CityBaseResourceRecord? CityBaseResRecord =>
        Table<CityBaseResourceRecord>(RecordNameDefine.RECORDNAME_CITY_Base_REC);

    T? Table<T>(string name)
        where T : class => FindRecord(name) as T;

    /// <summary>How often the player has changed the goods of the city's market today.</summary>
    public int MarketFreshCount => Int("MarketRefresh");

    /// <summary>By how much the city trains infantry faster, in ten-thousandths.</summary>
    public int InfRecruitSpeedAdd => Int("InfRecruitSpeedAdd");

    /// <summary>By how much infantry costs less in the city, in ten-thousandths.</summary>
    public int InfRecruitCostRed => Int("InfRecruitCostRed");

    /// <summary>By how much the city trains cavalry faster, in ten-thousandths.</summary>
    public int CavRecruitSpeedAdd => Int("CavRecruitSpeedAdd");

    /// <summary>By how much cavalry costs less in the city, in ten-thousandths.</summary>
    public int CavRecruitCostRed => Int("CavRecruitCostRed");

    /// <summary>By how much the city trains archers faster, in ten-thousandths.</summary>
    public int ArcRecruitSpeedAdd => Int("ArcRecruitSpeedAdd");

    /// <summary>By how much archers cost less in the city, in ten-thousandths.</summary>
    public int ArcRecruitCostRed => Int("ArcRecruitCostRed");

    /// <summary>By how many infantry soldiers buffs raise the maximum of the city's reserves.</summary>
    public int InfRecruitExtLimit => Int("InfRecruitExtLimit");

    /// <summary>By how many cavalry soldiers buffs raise the maximum of the city's reserves.</summary>
    public int CavRecruitExtLimit => Int("CavRecruitExtLimit");

    /// <summary>By how many archers buffs raise the maximum of the city's reserves.</summary>
    public int ArcRecruitExtLimit => Int("ArcRecruitExtLimit");

    /// <summary>The server time at which the market gets new goods. In the past if all goods are sold.</summary>
    public long MarketOpenTime
    {
        get
        {
            var time = 0L;
            QueryPropInt64("MarketToTime", ref time);
            return time;
        }
    }

    int Int(string name)
    {
        var value = 0;
        QueryPropInt(name, ref value);
        return value;
    }

    /// <summary>Returns how many soldiers of a class in the city have no army.</summary>
    public long CountReserves(SoldierClass soldierClass) => GetCityResourceRecord?.GetReserves(soldierClass).Count ?? 0;

    /// <summary>Returns how many reserves of a class the city's camps can hold.</summary>
    public long GetReserveCapacity(SoldierClass soldierClass) =>
        (GetCityResourceRecord?.GetReserves(soldierClass).Max ?? 0) + GetCampBonuses(soldierClass).Capacity;

    public CampBonuses GetCampBonuses(SoldierClass soldierClass) =>
        soldierClass switch
        {
            SoldierClass.Infantry => new(InfRecruitSpeedAdd, InfRecruitCostRed, InfRecruitExtLimit),
            SoldierClass.Cavalry => new(CavRecruitSpeedAdd, CavRecruitCostRed, CavRecruitExtLimit),
            _ => new(ArcRecruitSpeedAdd, ArcRecruitCostRed, ArcRecruitExtLimit),
        };

    /// <summary>Returns whether this is the player's main city.</summary>
    public bool MainCity() => GetUID() == API.Role.MainCityUID;

    public override void Create()
    {
        AddTable(GetUnlockAreaRecord, EventDefine.UnLockAreaRecord_Change);
        AddTable(GetBuildingRecord, EventDefine.BuildingRecord_Change);
        AddTable(GetInnerCityBuildQueueRecord, EventDefine.BuildQueueRecord_Change, (args, slot) =>
            args.AddInt(slot.mBlankID)
        );
        AddTable(GetBuildingRecruitRecord, EventDefine.BuildingRecruitRecord_Change, (args, recruit) =>
            args.AddObject(recruit)
        );
        AddTable(GetMarketGoodRecord, EventDefine.MarketGoodRecord_Change);
        AddTable(GetUnlockLineRecord, EventDefine.OnUnlockLineRecordChange);
        AddTable(GetCityArmyRecord, EventDefine.OnCityArmyRecordChange);
        AddTable(GetTransferArmyRecord, EventDefine.OnTranferArmyRecordChange);
        AddTable(CityBaseResRecord, EventDefine.OnCityBaseResChange);
        AddTable(GetCityResourceRecord, EventDefine.CityReserves_Change);
    }

    /// <summary>
    /// Tells the listeners to read the city's tables again, because the server has sent the whole city, possibly not
    /// for the first time. Tables whose events describe a single row are left out.
    /// </summary>
    public void NotifyListeners()
    {
        foreach (var tableEvent in announced)
            API.Event.Send(tableEvent, VarStores.Of(RecordMode.INIT, null, GetUID()));
    }

    /// <summary>Adds a table of the city, and sends an event for each of its changes.</summary>
    /// <param name="add">Adds the values that describe a row to the event. Set it if the listeners only need changes of
    /// rows.</param>
    void AddTable<T>(VirtualObjectRecord<T>? table, EventDefine tableEvent, Action<VarStore, T>? add = null)
        where T : class, new()
    {
        if (table == null)
            return;
        tables.Add(table);
        // Events that describe a row aren't sent by NotifyListeners, because it doesn't know which row to describe.
        if (add == null)
            announced.Add(tableEvent);
        table.RegistCallback(
            (mode, _, item, _) =>
            {
                if (item == null && add != null)
                    return;
                var args = VarStore.CreateVarStore();
                args.AddInt((int)mode);
                if (add != null)
                    add(args, item!);
                else
                    args.AddObject(item);
                args.AddString(GetUID());
                API.Event.Send(tableEvent, args);
            }
        );
    }

    public override void OnDestroy()
    {
        foreach (var table in tables)
            table.Destory();
        tables.Clear();
        base.OnDestroy();
    }

    // ---------- not in use

    /// <summary>
    /// The public order of the city. Always 0, because the player has one value for all cities: <see
    /// cref="RolePropertyManager.CityStable"/>.
    /// </summary>
    public int CityStable => Int("CityStable");

    /// <summary>
    /// The prosperity of the city. Always 0, because the player has one value for all cities: <see
    /// cref="RolePropertyManager.CityBoom"/>.
    /// </summary>
    public int CityBoom => Int("CityBoom");

    /// <summary>The health of the city's walls. The server never sets it.</summary>
    public int CurDur => Int("CurDur");

    /// <summary>The additional health of the city's walls. The server never sets it.</summary>
    public int DurAdd => Int("DurAdd");

    /// <summary>The number of infantry soldiers in the city who have no army.</summary>
    public long RedifInfantry => GetCityResourceRecord?.RedifInfantry ?? 0;

    /// <summary>The number of archers in the city who have no army.</summary>
    public long RedifArcher => GetCityResourceRecord?.RedifArcher ?? 0;

    /// <summary>The number of cavalry soldiers in the city who have no army.</summary>
    public long RedifCavalry => GetCityResourceRecord?.RedifCavalry ?? 0;
}

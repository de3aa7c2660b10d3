namespace Ordovan.GameLogic.Service;

/// <summary>
/// The player's armies. When an army changes, a new object replaces it, so callers must not keep an
/// <see cref="ArmyInfo"/>.
/// </summary>
public sealed partial class ArmyInfoService : BaseService
{
    public const int CITYARMYMAXCOUNT = ArmyRules.SlotsOfCity;

    readonly ArmyInfoDataView mArmyDataView = new();
    readonly AutoArmyRecord mAutoArmyRecord = new();

    /// <summary>The player's armies and empty army slots, by their index in the server's list.</summary>
    public DictionaryEx<int, ArmyInfo> ArmyList => mArmyDataView.Data;

    IEnumerable<ArmyInfo> Slots => ArmyList.Values;
    IEnumerable<ArmyInfo> Armies => Slots.Where(static army => army.HasLeader);

    // ---------- one army

    public ArmyInfo? GetArmyInfoByUID(string? UID) => Slots.FirstOrDefault(army => army.strUID == UID);

    /// <summary>Returns whether the army no longer exists after this change.</summary>
    public bool IsGone(ObjectEvent change, string? uid) =>
        GetArmyInfoByUID(uid) is { } army ? !army.HasLeader : change.data!.Get<ViewMode>() == ViewMode.REMOVEOBJ;

    /// <summary>
    /// Returns what an army of the player is doing, or ARMY_DYNAMIC_STATUS_NULL if there is no such army.
    /// </summary>
    public ARMY_DYNAMIC_STATUS GetArmyDynamicStatus(string UID) =>
        GetArmyInfoByUID(UID)?.GetMoveStatus() ?? ARMY_DYNAMIC_STATUS.ARMY_DYNAMIC_STATUS_NULL;

    /// <summary>
    /// Returns the army's standing order, such as to guard a place whenever it is attacked. AS_NONE if it has none.
    /// </summary>
    public AutoArmyState GetArmyAutoState(string UID) =>
        mAutoArmyRecord.GetAutoArmyData(UID)?.eState ?? AutoArmyState.AS_NONE;

    /// <summary>
    /// Returns the armies that wait to carry out a standing order for this place: they march when it is attacked, or as
    /// soon as they can.
    /// </summary>
    public List<ArmyInfo> GetWaitingArmies(int x, int y) =>
        [
            .. Slots.Where(army =>
                army.IsAtHome
                && mAutoArmyRecord.GetAutoArmyData(army.strUID) is { } order
                && order.armyRoad == $"{x},{y}"
            ),
        ];

    /// <summary>Returns the first empty army slot, preferably in the main city.</summary>
    public ArmyInfo? GetEmptyArmy() =>
        Slots
            .Where(static army => !army.HasLeader)
            .MinBy(static army => (army.strCityUID != API.Role.MainCityUID, army.ContainerPos));

    /// <summary>
    /// Orders an army to march home. The order contains its position and its home, although the server knows both.
    /// </summary>
    public static void CallHome(string armyUID, IntVector2 from, IntVector2 home) =>
        Helper.Net.Send(
            MapOrders.CS_SUB_MSG_MARCH,
            new CallArmyHome
            {
                Army = armyUID,
                From = from.ToMapPoint(),
                Home = home.ToMapPoint(),
            }
        );

    /// <summary>Brings an army home immediately, for which it loses some soldiers.</summary>
    public static void Withdraw(string armyUID) => Helper.Net.Send(MapOrders.CS_SUB_MSG_WITHDRAW_NOW, armyUID);

    public static void EndStandingOrder(string armyUID) =>
        Helper.Net.Send(MapOrders.CS_SUB_MSG_CANCEL_AUTO_MARCH, armyUID);

    // ---------- several armies

    /// <summary>Returns the player's armies, without empty army slots.</summary>
    public List<ArmyInfo> GetArmies() => [.. Armies];

    /// <summary>How many armies the player has. Empty army slots don't count.</summary>
    public int ArmyCount => Armies.Count();

    public long GetCurrentSoldierCount() => Armies.Sum(static army => (long)army.nSoldiers);

    public int GetCityArmyCount(string cityUID) => Armies.Count(army => army.strCityUID == cityUID);

    /// <summary>Returns the player's armies that live in a city or fort.</summary>
    public List<ArmyInfo> GetCityArmys(string cityUID) => [.. Armies.Where(army => army.strCityUID == cityUID)];

    /// <summary>
    /// Returns how many of the player's armies live in the alliance's fort or barracks at this place.
    /// </summary>
    public int GetFortArmyCount(int x, int y) =>
        Armies.Count(army =>
            army.ArmyPos is ARMY_POS.GUILD_BARRACKS or ARMY_POS.GUILD_FORT && army.nReturnX == x && army.nReturnY == y
        );

    /// <summary>
    /// Returns the player's armies whose home or current trade house is in the same area of the map as this tile. Empty
    /// army slots are included. Null if the map isn't loaded.
    /// </summary>
    public List<ArmyInfo>? GetArmyBySeaborneTradePos(int x, int y)
    {
        if (WorldMapManager.Instance is null)
            return null;
        var area = WorldMapManager.GetAreaId(x, y);
        return [.. Slots.Where(army => WorldMapManager.GetAreaId(army.nCurPosX, army.nCurPosY) == area)];
    }

    // ---------- start and events

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mAutoArmyRecord, OnAutoArmyRecordChange);
        Keep(mArmyDataView, OnArmyDataViewChange);
    }

    static void OnArmyDataViewChange(ViewMode mode, DataView<ArmyInfo> view, ArmyInfo? army, int index) =>
        API.Event.Send(EventDefine.ArmyInfoDataView_Change, VarStores.Of(mode, army, index));

    static void OnAutoArmyRecordChange(RecordMode mode, Record<AutoArmyData> record, AutoArmyData? army, int row) =>
        API.Event.Send(EventDefine.AutoArmyRecord_Change, VarStores.Of(mode, army, row));
}

namespace Ordovan.GameLogic.Service;

/// <summary>Armies that stand on the map: the player's own, and the visible ones of others.</summary>
public sealed class ArmyPosRecordService : BaseService
{
    readonly ArmyPosRecord mArmyPosRecord = new();
    readonly OtherArmyPosRecord mOtherArmyPosRecord = new();

    /// <summary>The player's armies that stand somewhere on the map.</summary>
    public List<ArmyPos> ArmyDatas => mArmyPosRecord.Data;

    public List<ArmyPosBase> All => [.. ArmyDatas, .. mOtherArmyPosRecord.Data];

    /// <summary>Returns where an army stands on the map, or null. The army can also belong to another player.</summary>
    public ArmyPosBase? GetAllArmyPosInfoInclude(string armyUID) => All.Find(army => army.strArmyUID == armyUID);

    protected override void OnStart(VarStore? varStore)
    {
        // After a reconnect, positions can arrive before the armies and heroes that they belong to.
        ListenToAll(
            OncePerFrame(DescribeLateArmies),
            EventDefine.ArmyInfoDataView_Change,
            EventDefine.GeneralInfoDataView_Change
        );
        FollowAll(
            UpdateOwnArmies,
            RolePropertyManager.NAME,
            RolePropertyManager.GUILDNAME,
            RolePropertyManager.PHOTOID,
            RolePropertyManager.HEADIMAGE,
            RolePropertyManager.BOAT_STYLE,
            RolePropertyManager.MARCH_STYLE,
            RolePropertyManager.MARCH_LEVEL
        );
        Keep(mArmyPosRecord, (mode, _, item, _) => OnChange(mode, item));
        Keep(mOtherArmyPosRecord, (mode, _, item, _) => OnChange(mode, item));
    }

    static void OnChange(RecordMode mode, ArmyPosBase? item)
    {
        if (item is ArmyPos ownArmy)
            Describe(ownArmy);
        API.Event.Send(
            mode is RecordMode.REMOVE or RecordMode.CLEAR ? EventDefine.ArmyPos_Destroy : EventDefine.ArmyPos_Create,
            VarStores.Of(item)
        );
        API.Event.Send(EventDefine.ArmiesOnTile_Change, VarStores.Of(mode, item));
    }

    void UpdateOwnArmies()
    {
        foreach (var army in ArmyDatas)
        {
            army.SetOwner();
            OnChange(RecordMode.UPDATE, army);
        }
    }

    /// <summary>
    /// Adds the leading hero and the soldier types, which the record lacks for the player's own armies.
    /// </summary>
    static void Describe(ArmyPos position)
    {
        if (API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(position.strArmyUID) is not { } army)
            return;
        position.strGeneralConfigID = army.Config;
        var types = API.DataService.Running<GeneralInfoService>()?.GetSoldierTypeByArmyUID(position.strArmyUID) ?? [];
        position.soldierTypes = [.. types.Select(static type => (GameDefine.SoldierType)type)];
    }

    void DescribeLateArmies()
    {
        foreach (var army in ArmyDatas)
        {
            if (army is { strGeneralConfigID.Length: > 0, soldierTypes.Length: > 0 })
                continue;
            Describe(army);
            if (army.soldierTypes.Length > 0)
                OnChange(RecordMode.UPDATE, army);
        }
    }

    // ---------- not in use

    public List<ArmyPos> GetArmyPosInfo(int x, int y) => ArmyDatas.FindAll(army => (army.nPosX, army.nPosY) == (x, y));
}

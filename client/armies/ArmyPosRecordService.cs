namespace Ordovan.GameLogic.Service;

/// <summary>Armies that stand on the map: the player's own, and those of others that he sees.</summary>
public sealed class ArmyPosRecordService : BaseService
{
    readonly ArmyPosRecord mArmyPosRecord = new();
    readonly OtherArmyPosRecord mOtherArmyPosRecord = new();

    /// <summary>The player's armies that stand somewhere on the map.</summary>
    public List<ArmyPos> ArmyDatas => mArmyPosRecord.Data;
    public List<ArmyPosBase> All => [.. ArmyDatas, .. mOtherArmyPosRecord.Data];
    public ArmyPosBase? GetAllArmyPosInfoInclude(string armyUID) => All.Find(army => army.strArmyUID == armyUID);
    public List<ArmyPos> GetArmyPosInfo(int x, int y) => ArmyDatas.FindAll(army => (army.nPosX, army.nPosY) == (x, y));

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Keep(mArmyPosRecord, (mode, _, item, _) => OnChange(mode, item));
        Keep(mOtherArmyPosRecord, (mode, _, item, _) => OnChange(mode, item));
        return true;
    }

    static void OnChange(RecordMode mode, ArmyPosBase? item)
    {
        // What the record doesn't say of the player's own.
        if (item is ArmyPos own && API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(own.strArmyUID) is { } army)
        {
            own.strGeneralConfigID = army.Config;
            var types = API.DataService.Running<GeneralInfoService>()?.GetSoldierTypeByArmyUID(own.strArmyUID) ?? [];
            own.soldierTypes = [.. types.Select(static type => (GameDefine.SoldierType)type)];
        }
        API.Event.Send(mode is RecordMode.REMOVE or RecordMode.CLEAR ? EventDefine.ArmyPos_Destroy : EventDefine.ArmyPos_Create, VarStores.Of(item));
        API.Event.Send(EventDefine.ArmiesOnTile_Change, VarStores.Of((int)mode, item));
    }
}

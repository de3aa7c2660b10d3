namespace Ordovan.GameLogic.Scene.World;

/// <summary>An army marches over the world map.</summary>
public sealed class ChooseArmyLogicWorldMap(VarStore? args) : ChooseArmyLogicBase(args)
{
    public override void OnSendChooseArmy(VarStore? varStore)
    {
        if (varStore is null || data is null) return;
        if (varStore.GetObject(0) is not ArmyItem { army: { } army, areaList: { } way } row)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("logic_error", 102));
            return;
        }
        MarchT = (MarchType)varStore.GetInt(1);
        if (row.CanReach != FighterHelper.Reachable) API.CommonUI.ShowSystemText(API.Text.GetUIString("ChooseArmyPanel_PathBlock"));
        else
            Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, VarStores.Of(
            [
                WorldSceneService.CS_SUB_MSG_MARCH, army.strUID, (int)MarchT, varStore.GetInt(2),
                2 * way.Count, .. way.SelectMany(static point => new object[] { point.x, point.y }),
            ]));
    }

    /// <summary>An army with its way to the target, and how long it takes.</summary>
    public ArmyItem Reach(ArmyInfo army)
    {
        var (goal, time, way) = (new IntVector2(TargetX, TargetY), 0L, new List<IntVector2>());
        var reach = FighterHelper.Instance.GetReachTime(new(army.nReturnX, army.nReturnY), goal, MarchT, army.Speed, ref time, ref way);
        return new(army, reach, time, way, goal, this);
    }
}

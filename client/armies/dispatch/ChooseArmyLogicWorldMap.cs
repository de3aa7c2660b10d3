namespace Ordovan.GameLogic.Scene.World;

/// <summary>A march over the world map.</summary>
public sealed class ChooseArmyLogicWorldMap(VarStore? args) : ChooseArmyLogicBase(args)
{
    public override void OnSendChooseArmy(VarStore? varStore)
    {
        if (varStore is null || data is null)
            return;
        if (varStore.GetObject(0) is not ArmyItem { army: { } army, areaList: { } way } row)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("logic_error", 102));
            return;
        }
        MarchT = (MarchType)varStore.GetInt(1);
        if (row.CanReach != FighterHelper.Reachable)
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString(Barrier));
            return;
        }
        object[] points = [2 * way.Count, .. way.SelectMany(static point => new object[] { point.x, point.y })];
        if (MarchT == MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT)
        {
            var goods = varStore.GetObject(3) as List<long> ?? [];
            API.DataService.Running<MarchTransPortService>()
                ?.TransPort([army.strUID, goods.Count, .. goods.Cast<object>(), .. points]);
            return;
        }
        object[] rounds = MarchT == MarchType.PURPOSE_TYPE_TRAIN ? [varStore.GetInt(3), varStore.GetInt(4)] : [];
        Helper.Net.Send(
            MapOrders.CS_SUB_MSG_MARCH,
            [army.strUID, (int)MarchT, varStore.GetInt(2), .. rounds, .. points]
        );
    }

    /// <summary>
    /// The text key of the reason why no army can reach the target. It names the passage that alliances can buy if the
    /// target lies in a province of others.
    /// </summary>
    public string Barrier =>
        API.DataService.Running<WorldRegionService>() is { } land
        && WorldMapManager.Instance.GetArea(TargetX, TargetY) is { } area
        && land.NeedsPassage(area.index)
            ? "ChooseArmyPanel_NoPassage"
            : "ChooseArmyPanel_PathBlock";

    /// <summary>Calculates an army's way to the target and the travel time.</summary>
    /// <param name="sameStart">An army with the same home, whose way can be reused: only the speed differs. Null when
    /// there is none yet.</param>
    public ArmyItem Reach(ArmyInfo army, ArmyItem? sameStart = null)
    {
        var goal = new IntVector2(TargetX, TargetY);
        var time = 0L;
        var way = new List<IntVector2>();
        if (sameStart is { areaList: { } known })
            return new(
                army,
                sameStart.CanReach,
                sameStart.CanReach == FighterHelper.Reachable
                    ? FighterHelper.Instance.GetReachTime(known, army.Speed, MarchT)
                    : 0,
                known,
                goal,
                this
            );
        var reach = FighterHelper.Instance.GetReachTime(
            new(army.nReturnX, army.nReturnY),
            goal,
            MarchT,
            army.Speed,
            ref time,
            ref way
        );
        return new(army, reach, time, way, goal, this);
    }
}

namespace Ordovan.GameLogic.Scene.World;

/// <summary>A march over the world map.</summary>
public class MapMarch(MarchType purpose, int x, int y) : MarchPlan(purpose, x, y)
{
    /// <summary>The number that the message about an army without a route shows.</summary>
    const int NoRouteError = 102;

    public override void Send(MarchChoice choice)
    {
        var row = choice.Row;
        if (row.areaList is null)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("logic_error", NoRouteError));
            return;
        }
        if (row.CanReach != FighterHelper.Reachable)
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString(BlockedReason));
            return;
        }
        var route = FighterHelper.ToMapPoints(row.areaList);
        if (MarchT == MarchType.PURPOSE_TYPE_ALLIANCETRANSPORT)
            API.DataService.Running<MarchTransPortService>()
                ?.TransPort(
                    new()
                    {
                        Army = row.army.strUID,
                        Goods = choice.Goods,
                        Route = route,
                    }
                );
        else
            Helper.Net.Send(
                MapOrders.CS_SUB_MSG_MARCH,
                new SendArmy
                {
                    Army = row.army.strUID,
                    Purpose = MarchT,
                    Refill = choice.Refill,
                    Rounds = choice.Rounds,
                    Route = route,
                }
            );
    }

    /// <summary>
    /// The text key of the message that an army can't reach the target. If the player's alliance isn't allowed to pass
    /// the target's province, the text mentions the passage that alliances can buy.
    /// </summary>
    public string BlockedReason =>
        API.DataService.Running<WorldRegionService>() is { } provinces
        && WorldMapManager.Instance.GetArea(TargetX, TargetY) is { } area
        && provinces.NeedsPassage(area.index)
            ? "ChooseArmyPanel_NoPassage"
            : "ChooseArmyPanel_PathBlock";

    /// <summary>Calculates an army's route to the target and the travel time.</summary>
    /// <param name="sameStart">An army with the same home. Its route is used again, because only the speed differs.
    /// Null if there is none yet.</param>
    public ArmyItem PlanRoute(ArmyInfo army, ArmyItem? sameStart = null)
    {
        var target = new IntVector2(TargetX, TargetY);
        if (sameStart is { areaList: { } knownRoute })
        {
            var seconds =
                sameStart.CanReach == FighterHelper.Reachable
                    ? FighterHelper.Instance.GetReachTime(knownRoute, army.Speed, MarchT)
                    : 0;
            return new(army, sameStart.CanReach, seconds, knownRoute, target, this);
        }
        var time = 0L;
        var route = new List<IntVector2>();
        var home = new IntVector2(army.nReturnX, army.nReturnY);
        var reach = FighterHelper.Instance.GetReachTime(home, target, MarchT, army.Speed, ref time, ref route);
        return new(army, reach, time, route, target, this);
    }
}

namespace Ordovan.GameLogic.Scene.World;

/// <summary>A march over the world map.</summary>
public class MapMarch(MarchType purpose, int x, int y) : MarchPlan(purpose, x, y)
{
    /// <summary>The number that the message about an army without a route shows.</summary>
    const int NoRouteError = 102;

    public override void Send(MarchChoice choice)
    {
        var row = choice.Row;
        if (row.Way.Route is not { } points)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("logic_error", NoRouteError));
            return;
        }
        if (!row.Way.IsOpen)
        {
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(BlockedReason));
            return;
        }
        var route = FighterHelper.ToMapPoints(points);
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
    public override string BlockedReason =>
        API.DataService.Running<WorldRegionService>() is { } provinces
        && WorldMapManager.Instance.GetArea(TargetX, TargetY) is { } area
        && provinces.NeedsPassage(area.index)
            ? "ChooseArmyPanel_NoPassage"
            : base.BlockedReason;

    /// <summary>Calculates an army's route to the target and the travel time.</summary>
    /// <param name="sameStart">An army with the same home. Its route is used again, because only the speed differs.
    /// Null if there is none yet.</param>
    public ArmyItem PlanRoute(ArmyInfo army, ArmyItem? sameStart = null)
    {
        var target = new IntVector2(TargetX, TargetY);
        var way = sameStart is { Way: { Route: { } route } knownWay }
            ? knownWay with
            {
                Seconds = knownWay.IsOpen ? FighterHelper.GetSeconds(route, army.Speed, MarchT) : 0,
            }
            : FighterHelper.FindWay(new(army.nReturnX, army.nReturnY), target, MarchT, army.Speed);
        return new(army, way, target, this);
    }
}

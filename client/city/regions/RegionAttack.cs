namespace Ordovan.GameLogic.Scene.World;

/// <summary>An attack on the guards of a region in one of the player's cities.</summary>
public class RegionAttack(int x, int y) : MarchPlan(MarchType.PURPOSE_TYPE_FIGHT, x, y)
{
    public override bool bInnerCity => true;

    /// <summary>The city with the region.</summary>
    public required string strCityUID { get; init; }

    public required int RegionID { get; init; }

    public override string TargetName =>
        BuildingWindows.Data?.GetRegionConfigInfo(RegionID) is { } region
            ? API.Text.GetUIString(region.RegionName)
            : "";

    public override void Send(MarchChoice choice) =>
        Helper.Net.Send(
            CS_UNLOCK_SUB_MSG.CS_SUB_MSG_UNLOCK_AREA,
            new AttackRegion
            {
                Region = RegionID,
                Army = choice.Row.army.strUID,
                City = strCityUID,
            }
        );
}

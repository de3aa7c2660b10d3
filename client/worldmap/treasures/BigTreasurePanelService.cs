namespace Ordovan.GameLogic.Service;

public sealed class BigTreasurePanelService : TreasureService<BigTreasurePanel>
{
    protected override bool IsThere(int x, int y) =>
        Map.WorldBuild.GetBuildInfo(x, y) is { CityType: CityType.CONF_CITY_TYPE_BIG_TREASURE };
}

namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class WorldCityLogic
{
    public RegionStyleSerializer? styleSerializer => Tables.Get<RegionStyleSerializer>();
}

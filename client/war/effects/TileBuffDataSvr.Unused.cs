namespace Ordovan.GameLogic.Service;

// Members that nothing uses.

public partial class TileBuffInfoBase
{
    /// <summary>The seconds until the next effect can be started; 0 or less if it can be now.</summary>
    public int restSec => cdTime <= 0 || beginTime <= 0 ? 0 : (int)(beginTime + cdTime - GameTime.GetServerTimestamp);

    /// <summary>The seconds from the start of the effect until the next one can be started.</summary>
    public int cdTime { get; set; } = seconds;
}

public sealed partial class TileBuffDataSvr
{
    public void QueryTileBuff(TileInfo? tileInfo)
    {
        if (tileInfo is not null)
            QueryTileBuff(tileInfo.ServerX, tileInfo.ServerY, tileInfo.CityType);
    }
}

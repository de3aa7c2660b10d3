namespace Ordovan.GameLogic.Service;

/// <summary>The last temporary effect on a building of the map, and when the next one can be started.</summary>
public class TileBuffInfoBase(int effect, long startedAt, int seconds)
{
    /// <summary>The id of the effect; 0 for none.</summary>
    public int effectID { get; set; } = effect;

    /// <summary>The server time at which the effect started; 0 for never.</summary>
    public long beginTime { get; set; } = startedAt;

    // ---------- not in use

    /// <summary>The seconds from the start of the effect until the next one can be started.</summary>
    public int cdTime { get; set; } = seconds;

    /// <summary>The seconds until the next effect can be started; 0 or less if it can be now.</summary>
    public int restSec => cdTime <= 0 || beginTime <= 0 ? 0 : (int)(beginTime + cdTime - GameTime.GetServerTimestamp);
}

/// <summary>The last effect that an alliance has started on a war fort or a beacon.</summary>
public sealed class WarTileBuffInfo(int effect, long startedAt, int seconds, int orders)
    : TileBuffInfoBase(effect, startedAt, seconds)
{
    // ---------- not in use

    /// <summary>
    /// How much the alliance has left of its currency "orders", with which it pays for effects.
    /// </summary>
    public int allianceOrderAmount { get; set; } = orders;
}

/// <summary>
/// The effects on war forts and beacons. The server's answer doesn't name the building, so it is stored for the one
/// requested last.
/// </summary>
public sealed partial class TileBuffDataSvr : BaseService
{
    /// <summary>The last effect on each building, by its packed coordinate.</summary>
    public Dictionary<uint, TileBuffInfoBase> mTileBuffInfoDic { get; } = [];

    /// <summary>The position of the war fort or beacon whose effect was requested last.</summary>
    public IntVector2 lastQueryPos { get; private set; }

    protected override void OnStart(VarStore? varStore)
    {
        Receive<WarFortEffect>(S2CWarFortSubMsg.S2CWF_QUERY_WAR_FORT_INFO, OnRecWarFortInfoHandler);
        Receive<BeaconEffect>(S2CWarWarnSubMsg.S2CWW_QUERY_WAR_WARN_INFO, OnRecWarWarnInfoHandler);
    }

    protected override void OnStop() => mTileBuffInfoDic.Clear();

    /// <summary>Asks the server for the effect of a war fort or a beacon. Other buildings have none.</summary>
    public void QueryTileBuff(int x, int y, CityType cityType)
    {
        lastQueryPos = new(x, y);
        if (cityType == CityType.CONF_CITY_TYPE_WAR_FORT)
            Helper.Net.Send(C2SWarFortSubMsg.C2SWF_QUERY_WAR_FORT_INFO, new MapPoint { X = x, Y = y });
        else if (cityType == CityType.CONF_CITY_TYPE_WAR_WARNNING)
            Helper.Net.Send(BeaconOrders.C2SWW_QUERY_WAR_WARN_INFO, new MapPoint { X = x, Y = y });
    }

    public TileBuffInfoBase? GetBuff(int posX, int posY) =>
        mTileBuffInfoDic.GetValueOrDefault(PackedTile.Pack(posX, posY));

    void OnRecWarFortInfoHandler(WarFortEffect fort)
    {
        if (fort.HasEffect)
            SetBuff(new(fort.Effect, fort.StartedAt, fort.Cooldown, fort.Orders));
        // After two quick requests, the answer about the first fort is stored for the second one. Remove that wrong
        // entry if the second fort has no effect.
        else
            mTileBuffInfoDic.Remove(PackedTile.Pack(lastQueryPos.x, lastQueryPos.y));
    }

    void OnRecWarWarnInfoHandler(BeaconEffect beacon) =>
        SetBuff(new(beacon.Effect, beacon.StartedAt, beacon.Cooldown, beacon.Orders));

    void SetBuff(WarTileBuffInfo buff) => mTileBuffInfoDic[PackedTile.Pack(lastQueryPos.x, lastQueryPos.y)] = buff;
}

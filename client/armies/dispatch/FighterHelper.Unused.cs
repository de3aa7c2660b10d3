/*
 * Passes calls on to FindWay and GetSeconds, and unpacks the resulting MarchWay into ref arguments
 * and a number.
 */
namespace Ordovan.GameLogic.Service;

// The older form of the calculations, which sets its arguments.
public sealed partial class FighterHelper
{
    public static FighterHelper Instance { get; } = new();

    public int GetReachTime(
        IntVector2 nStart,
        IntVector2 tarPos,
        MarchType marchType,
        float speed,
        ref long timer,
        ref List<IntVector2> areaList
    )
    {
        var way = FindWay(nStart, tarPos, marchType, speed);
        areaList = way.Route!;
        // Without an open way, timer keeps the caller's value, though areaList has already been
        // replaced.
        if (way.IsOpen)
            timer = way.Seconds;
        // 1 is open, 0 blocked, -1 too long.
        return (int)way.Reach;
    }

    public long GetReachTime(List<IntVector2> areaList, float speed, MarchType marchType) =>
        GetSeconds(areaList, speed, marchType);
}

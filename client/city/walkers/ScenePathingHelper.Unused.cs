using Direction = Common.UNLOCK_LINE_DIRECTION;

namespace Ordovan.Logic.InnerCity;

// Members that nothing calls yet.
public sealed partial class ScenePathingHelper
{
    /// <summary>Creates the guards who stand in the city from the beginning.</summary>
    public void CreateAllUnLockNpc()
    {
        foreach (var row in Table?.GetUnLockNpcs(CityType).Values ?? Enumerable.Empty<NpcInfo>())
            if (row.ImmediatelyCreate)
                CreatNpcObject(row, null);
    }

    // ---------- armies on the way to a region's guards, which aren't shown

    void CheckExistArmy() => OccupyRegionLines();

    /// <summary>Returns false if the route was already occupied, or if there is no such route.</summary>
    bool CreatInnerCityArmy(UnlockLineData? lineData)
    {
        if (lineData is null || OncreatMoveArmy.Contains(lineData.LineID))
            return false;
        OccupyRegionLine(lineData.LineID);
        return GetLine(lineData.LineID) is not null;
    }

    /// <summary>
    /// Moves an army to its current place on the route to a region. Returns false if the army isn't shown.
    /// </summary>
    bool UpdateInnerCityArmy(UnlockLineData? lineData)
    {
        if (
            lineData is null
            || GetLine(lineData.LineID) is not { } line
            || !InnerCityMoveArmy.TryGetValue(lineData.LineID, out var army)
        )
            return false;
        var (paths, times) = GetPathsAndTimes(line, lineData);
        PlaceOnRoute(army, paths, times, lineData.DueTime);
        return true;
    }

    bool RemoveInnerCityArmy()
    {
        FreeRegionLines();
        return true;
    }

    static (Vector3[] Paths, long[] Times) GetPathsAndTimes(InnerArmyLineInfo areaLineInfo, UnlockLineData lineData)
    {
        Vector3[] paths =
        [
            .. lineData.Direction == Direction.UNLOCK_LINE_FORWARD
                ? areaLineInfo.Paths
                : Enumerable.Reverse(areaLineInfo.Paths),
        ];
        var times = new long[paths.Length];
        var totalLength = TweenMarchPaths.GetLength(paths);
        if (times.Length > 0)
            times[^1] = lineData.DueTime;
        for (var i = times.Length - 2; i >= 0; i--)
        {
            var part = Vector3.Distance(paths[i], paths[i + 1]) / totalLength;
            times[i] = times[i + 1] - (long)(areaLineInfo.ForwardTime / (float)MillisecondsPerSecond * part);
        }
        return (paths, times);
    }
}

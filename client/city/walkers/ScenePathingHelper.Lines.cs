using Direction = Common.UNLOCK_LINE_DIRECTION;
using SoldierType = Ordovan.Launch.Define.GameDefine.SoldierType;

namespace Ordovan.Logic.InnerCity;

// The fixed routes on which armies cross the city. The code calls them lines. An army that fights the guards of a
// region isn't shown, and only keeps its route occupied. An army on the way to a challenge is shown. Its position
// depends on the server's time.
public sealed partial class ScenePathingHelper
{
    const string LineMaterial = "GreenArrow";
    const float LineWidth = 0.25f;

    /// <summary>
    /// The ids of the occupied routes through the city, in the order in which armies have taken them.
    /// </summary>
    readonly List<int> OncreatMoveArmy = [];

    readonly Dictionary<int, InnerArmyObject> InnerCityMoveArmy = [];

    /// <summary>
    /// The ids of the occupied routes that lead to a region. A route becomes free when its row disappears from the
    /// city's table.
    /// </summary>
    readonly HashSet<int> regionLines = [];

    static InnerArmyLineInfo? GetLine(int id) =>
        API.Serial.GetCityStyleSerializer<InnerArmyLineSerializer>()?.GetUnlockAreaLineInfo(id);

    // ---------- marches to a region's guards

    void OccupyRegionLines()
    {
        foreach (var march in cityObject?.GetUnlockLineRecord?.Data ?? [])
            if (march.DueTime > GameTime.GetServerTimestamp)
                OccupyRegionLine(march.LineID);
    }

    void OnUnlockLineRecordChange(ObjectEvent e)
    {
        if (CityChange<UnlockLineData>.Here(e) is not { } change)
            return;
        switch (change)
        {
            case { Mode: RecordMode.ADD, Row: { } march }:
                OccupyRegionLine(march.LineID);
                break;
            case { Mode: RecordMode.UPDATE }:
                UpdateInnerCityArmy(change.Row);
                break;
            case { Removed: true }:
                FreeRegionLines();
                break;
        }
    }

    /// <summary>Marks a route as occupied, so that no army on its way to a challenge is shown there.</summary>
    void OccupyRegionLine(int line)
    {
        if (OncreatMoveArmy.Contains(line))
            return;
        OncreatMoveArmy.Add(line);
        regionLines.Add(line);
    }

    /// <summary>
    /// Moves the army that is shown on a route to a region. Returns false if there is none. Armies that attack a region
    /// aren't shown, so it can only be one on its way to a challenge.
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

    /// <summary>
    /// Frees the routes of armies that have returned from a region. The routes of armies in a challenge stay occupied.
    /// </summary>
    void FreeRegionLines()
    {
        foreach (var id in regionLines.ToArray())
            if (cityObject?.GetUnlockLineRecord?.Data.Exists(line => line.LineID == id) != true)
                FreeLine(id);
    }

    void ClearLines()
    {
        foreach (var id in OncreatMoveArmy.ToArray())
            FreeLine(id);
    }

    void FreeLine(int line)
    {
        if (InnerCityMoveArmy.Remove(line, out var army))
            army.Destroy();
        OncreatMoveArmy.Remove(line);
        regionLines.Remove(line);
    }

    // ---------- marches to a challenge

    public bool CreatChallengeArmy(int LineID, ChallengeMarchData? challengeData)
    {
        if (challengeData is null || OncreatMoveArmy.Contains(LineID))
            return false;
        OncreatMoveArmy.Add(LineID);
        if (GetLine(LineID) is not { } line)
            return false;
        CreateChallengeArmy(LineID, line, challengeData);
        return true;
    }

    /// <summary>Shows an army on its way to or from a challenge. If it has already arrived, frees its route.</summary>
    void CreateChallengeArmy(int id, InnerArmyLineInfo line, ChallengeMarchData march)
    {
        if (
            mNpcRoot is not { Alive: true } root
            || InnerCityMoveArmy.ContainsKey(id)
            || GetWalkTime(line, march) is not var (start, end)
        )
            return;
        if (GameTime.GetServerTimestamp >= end)
        {
            OncreatMoveArmy.Remove(id);
            return;
        }
        var (paths, times) = GetPathsAndTimes(line, march, start);
        var army = InnerCityMoveArmy[id] = new()
        {
            path = CreateMovePathsByArray(paths, ResourceDefine.TexturesPaths + LineMaterial, root),
        };
        army.Create(march.PlayerArmyUID, root.Transform, GetArmySoldier(march.PlayerArmyUID));
        PlaceOnRoute(army, paths, times, end);
    }

    /// <summary>
    /// Updates an army on its way to or from a challenge. Returns false if it wasn't shown yet or isn't walking.
    /// </summary>
    public bool UpdateChallengeArmy(int LineID, ChallengeMarchData? challengeData)
    {
        if (challengeData is null)
            return false;
        if (!OncreatMoveArmy.Contains(LineID))
        {
            CreatChallengeArmy(LineID, challengeData);
            return false;
        }
        if (GetLine(LineID) is not { } line || !InnerCityMoveArmy.TryGetValue(LineID, out var army))
            return false;
        if (GetWalkTime(line, challengeData) is not var (start, end))
            return false;
        if (GameTime.GetServerTimestamp >= end)
            return true;
        var (paths, times) = GetPathsAndTimes(line, challengeData, start);
        UpdateLineRender(army.lineRenderer, paths);
        PlaceOnRoute(army, paths, times, end);
        return true;
    }

    /// <summary>
    /// Removes an army on its way to or from a challenge, and frees its route. Returns false if it isn't shown.
    /// </summary>
    public bool RemoveChallengeArmy(int LineID)
    {
        if (!InnerCityMoveArmy.ContainsKey(LineID))
            return false;
        FreeLine(LineID);
        return true;
    }

    /// <summary>
    /// Returns when the army starts to walk, in milliseconds, and when it arrives, in seconds. Returns null while it
    /// isn't walking.
    /// </summary>
    static (long Start, long End)? GetWalkTime(InnerArmyLineInfo line, ChallengeMarchData march)
    {
        var arrivalAtGoal = march.ChallengeStartTime + line.ForwardTime;
        return march.ChallengeState switch
        {
            ChallengeState.CHALLENGE_MARCH or ChallengeState.CHALLENGE_DELAY_RET => (
                march.ChallengeStartTime,
                arrivalAtGoal / TimeSpan.MillisecondsPerSecond
            ),
            ChallengeState.CHALLENGE_RETURN => (
                arrivalAtGoal,
                (arrivalAtGoal + line.BackTime) / TimeSpan.MillisecondsPerSecond
            ),
            _ => null,
        };
    }

    // ---------- position of an army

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
            times[i] = times[i + 1] - (long)(areaLineInfo.ForwardTime / (float)TimeSpan.MillisecondsPerSecond * part);
        }
        return (paths, times);
    }

    /// <summary>
    /// Returns the points of an army's way in walking order, and for each the time in seconds when the army gets there.
    /// </summary>
    /// <param name="StartTime">The time at which the army starts to walk, in milliseconds.</param>
    static (Vector3[] Paths, long[] Times) GetPathsAndTimes(
        InnerArmyLineInfo areaLineInfo,
        ChallengeMarchData lineData,
        long StartTime
    )
    {
        Vector3[] paths =
        [
            .. lineData.ChallengeState == ChallengeState.CHALLENGE_MARCH
                ? areaLineInfo.Paths
                : Enumerable.Reverse(areaLineInfo.Paths),
        ];
        var times = new long[paths.Length];
        var totalLength = TweenMarchPaths.GetLength(paths);
        var time = StartTime;
        for (var i = 0; i < paths.Length; i++)
        {
            if (i > 0)
                time += (long)(Vector3.Distance(paths[i - 1], paths[i]) / totalLength * areaLineInfo.ForwardTime);
            times[i] = time / TimeSpan.MillisecondsPerSecond;
        }
        return (paths, times);
    }

    /// <summary>Puts an army at its current position on the route, from where it marches on.</summary>
    static void PlaceOnRoute(InnerArmyObject army, Vector3[] paths, long[] times, long end)
    {
        if (army.gameObject is not { } figure || paths.Length < 2)
            return;
        var now = GameTime.GetServerTimestamp;
        // The last point that the army has passed.
        var index = 0;
        var length = TweenMarchPaths.GetLength(paths);
        if (now < end && now > times[0] && now < times[^1])
        {
            while (now >= times[index + 1])
                index++;
            var lastPoint = new Vector2(paths[index].X, paths[index].Y);
            var nextPoint = new Vector2(paths[index + 1].X, paths[index + 1].Y);
            var distance =
                Vector2.Distance(lastPoint, nextPoint) * (now - times[index]) / (times[index + 1] - times[index]);
            paths[index] = new(MathTools.GetBetweenPoint(lastPoint, nextPoint, distance), 0);
            times[index] = now;
        }
        army.Play(paths[index], paths[index + 1]);
        TweenMarchPaths.Begin(figure, paths, times, index, army, army.path, length);
    }

    /// <summary>
    /// Returns the kinds of soldiers in the three columns of an army: riders in front, then infantry, and archers at
    /// the end. If the army has no riders or no archers, infantry takes their column.
    /// </summary>
    static SoldierType[] GetArmySoldier(string strArmyUID)
    {
        var types = API.DataService.Running<GeneralInfoService>()?.GetSoldierTypeByArmyUID(strArmyUID) ?? [];
        return
        [
            OrFootman(SoldierType.SOLDIER_TYPE_RIDER),
            SoldierType.SOLDIER_TYPE_FOOTMAN,
            OrFootman(SoldierType.SOLDIER_TYPE_ARCHER),
        ];

        SoldierType OrFootman(SoldierType type) => types.Contains((int)type) ? type : SoldierType.SOLDIER_TYPE_FOOTMAN;
    }

    // ---------- line on the ground

    static PathLine CreateMovePathsByArray(Vector3[] paths, string spriteName, SceneObject parent) =>
        PathLine.Draw(paths, spriteName, parent, MainCityScene.Layer, LineWidth);

    static void UpdateLineRender(LineRenderer? renderer, Vector3[]? paths)
    {
        if (paths is not null)
            renderer?.SetPoints(paths);
    }
}

using Direction = Common.UNLOCK_LINE_DIRECTION;
using SoldierType = Ordovan.Launch.Define.GameDefine.SoldierType;

namespace Ordovan.Logic.InnerCity;

// The fixed routes, called lines, on which armies cross the city. An army that fights the guard of a region only keeps
// its line occupied. An army on the way to a challenge is also shown, at the position that follows from the server's
// time.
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

    static InnerArmyLineInfo? LineOf(int id) =>
        API.Serial.GetCityStyleSerializer<InnerArmyLineSerializer>()?.GetUnlockAreaLineInfo(id);

    // ---------- marches to a region's guard

    void CheckExistArmy()
    {
        foreach (var line in cityObject?.GetUnlockLineRecord?.Data ?? [])
            if (line.DueTime > GameTime.GetServerTimestamp)
                CreatInnerCityArmy(line);
    }

    void OnUnlockLineRecordChange(ObjectEvent e)
    {
        if (CityChange<UnlockLineData>.Here(e) is not { } change)
            return;
        switch (change.Mode)
        {
            case RecordMode.ADD:
                CreatInnerCityArmy(change.Row);
                break;
            case RecordMode.UPDATE:
                UpdateInnerCityArmy(change.Row);
                break;
            case RecordMode.REMOVE or RecordMode.CLEAR:
                RemoveInnerCityArmy();
                break;
        }
    }

    bool CreatInnerCityArmy(UnlockLineData? lineData)
    {
        if (lineData is null || OncreatMoveArmy.Contains(lineData.LineID))
            return false;
        OncreatMoveArmy.Add(lineData.LineID);
        regionLines.Add(lineData.LineID);
        return LineOf(lineData.LineID) is not null;
    }

    bool UpdateInnerCityArmy(UnlockLineData? lineData)
    {
        if (
            lineData is null
            || LineOf(lineData.LineID) is not { } line
            || !InnerCityMoveArmy.TryGetValue(lineData.LineID, out var army)
        )
            return false;
        var (paths, times) = GetPathsAndTimes(line, lineData);
        Place(army, paths, times, lineData.DueTime);
        return true;
    }

    /// <summary>
    /// Frees the routes of armies that have returned from a region. The routes of armies in a challenge stay occupied.
    /// </summary>
    bool RemoveInnerCityArmy()
    {
        foreach (var id in regionLines.ToArray())
            if (cityObject?.GetUnlockLineRecord?.Data.Exists(line => line.LineID == id) != true)
                Free(id);
        return true;
    }

    void ClearLines()
    {
        foreach (var id in OncreatMoveArmy.ToArray())
            Free(id);
    }

    void Free(int line)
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
        if (LineOf(LineID) is not { } line)
            return false;
        CreateChallengeArmy(LineID, line, challengeData);
        return true;
    }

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
        Place(army, paths, times, end);
    }

    public bool UpdateChallengeArmy(int LineID, ChallengeMarchData? challengeData)
    {
        if (challengeData is null)
            return false;
        if (!OncreatMoveArmy.Contains(LineID))
        {
            CreatChallengeArmy(LineID, challengeData);
            return false;
        }
        if (LineOf(LineID) is not { } line || !InnerCityMoveArmy.TryGetValue(LineID, out var army))
            return false;
        if (GetWalkTime(line, challengeData) is not var (start, end))
            return false;
        if (GameTime.GetServerTimestamp >= end)
            return true;
        var (paths, times) = GetPathsAndTimes(line, challengeData, start);
        UpdateLineRender(army.lineRenderer, paths);
        Place(army, paths, times, end);
        return true;
    }

    public bool RemoveChallengeArmy(int LineID)
    {
        if (!InnerCityMoveArmy.ContainsKey(LineID))
            return false;
        Free(LineID);
        return true;
    }

    /// <summary>
    /// Returns when the army starts to walk, in milliseconds, and when it arrives, in seconds. Returns null while it
    /// isn't walking.
    /// </summary>
    static (long Start, long End)? GetWalkTime(InnerArmyLineInfo line, ChallengeMarchData march)
    {
        (long Start, int Duration)? window = march.ChallengeState switch
        {
            ChallengeState.CHALLENGE_MARCH or ChallengeState.CHALLENGE_DELAY_RET => (
                march.ChallengeStartTime,
                line.ForwardTime
            ),
            ChallengeState.CHALLENGE_RETURN => (march.ChallengeStartTime + line.ForwardTime, line.BackTime),
            _ => null,
        };
        return window is var (start, duration) ? (start, (start + duration) / 1000) : null;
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
        var total = TweenMarchPaths.GetLength(paths);
        if (times.Length > 0)
            times[^1] = lineData.DueTime;
        for (var i = times.Length - 2; i >= 0; i--)
        {
            var part = Vector3.Distance(paths[i], paths[i + 1]) / total;
            times[i] = times[i + 1] - (long)(areaLineInfo.ForwardTime / 1000f * part);
        }
        return (paths, times);
    }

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
        var total = TweenMarchPaths.GetLength(paths);
        var time = StartTime;
        for (var i = 0; i < paths.Length; i++)
        {
            if (i > 0)
                time += (long)(Vector3.Distance(paths[i - 1], paths[i]) / total * areaLineInfo.ForwardTime);
            times[i] = time / 1000;
        }
        return (paths, times);
    }

    /// <summary>Puts an army at its current position on the route, from where it marches on.</summary>
    static void Place(InnerArmyObject army, Vector3[] paths, long[] times, long end)
    {
        if (army.gameObject is not { } figure || paths.Length < 2)
            return;
        var now = GameTime.GetServerTimestamp;
        var leg = 0;
        var length = TweenMarchPaths.GetLength(paths);
        if (now < end && now > times[0] && now < times[^1])
        {
            while (now >= times[leg + 1])
                leg++;
            var from = new Vector2(paths[leg].X, paths[leg].Y);
            var to = new Vector2(paths[leg + 1].X, paths[leg + 1].Y);
            var gone = Vector2.Distance(from, to) * (now - times[leg]) / (times[leg + 1] - times[leg]);
            paths[leg] = new(MathTools.GetBetweenPoint(from, to, gone), 0);
            times[leg] = now;
        }
        army.Play(paths[leg], paths[leg + 1]);
        TweenMarchPaths.Begin(figure, paths, times, leg, army, army.path, length);
    }

    /// <summary>
    /// Returns the kinds of soldiers in the order of the columns: riders in front and archers at the end, if the army
    /// has any.
    /// </summary>
    static SoldierType[] GetArmySoldier(string strArmyUID)
    {
        var types = API.DataService.Get<GeneralInfoService>()?.GetSoldierTypeByArmyUID(strArmyUID) ?? [];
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

using System.Globalization;

namespace Ordovan.Logic.InnerCity;

/// <summary>The ways in which a person can go on from a point of their path.</summary>
public enum BehaviorType
{
    /// <summary>The person goes on to the next point, or to a random one.</summary>
    Forward = 1,

    /// <summary>The person returns the way they came.</summary>
    Back = 2,

    /// <summary>Not in use: the person jumps back to the first point of the path.</summary>
    JumpToStart = 3,

    /// <summary>The path ends here.</summary>
    End = 4,
}

/// <summary>A point on one of the city's paths.</summary>
public sealed record ScenePointData(
    Vector3 Position,
    int PointID,
    BehaviorType BehaviorType,
    int NextPointID,
    float StayTime
)
{
    /// <summary>The points to choose from if no next point is fixed.</summary>
    public List<int> RandomList { get; private set; } = [];

    public void SetList(IEnumerable<int> ids) => RandomList = [.. ids];
}

/// <summary>The points of the paths in one area.</summary>
public sealed class AreaPointList
{
    public int AreaID { get; init; }
    public List<ScenePointData> list { get; } = [];

    public ScenePointData? GetPointData(int pointid) => list.Find(point => point.PointID == pointid);

    /// <summary>Returns a copy of the paths in which all points are moved by an offset.</summary>
    public AreaPointList MoveBy(Vector3 offset)
    {
        var movedPaths = new AreaPointList { AreaID = AreaID };
        foreach (var point in list)
            movedPaths.list.Add(point with { Position = point.Position + offset });
        return movedPaths;
    }
}

/// <summary>The paths of the city, by area.</summary>
public sealed class ScenePointList
{
    const int NoPoint = -1;

    public List<AreaPointList> AreaList { get; } = [];

    public AreaPointList? GetAreaList(int AreaID) => AreaList.Find(area => area.AreaID == AreaID);

    public ScenePointData? GetPointData(int AreaID, int pointid) => GetAreaList(AreaID)?.GetPointData(pointid);

    /// <summary>Reads the paths. Each line is one point, in the format that the file itself explains.</summary>
    public static ScenePointList Read(string text)
    {
        var paths = new ScenePointList();
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            if (line[0] != '#')
                paths.AddPoint(line);
        return paths;
    }

    void AddPoint(string line)
    {
        var parts = line.TrimEnd('<').Split('>', 2);
        var words = parts[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var nextPoints = parts.Length > 1 ? API.Tools.ParseIntArray(parts[1].Trim(), ' ') : [];
        var position = words[2].Split(',');
        var behaviour = nextPoints.Length == 0 ? BehaviorType.End : BehaviorType.Forward;
        if (line.EndsWith('<'))
            behaviour = BehaviorType.Back;
        var point = new ScenePointData(
            new(Number(position[0]), Number(position[1]), 0),
            (int)Number(words[1]),
            behaviour,
            nextPoints.Length == 1 ? nextPoints[0] : NoPoint,
            words.Length > 3 ? Number(words[3]) : 0
        );
        point.SetList(nextPoints);
        var areaID = (int)Number(words[0]);
        var area = GetAreaList(areaID);
        if (area is null)
        {
            area = new() { AreaID = areaID };
            AreaList.Add(area);
        }
        area.list.Add(point);

        static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
    }
}

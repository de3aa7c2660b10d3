using System.Globalization;

namespace Ordovan.Logic.InnerCity;

/// <summary>What a person does when they reach a point.</summary>
public enum BehaviorType
{
    Forward = 1,
    Back = 2,
    JumpToStart = 3,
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
    public AreaPointList From(Vector3 place)
    {
        var moved = new AreaPointList { AreaID = AreaID };
        foreach (var point in list)
            moved.list.Add(point with { Position = point.Position + place });
        return moved;
    }
}

/// <summary>The paths of the city, by area.</summary>
public sealed class ScenePointList
{
    const int None = -1;

    public List<AreaPointList> AreaList { get; } = [];

    public AreaPointList? GetAreaList(int AreaID) => AreaList.Find(area => area.AreaID == AreaID);

    public ScenePointData? GetPointData(int AreaID, int pointid) => GetAreaList(AreaID)?.GetPointData(pointid);

    /// <summary>Reads the paths. Each line is one point, in the format that the file itself explains.</summary>
    public static ScenePointList Read(string text)
    {
        var all = new ScenePointList();
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (line[0] == '#')
                continue;
            var back = line.EndsWith('<');
            var parts = line.TrimEnd('<').Split('>', 2);
            var words = parts[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var next = parts.Length > 1 ? API.Tools.ParseIntArray(parts[1].Trim(), ' ') : [];
            var place = words[2].Split(',');
            var leadsTo = next.Length == 1 ? next[0] : None;
            var wait = words.Length > 3 ? Number(words[3]) : 0;
            var behaviour = next.Length == 0 ? BehaviorType.End : BehaviorType.Forward;
            if (back)
                behaviour = BehaviorType.Back;
            var point = new ScenePointData(
                new(Number(place[0]), Number(place[1]), 0),
                (int)Number(words[1]),
                behaviour,
                leadsTo,
                wait
            );
            point.SetList(next);
            var area = (int)Number(words[0]);
            var points = all.GetAreaList(area);
            if (points is null)
            {
                points = new() { AreaID = area };
                all.AreaList.Add(points);
            }
            points.list.Add(point);
        }
        return all;

        static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
    }
}

using Common;

namespace Server.World;

/// <summary>Where on the map new players may settle.</summary>
public interface IPlaces
{
    /// <summary>Every province that the map of a new player shows, with its state.</summary>
    IReadOnlyList<(int Id, ProvinceState State)> Provinces(IReadOnlySet<(int X, int Y)> taken);

    /// <summary>A place for a city in the province; none when it is full.</summary>
    (int X, int Y)? Free(int province, IReadOnlySet<(int X, int Y)> taken);

    /// <summary>The areas of the world; null where there are none.</summary>
    Realm? Realm => null;

    /// <summary>The area that a tile belongs to, and its province.</summary>
    (int Area, int Province) AreaAt(int x, int y);

    /// <summary>Whether one can go from one area straight to the other.</summary>
    bool Touch(int area, int other) => false;

    /// <summary>What kind of city can stand there.</summary>
    int CityKind(int x, int y);

    /// <summary>What stands there from the beginning.</summary>
    IEnumerable<Landmark> Standing(int left, int top, int right, int bottom) => [];

    /// <summary>What grows or lies on a tile; zeros for nothing.</summary>
    (int Kind, int Level) ResourceAt(int x, int y) => default;

    /// <summary>Whether it is land that one can walk on.</summary>
    bool IsOpen(int x, int y) => false;

    /// <summary>What one sees on the tile. Along coasts it may be another than that of its area.</summary>
    Ground GroundAt(int x, int y) => LandAt(x, y)?.Ground ?? Ground.Grass;

    /// <summary>What the area there is like; null where nothing is known of it.</summary>
    (Climate Climate, Ground Ground)? LandAt(int x, int y);
}

/// <summary>A city that nobody has taken, a bridge or a pier.</summary>
/// <param name="Name">A text key.</param>
public sealed record Landmark(int X, int Y, int Kind, int Level, string Name);

/// <summary>Players settle where it is busy or free. The numbers are the client's.</summary>
public enum ProvinceState { Full, Busy, Free, Closed }

/// <summary>A few provinces of 300 by 300 tiles, for tests that need no map.</summary>
public sealed class FlatPlaces : IPlaces
{
    const int Side = 300, Step = 10;

    public IReadOnlyList<(int Id, ProvinceState State)> Provinces(IReadOnlySet<(int X, int Y)> taken) =>
        [(6001, ProvinceState.Free), (6002, ProvinceState.Busy), (7001, ProvinceState.Busy), (10001, ProvinceState.Busy), (11001, ProvinceState.Closed)];

    public (int X, int Y)? Free(int province, IReadOnlySet<(int X, int Y)> taken)
    {
        var (left, top) = (province / 1000 * Side, province % 1000 * Side);
        for (var y = top + Step; y < top + Side; y += Step)
            for (var x = left + Step; x < left + Side; x += Step)
                if (!taken.Contains((x, y))) return (x, y);
        return null;
    }

    /// <summary>Each place for a city is an area.</summary>
    public (int Area, int Province) AreaAt(int x, int y) => (1 + x / Step + y / Step * 1000, x / Side * 1000 + y / Side);

    public bool Touch(int area, int other) => Math.Abs(area % 1000 - other % 1000) <= 1 && Math.Abs(area / 1000 - other / 1000) <= 1;

    public int CityKind(int x, int y) => Array.Find(Landmarks, place => (place.X, place.Y) == (x, y))?.Kind ?? 1;

    /// <summary>What grows on each tile.</summary>
    public (int Kind, int Level) Resource { get; init; }
    /// <summary>Where nothing grows all the same.</summary>
    public Func<int, int, bool> IsBare { get; init; } = static (_, _) => false;
    public (int Kind, int Level) ResourceAt(int x, int y) => IsBare(x, y) ? default : Resource;

    /// <summary>The same for all tiles.</summary>
    public bool Open { get; init; }
    public bool IsOpen(int x, int y) => Open;

    public Landmark[] Landmarks { get; init; } = [];
    public IEnumerable<Landmark> Standing(int left, int top, int right, int bottom) =>
        Landmarks.Where(place => place.X >= left && place.X <= right && place.Y >= top && place.Y <= bottom);

    public (Climate Climate, Ground Ground)? Land { get; init; }
    public (Climate Climate, Ground Ground)? LandAt(int x, int y) => Land;
}

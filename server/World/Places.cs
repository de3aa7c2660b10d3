using Common;

namespace Server.World;

/// <summary>The land of the world: where new players can settle, and what is on each tile.</summary>
public interface IPlaces
{
    /// <summary>Returns every province on the map that a new player sees.</summary>
    IReadOnlyList<(int Id, ProvinceRoom Room)> Provinces(IReadOnlySet<(int X, int Y)> taken);

    /// <summary>Returns a free place for a city in a province, or null if the province is full.</summary>
    (int X, int Y)? Free(int province, IReadOnlySet<(int X, int Y)> taken);

    /// <summary>The areas of the world, or null if the world isn't divided into areas.</summary>
    Realm? Realm => null;

    /// <summary>Returns the numbers of the area and of the province that a tile belongs to.</summary>
    (int Area, int Province) AreaAt(int x, int y);

    /// <summary>
    /// Returns whether two areas are neighbours, so that armies can go from one directly to the other.
    /// </summary>
    bool AreNeighbours(int area, int other) => false;

    /// <summary>
    /// Returns the kind of a tile's area, as a <see cref="CityType"/>. For land with a city, it is the kind of that
    /// city.
    /// </summary>
    int KindAt(int x, int y);

    /// <summary>Returns the landmarks in a part of the map.</summary>
    IEnumerable<Landmark> LandmarksIn(int left, int top, int right, int bottom) => [];

    /// <summary>Returns the resource on a tile, or zeros if there is none.</summary>
    (int Kind, int Level) ResourceAt(int x, int y) => default;

    /// <summary>Returns whether armies can walk on a tile.</summary>
    bool IsOpen(int x, int y) => false;

    /// <summary>
    /// Returns the ground that players see on a tile. Along coasts it can differ from the ground of the tile's area.
    /// </summary>
    Ground GroundAt(int x, int y) => LandAt(x, y)?.Ground ?? Ground.Grass;

    /// <summary>Returns the climate and the ground of a tile's area, or null if they aren't known.</summary>
    (Climate Climate, Ground Ground)? LandAt(int x, int y);
}

/// <summary>
/// A place that is on the map from the beginning: a town, a famous city, a wonder, a bridge or a pier.
/// </summary>
/// <param name="Kind">A <see cref="CityType"/>.</param>
/// <param name="Name">The text key of the name, or empty for bridges and piers.</param>
public sealed record Landmark(int X, int Y, int Kind, int Level, string Name);

/// <summary>
/// A world without a map, for tests: a few provinces of 300 by 300 tiles. Tests can set what is on the tiles.
/// </summary>
public sealed class FlatPlaces : IPlaces
{
    const int Side = 300;
    const int Step = 10;

    public IReadOnlyList<(int Id, ProvinceRoom Room)> Provinces(IReadOnlySet<(int X, int Y)> taken) =>
        [
            (6001, ProvinceRoom.Free),
            (6002, ProvinceRoom.Busy),
            (7001, ProvinceRoom.Busy),
            (10001, ProvinceRoom.Busy),
            (11001, ProvinceRoom.Closed),
        ];

    public (int X, int Y)? Free(int province, IReadOnlySet<(int X, int Y)> taken)
    {
        var left = province / 1000 * Side;
        var top = province % 1000 * Side;
        for (var y = top + Step; y < top + Side; y += Step)
        for (var x = left + Step; x < left + Side; x += Step)
            if (!taken.Contains((x, y)))
                return (x, y);
        return null;
    }

    /// <summary>Treats each square of 10 by 10 tiles as an area, because it has room for one city.</summary>
    public (int Area, int Province) AreaAt(int x, int y) =>
        (1 + x / Step + y / Step * 1000, x / Side * 1000 + y / Side);

    public bool AreNeighbours(int area, int other) =>
        Math.Abs(area % 1000 - other % 1000) <= 1 && Math.Abs(area / 1000 - other / 1000) <= 1;

    public int KindAt(int x, int y) =>
        Array.Find(Landmarks, place => (place.X, place.Y) == (x, y))?.Kind ?? AreaKind.SmallestCity;

    /// <summary>The resource on all tiles.</summary>
    public (int Kind, int Level) Resource { get; init; }

    /// <summary>Whether a tile has no resource in spite of <see cref="Resource"/>.</summary>
    public Func<int, int, bool> IsBare { get; init; } = static (_, _) => false;

    public (int Kind, int Level) ResourceAt(int x, int y) => IsBare(x, y) ? default : Resource;

    /// <summary>Whether armies can walk. This applies to all tiles.</summary>
    public bool Open { get; init; }

    public bool IsOpen(int x, int y) => Open;

    public Landmark[] Landmarks { get; init; } = [];

    public IEnumerable<Landmark> LandmarksIn(int left, int top, int right, int bottom) =>
        Landmarks.Where(place => place.X >= left && place.X <= right && place.Y >= top && place.Y <= bottom);

    public (Climate Climate, Ground Ground)? Land { get; init; }

    public (Climate Climate, Ground Ground)? LandAt(int x, int y) => Land;
}

namespace Server.World;

/// <summary>Where on the map new players may settle.</summary>
public interface IPlaces
{
    /// <summary>Every province that the map of a new player shows, with its state: 2 recommended, 1 open, 0 closed.</summary>
    IReadOnlyList<(int Id, int State)> Provinces { get; }

    /// <summary>A place for a city in the province; none when it is full.</summary>
    (int X, int Y)? Free(int province, Func<int, int, bool> taken);

    /// <summary>What kind of city can stand there.</summary>
    int CityKind(int x, int y);
}

/// <summary>Four provinces of 300 by 300 tiles, for tests that need no map.</summary>
public sealed class FlatPlaces : IPlaces
{
    const int Side = 300, Step = 10;

    public IReadOnlyList<(int Id, int State)> Provinces { get; } = [(6001, 2), (6002, 1), (7001, 1), (10001, 1), (11001, 0)];

    public (int X, int Y)? Free(int province, Func<int, int, bool> taken)
    {
        var (left, top) = (province / 1000 * Side, province % 1000 * Side);
        for (var y = top + Step; y < top + Side; y += Step)
            for (var x = left + Step; x < left + Side; x += Step)
                if (!taken(x, y)) return (x, y);
        return null;
    }

    public int CityKind(int x, int y) => 1;
}

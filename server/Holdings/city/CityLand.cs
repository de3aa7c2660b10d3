using Common;

namespace Server.Holdings;

/// <summary>
/// The land of a city. Branch cities have the same regions and plots as a main city, but at other positions and with
/// their own lists of allowed buildings. So a city can become the main one, or a branch, without losing anything.
/// </summary>
public static class CityLand
{
    public static IEnumerable<PlainRow> Regions => Rows("AreaInfoRec", inBranch: false);

    public static IEnumerable<PlainRow> Plots(bool inBranch = false) => Rows("InnerCityChunk", inBranch);

    static IEnumerable<PlainRow> Rows(string table, bool inBranch) =>
        GameTables.Get(table).Rows.Where(row => row.Int("CityType") == (inBranch ? 1 : 0));
}

using Common;

namespace Server.Holdings;

/// <summary>
/// The land of a city. A branch has the regions and plots of a main city in other places, and rows of its own for what may be built there:
/// so a city can change its role, and loses nothing.
/// </summary>
public static class CityLand
{
    public static IEnumerable<PlainRow> Regions => Rows("AreaInfoRec", inBranch: false);
    public static IEnumerable<PlainRow> Plots(bool inBranch = false) => Rows("InnerCityChunk", inBranch);

    static IEnumerable<PlainRow> Rows(string table, bool inBranch) => GameTables.Get(table).Rows.Where(row => row.Int("CityType") == (inBranch ? 1 : 0));
}

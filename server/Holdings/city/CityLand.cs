namespace Server.Holdings;

/// <summary>
/// The land of a city. Branch cities have the same regions and plots as a main city, but at other positions and with
/// their own lists of allowed buildings. So a city can become the main one, or a branch, without losing anything.
/// </summary>
public static class CityLand
{
    public static IEnumerable<AreaInfoRecConfig> Regions =>
        GameTables.Get<AreaInfoRecConfig>().Rows.Where(static region => !region.IsInBranch);

    public static IEnumerable<InnerCityChunkConfig> Plots(bool inBranch = false) =>
        GameTables.Get<InnerCityChunkConfig>().Rows.Where(plot => plot.IsInBranch == inBranch);
}

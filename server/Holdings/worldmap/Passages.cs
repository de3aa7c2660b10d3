using Server.World;

namespace Server.Holdings;

/// <summary>Facts about provinces that decide through which of them an alliance can march.</summary>
/// <param name="HeldOrBought">Provinces where the alliance holds the famous city, or has bought passage from its
/// holder.</param>
/// <param name="Bases">Provinces where the alliance has a finished building.</param>
/// <param name="Taken">Provinces whose famous city is held by any alliance.</param>
public sealed record Passages(HashSet<int> HeldOrBought, HashSet<int> Bases, HashSet<int> Taken)
{
    /// <param name="alliance">Null for a player without an alliance.</param>
    public static Passages Of(LocalServer server, Alliance? alliance)
    {
        HashSet<int> taken = [.. server.World.All<Alliance>().SelectMany(holder => HeldBy(server, holder))];
        if (alliance is null)
            return new([], [], taken);
        return new(
            [.. HeldBy(server, alliance), .. RowsOf(server, alliance).Select(static passage => passage.Province)],
            [
                .. Forts
                    .Of(server.World, alliance)
                    .Where(Forts.IsBuilt)
                    .Select(fort => server.Places.AreaAt(fort.X, fort.Y).Province),
            ],
            taken
        );
    }

    public bool IsSame(Passages other) =>
        HeldOrBought.SetEquals(other.HeldOrBought) && Bases.SetEquals(other.Bases) && Taken.SetEquals(other.Taken);

    static IEnumerable<int> HeldBy(LocalServer server, Alliance alliance) =>
        FamousCities.Of(alliance).Select(city => server.Places.AreaAt(city.X, city.Y).Province);

    static IEnumerable<BoughtPassage> RowsOf(LocalServer server, Alliance alliance) =>
        alliance.Passages.Where(passage => passage.Until > server.Clock.Now);

    /// <summary>Returns the alliance that sells passage through a province, because it holds the famous city.</summary>
    public static Alliance? SellerOf(LocalServer server, int province) =>
        server.World.All<Alliance>().FirstOrDefault(holder => HeldBy(server, holder).Contains(province));

    /// <summary>
    /// Returns the passage that an alliance has bought, or null. An alliance can only have one at a time.
    /// </summary>
    public static BoughtPassage? BoughtBy(LocalServer server, Alliance alliance) =>
        RowsOf(server, alliance).FirstOrDefault();

    /// <summary>Removes a passage that has ended, and returns its province. Returns null if there is none.</summary>
    public static int? RemoveEnded(LocalServer server, Alliance alliance)
    {
        if (alliance.Passages.FirstOrDefault(passage => passage.Until <= server.Clock.Now) is not { } over)
            return null;
        alliance.Passages.Remove(over);
        return over.Province;
    }

    public static void Buy(Alliance alliance, int province, long until)
    {
        alliance.Passages.Clear();
        alliance.Passages.Add(new() { Province = province, Until = until });
    }
}

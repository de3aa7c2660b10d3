using Server.World;

namespace Server.Holdings;

/// <summary>The provinces through which an alliance can march, no matter who holds the land there.</summary>
/// <param name="Won">Provinces where the alliance holds the famous city, or has bought passage from the holder.</param>
/// <param name="Bases">Provinces where the alliance has a building.</param>
/// <param name="Taken">Provinces whose famous city is held by any alliance.</param>
public sealed record Passages(HashSet<int> Won, HashSet<int> Bases, HashSet<int> Taken)
{
    const string Bought = "passages";

    /// <param name="alliance">Null for a player without an alliance.</param>
    public static Passages Of(LocalServer server, Thing? alliance)
    {
        HashSet<int> taken = [.. server.World.All(Alliances.Kind).SelectMany(holder => HeldBy(server, holder))];
        if (alliance is null)
            return new([], [], taken);
        return new(
            [.. HeldBy(server, alliance), .. RowsOf(server, alliance).Select(static row => row.Int("province"))],
            [
                .. Forts
                    .Of(server.World, alliance)
                    .Where(Forts.IsBuilt)
                    .Select(fort => server.Places.AreaAt(fort.Int("x"), fort.Int("y")).Province),
            ],
            taken
        );
    }

    public bool IsSame(Passages other) =>
        Won.SetEquals(other.Won) && Bases.SetEquals(other.Bases) && Taken.SetEquals(other.Taken);

    static IEnumerable<int> HeldBy(LocalServer server, Thing alliance) =>
        FamousCities.Of(alliance).Select(city => server.Places.AreaAt(city.Int("x"), city.Int("y")).Province);

    static IEnumerable<Row> RowsOf(LocalServer server, Thing alliance) =>
        alliance.Table(Bought).Rows.Where(row => row.Long("until") > server.Clock.Now);

    /// <summary>Returns the alliance that sells passage through a province, because it holds the famous city.</summary>
    public static Thing? SellerOf(LocalServer server, int province) =>
        server.World.All(Alliances.Kind).FirstOrDefault(holder => HeldBy(server, holder).Contains(province));

    /// <summary>
    /// Returns the passage that an alliance has bought, or null. An alliance can only have one at a time.
    /// </summary>
    public static Row? BoughtBy(LocalServer server, Thing alliance) => RowsOf(server, alliance).FirstOrDefault();

    /// <summary>Removes a passage that has ended, and returns its province. Returns null if there is none.</summary>
    public static int? RemoveEnded(LocalServer server, Thing alliance)
    {
        if (alliance.Table(Bought).Rows.FirstOrDefault(row => row.Long("until") <= server.Clock.Now) is not { } over)
            return null;
        alliance.Table(Bought).Remove(over);
        return over.Int("province");
    }

    public static void Buy(Thing alliance, int province, long until)
    {
        alliance.Table(Bought).Clear();
        alliance.Table(Bought).Add(("province", province), ("until", until));
    }
}

using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The nations that ruled the provinces before the players came.</summary>
public static class OldNations
{
    /// <summary>The part of the game in which players join one of them.</summary>
    internal const int Countries = 100;
    const int FreeFolk = (int)LandType.OldNation_Wild;

    static readonly Lazy<ILookup<int, PlainRow>> rows = new(static () => GameTables.Get("AncientCountry").Rows.ToLookup(static row => row.Int("RegionID")));

    /// <summary>Each once; none for land that never had one.</summary>
    public static List<int> Of(int province) => [.. rows.Value[province].Select(static row => row.Int("AncientID")).Distinct()];
    public static bool IsNew(int province) => rows.Value[province].Any(static row => row.Int("NewLand") == 1);

    /// <summary>A province where an old nation began. While this server has them, no alliance gives a city there away.</summary>
    public static bool IsCore(LocalServer server, int province) =>
        server.Parts.Contains(LandTypes.OldNations) && rows.Value[province].Any(static row => row.Bool("isCore"));

    /// <summary>Whether only others may fight for the famous cities of a province.</summary>
    public static bool AreShutTo(LocalServer server, Player player, int province)
    {
        var nations = Of(province);
        return LandTypes.AreShutTo(player.Thing.Int("AncientID"), LandOf(server, province, nations), nations);
    }

    /// <summary>Whether a player's main city can move to a province.</summary>
    public static bool TakeIn(LocalServer server, Player player, int province)
    {
        var nations = Of(province);
        return LandTypes.TakesIn(player.Thing.Int("AncientID"), LandOf(server, province, nations), nations);
    }

    public static bool AreForNewcomers(LocalServer server, int province) => LandOf(server, province, Of(province)).Contains(LandType.NewPlayer);

    static List<LandType> LandOf(LocalServer server, int province, List<int> nations) =>
        LandTypes.Of(nations, IsNew(province), ForNewcomers(server), part => server.Parts.Contains(part));

    /// <summary>Where a player's main city stands: outside of all nations, or in one while this server has them; else 0.</summary>
    public static int OfHome(LocalServer server, Player player)
    {
        if (Cities.HomeOf(player) is not var (x, y)) return 0;
        var nation = Of(server.Places.AreaAt(x, y).Province).DefaultIfEmpty().Max();
        return nation == FreeFolk || server.Parts.Contains(LandTypes.OldNations) || server.Parts.Contains(Countries) ? nation : 0;
    }

    /// <summary>The people of an alliance, by its leader's.</summary>
    public static int OfLeader(Player? leader) => leader is null ? 0 : leader.Thing.Int("MainCityAncient") == FreeFolk ? FreeFolk
        : leader.Thing.Int("AncientID");

    /// <summary>Those that take newcomers here.</summary>
    public static HashSet<int> ForNewcomers(LocalServer server) =>
        server.Parts.Contains(Countries) ? [.. GameTables.Get("JoinCountry").Rows.Select(static country => country.Int("ID"))] : [];
}

using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The nations to which the provinces belonged before players came.</summary>
public static class OldNations
{
    static readonly Lazy<ILookup<int, AncientCountryConfig>> rows = new(static () =>
        GameTables.Get<AncientCountryConfig>().Rows.ToLookup(static nation => nation.RegionID)
    );

    /// <summary>Returns the old nations of a province, by the numbers of <see cref="LandType"/>.</summary>
    public static List<int> Of(int province) =>
        [.. rows.Value[province].Select(static nation => nation.AncientID).Distinct()];

    public static bool IsNew(int province) => rows.Value[province].Any(static nation => nation.NewLand);

    /// <summary>
    /// Returns whether a province is the core of an old nation, where officers can't release the cities of members.
    /// Always false on servers without old nations.
    /// </summary>
    public static bool IsCore(LocalServer server, int province) =>
        server.ExtraParts.Contains(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT)
        && rows.Value[province].Any(static nation => nation.IsCore);

    /// <summary>
    /// Returns whether a player can't attack the famous cities of a province, because it is for newcomers of other
    /// nations.
    /// </summary>
    public static bool IsClosedTo(LocalServer server, Player player, int province)
    {
        var nations = Of(province);
        return LandTypes.AreCitiesClosedTo(player.Role.AncientID, LandOf(server, province, nations), nations);
    }

    /// <summary>Returns whether a player's main city can move to a province.</summary>
    public static bool CanSettle(LocalServer server, Player player, int province)
    {
        var nations = Of(province);
        return LandTypes.CanSettle(player.Role.AncientID, LandOf(server, province, nations), nations);
    }

    public static bool AreForNewcomers(LocalServer server, int province) =>
        LandOf(server, province, Of(province)).Contains(LandType.NewPlayer);

    static List<LandType> LandOf(LocalServer server, int province, List<int> nations) =>
        LandTypes.Of(nations, IsNew(province), ForNewcomers(server), server.ExtraParts.Contains);

    /// <summary>
    /// Returns the nation in whose land a player's main city is, or 0 for none. Land outside of all nations has a
    /// number too, which is returned on every server. The others are only returned if this server has nations.
    /// </summary>
    public static int OfHome(LocalServer server, Player player)
    {
        if (Cities.HomeOf(player) is not var (x, y))
            return 0;
        var nation = Of(server.Places.AreaAt(x, y).Province).DefaultIfEmpty().Max();
        var hasNations =
            server.ExtraParts.Contains(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT) || TakeNewcomers(server);
        return hasNations || (LandType)nation == LandType.OldNation_Wild ? nation : 0;
    }

    /// <summary>Returns the nation of an alliance, which is that of its leader.</summary>
    public static int OfLeader(Player? leader)
    {
        if (leader is null)
            return 0;
        var livesOutside = leader.Role.MainCityAncient == LandType.OldNation_Wild;
        return livesOutside ? (int)LandType.OldNation_Wild : leader.Role.AncientID;
    }

    /// <summary>
    /// Returns whether new players join an old nation, which then gives them a place, instead of choosing a province.
    /// </summary>
    public static bool TakeNewcomers(LocalServer server) =>
        server.ExtraParts.Contains(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_MODULE);

    /// <summary>Returns the nations that take newcomers on this server.</summary>
    public static HashSet<int> ForNewcomers(LocalServer server) =>
        TakeNewcomers(server) ? [.. GameTables.Get<JoinCountryConfig>().Rows.Select(static country => country.ID)] : [];
}

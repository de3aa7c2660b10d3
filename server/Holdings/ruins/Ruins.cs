using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// The ruins, in which players fight for a limited time, and the rewards for that. Cities that move there return home
/// afterwards.
/// </summary>
public static class Ruins
{
    public static bool IsInside(Player player) => player.Role.IsInRuins;

    /// <inheritdoc cref="RuinsHours.HasFought"/>
    public static bool HasFought(Player player, long now) => RuinsHours.HasFought(player.Role.RuinsClose, now);

    /// <summary>
    /// Returns whether a place belongs to the ruins of the present era, which include those of earlier ones.
    /// </summary>
    public static bool Contains(LocalServer server, int x, int y) =>
        Eras.ProvincesOfRuins(server.World).Contains(server.Places.AreaAt(x, y).Province.ToString());

    /// <summary>
    /// Returns whether a player's city can move to this place: it must be an empty town in the ruins.
    /// </summary>
    public static bool CanSettle(LocalServer server, (int X, int Y) place) =>
        Contains(server, place.X, place.Y)
        && Cities.At(server, place.X, place.Y) is { Owner: null } town
        && RuinsHours.CanCityMoveTo(town.Kind)
        && town.Place == place;

    // ---------- exploit

    /// <summary>The reward for the exploit of a day.</summary>
    public static ExploitRewardConfig Prize =>
        GameTables.Get<ExploitRewardConfig>().Find("Type", (int)ExploitDataType.EXPLOIT_TYPE_RUINS)!;

    /// <summary>Counts exploit for the reward of the day, if the player's city is in the ruins.</summary>
    public static void CountExploit(Player player, int amount)
    {
        if (!IsInside(player) || amount <= 0)
            return;
        var row = FindExploit(player) ?? player.Role.Exploits.Add(new() { Type = ExploitDataType.EXPLOIT_TYPE_RUINS });
        row.Value += amount;
    }

    public static int ExploitOf(Player player) => FindExploit(player)?.Value ?? 0;

    public static bool HasPrize(Player player) =>
        FindExploit(player) is { Position: false } row && row.Value >= Prize.ExploitValue;

    public static void MarkTaken(Player player) => FindExploit(player)!.Position = true;

    public static void ForgetExploit(Player player)
    {
        if (FindExploit(player) is { } row)
            row.Table.Remove(row);
    }

    static ExploitRow? FindExploit(Player player) =>
        player.Role.Exploits.Find(exploit => exploit.Type == ExploitDataType.EXPLOIT_TYPE_RUINS);
}

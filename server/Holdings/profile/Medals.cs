/*
 * Keeps a player's medals as rows of their role, where only rows marked as shown bring buffs, and
 * stores the number of shown ones in the role's MedalCur when a medal is removed.
 */
using Server.World;

namespace Server.Holdings;

/// <summary>The medals of a player, of which some are shown to others.</summary>
static class Medals
{
    public const int MaxShown = 3;

    /// <summary>Returns the buffs of the medals that the player shows.</summary>
    public static IEnumerable<string> BuffsOf(Player player) =>
        All(player)
            .Where(static medal => medal.Shown)
            .Select(static medal => GameTables.Get<MedalInfoConfig>().Find("ConfigID", medal.ConfigId)?.BuffID)
            .OfType<string>();

    public static void AddMedal(Player player, string item)
    {
        // An item without a row in the medal table is silently ignored.
        if (GameTables.Get<MedalInfoConfig>().Find("ConfigID", item) is null)
            return;
        All(player).Add(new() { ConfigId = item });
    }

    public static void RemoveMedal(Player player, string item)
    {
        if (RowOf(player, item) is not { } medal)
            return;
        All(player).Remove(medal);
        // Has to follow the removal, as the medal may have been a shown one: with 3 shown,
        // removing one of them gives 2.
        player.Role.MedalCur = Shown(player);
    }

    public static int Shown(Player player) => All(player).Count(medal => medal.Shown);

    static Table<Medal> All(Player player) => player.Role.Medals;

    public static Medal? RowOf(Player player, string medal) => All(player).Find(owned => owned.ConfigId == medal);
}

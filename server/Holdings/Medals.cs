/*
 * Keeps a player's medals as rows of one table, where a "shown" other than 0 marks those on
 * display; only these give buffs, looked up in "MedalInfo" by "config id".
 */
using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The medals of a player, of which some are shown to others.</summary>
static class Medals
{
    public const int MaxShown = 3;

    /// <summary>Returns the buffs of the medals that the player shows.</summary>
    public static IEnumerable<string> BuffsOf(Player player) =>
        All(player)
            .Rows.Where(medal => medal.Int("shown") != 0)
            .Select(medal => GameTables.Get("MedalInfo").Find("ConfigID", medal.Text("config id"))?["buffID"])
            .OfType<string>();

    public static void AddMedal(Player player, string item)
    {
        // An item without a row in "MedalInfo" is ignored, so nothing is stored.
        if (GameTables.Get("MedalInfo").Find("ConfigID", item) is null)
            return;
        All(player).Add(("config id", item));
    }

    public static void RemoveMedal(Player player, string item)
    {
        if (RowOf(player, item) is not { } medal)
            return;
        All(player).Remove(medal);
        // Counted anew after the removal, since the medal may have been a shown one: with two
        // shown, losing one leaves 1.
        player.Thing["MedalCur"] = Shown(player);
    }

    public static int Shown(Player player) => All(player).Rows.Count(medal => medal.Int("shown") != 0);

    static Table All(Player player) => player.Thing.Table(RecordNameDefine.RECORDNAME_MEDALS);

    public static Row? RowOf(Player player, string medal) => All(player).RowBy("config id", medal);
}

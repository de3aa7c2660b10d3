using Server.World;

namespace Server.Holdings;

/// <summary>
/// Red dots that show a player that something new is waiting. They disappear once the player has looked at it.
/// </summary>
public static class Marks
{
    public const int GrowthPacks = 0;
    public const int WeekPacks = 4;
    public const int MonthPacks = 5;
    public const int ConquestShop = 6;
    public const int Looks = 8;
    public const int Ruins = 9;
    const int OfRow = 64;

    public static bool Has(Player player, int mark) =>
        player.Thing.Table("red_note_rec").Rows.ElementAtOrDefault(mark / OfRow) is { } row
        && (row.Long("64 flags") >> mark % OfRow & 1) == 1;

    public static void Set(Player player, int mark, bool on = true)
    {
        var rows = player.Thing.Table("red_note_rec");
        if (mark < 0 || mark / OfRow > rows.Rows.Count || !on && mark / OfRow == rows.Rows.Count)
            return;
        var row = mark / OfRow == rows.Rows.Count ? rows.Add() : rows.Rows[mark / OfRow];
        var flag = 1L << mark % OfRow;
        row["64 flags"] = on ? row.Long("64 flags") | flag : row.Long("64 flags") & ~flag;
    }
}

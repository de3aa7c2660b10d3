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

    /// <summary>The number of marks in a row of the table.</summary>
    const int MarksOfRow = 64;

    public static bool Has(Player player, int mark) =>
        player.Role.RedPointMarks.ElementAtOrDefault(mark / MarksOfRow) is { } row
        && (row.Flags64 >> mark % MarksOfRow & 1) == 1;

    /// <summary>Shows or hides a mark. Numbers that are out of range are ignored.</summary>
    public static void Set(Player player, int mark, bool on = true)
    {
        var table = player.Role.RedPointMarks;
        var rowNumber = mark / MarksOfRow;
        if (mark < 0 || rowNumber > table.Count)
            return;
        if (rowNumber == table.Count)
        {
            // A missing row means that all its marks are hidden, so there is nothing to hide.
            if (!on)
                return;
            table.Add();
        }
        var row = table[rowNumber];
        var flag = 1L << mark % MarksOfRow;
        row.Flags64 = on ? row.Flags64 | flag : row.Flags64 & ~flag;
    }
}

using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Marks on things that are new to a player. Clients show each mark as a red point until the player has looked at it.
/// </summary>
public static class Marks
{
    public static bool Has(Player player, RedNoteType mark) =>
        player.Role.RedPointMarks is [var marks, ..] && (marks.Flags64 >> (int)mark & 1) == 1;

    /// <summary>Sets or removes a mark. Numbers that are out of range are ignored.</summary>
    public static void Set(Player player, RedNoteType mark, bool on = true)
    {
        if (mark is < 0 or >= RedNoteType.RNT_MAX)
            return;
        var marks = player.Role.RedPointMarks is [var row, ..] ? row : player.Role.RedPointMarks.Add(new());
        var flag = 1L << (int)mark;
        marks.Flags64 = on ? marks.Flags64 | flag : marks.Flags64 & ~flag;
    }
}

using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The looks that players own for their cities, armies and ships, and the looks in use.</summary>
static class Styles
{
    /// <summary>
    /// The kinds of looks, in the sequence of their numbers from 1. Each has the player's property with the look in
    /// use, and the look of a new player.
    /// </summary>
    public static readonly (string Property, int First)[] Kinds =
    [
        ("InnerCityStyle", 0),
        ("OuterCityStyle", 1),
        ("WarStyle", 100),
        ("BoatStyle", 200),
        ("MarchStyle", 300),
    ];

    /// <summary>Returns the flag of a player's armies, and its level.</summary>
    public static (int Flag, int Level) FlagOf(Player player) => InUse(player, STYLE_TYPE.STYLE_TYPE_WARFLAG);

    static (int Style, int Level) InUse(Player player, STYLE_TYPE kind)
    {
        var style = player.Role.GetInt(Kinds[(int)kind - 1].Property);
        var level = Find(style, (int)kind) is { } look ? OwnedRow(player.Role, look)?.Level : null;
        return (style, level ?? 1);
    }

    /// <summary>
    /// Returns the columns that say how a player's armies look on the map: portrait, ships and the look of marches.
    /// </summary>
    public static (string Column, object Value)[] OfArmies(Player player) =>
        [
            ("portrait", player.Role.PhotoID),
            ("frame", player.Role.HeadFrameID),
            ("boat style", player.Role.BoatStyle),
            ("boat level", InUse(player, STYLE_TYPE.STYLE_TYPE_SHIPFLAG).Level),
            ("march style", player.Role.MarchStyle),
            ("march style level", player.Role.MarchLevel),
        ];

    /// <summary>Updates the look of armies that are marching.</summary>
    public static void ShowOnMarches(Player player)
    {
        foreach (var march in player.Role.Marches)
        foreach (var (column, value) in OfArmies(player))
            march[column] = value;
    }

    /// <summary>Returns the buffs of the looks in use.</summary>
    public static IEnumerable<string> BuffsOf(Player player)
    {
        for (var kind = 1; kind <= Kinds.Length; kind++)
        {
            if (Find(player.Role.GetInt(Kinds[kind - 1].Property), kind) is not { } look)
                continue;
            var level = OwnedRow(player.Role, look)?.Level ?? look.Level;
            if (look.Buff.ElementAtOrDefault(level - 1) is { Length: > 0 } buff)
                yield return buff;
        }
    }

    public static StyleConf? Find(int id, int kind)
    {
        if (kind < 1 || kind > Kinds.Length)
            return null;
        return GameTables.Get<StyleConf>().Rows.FirstOrDefault(style => style.ID == id && style.Type == kind);
    }

    public static Look? OwnedRow(Role role, StyleConf look)
    {
        var styleId = look.ID;
        return role.Looks.Find(owned => owned.StyleId == styleId);
    }
}

using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The looks that a player has, and those in use.</summary>
static class Styles
{
    /// <summary>By kind, from 1 on: the property with the look in use, and what a new player begins with.</summary>
    public static readonly (string Property, int First)[] Kinds =
        [("InnerCityStyle", 0), ("OuterCityStyle", 1), ("WarStyle", 100), ("BoatStyle", 200), ("MarchStyle", 300)];

    /// <summary>The flag that a player's armies carry, and its level.</summary>
    public static (int Flag, int Level) FlagOf(Player player) => InUse(player, Flags);
    const int Flags = 3, Boats = 4;

    static (int Style, int Level) InUse(Player player, int kind)
    {
        var style = player.Thing.Int(Kinds[kind - 1].Property);
        return (style, Look(style, kind) is { } look ? Held(player.Thing, look)?.Int("level") ?? 1 : 1);
    }

    /// <summary>How everybody sees a player's armies: by his face, their ships, and who marches before them.</summary>
    public static (string Column, object Value)[] OfArmies(Player player) =>
    [
        ("portrait", player.Thing.Int("PhotoID")),
        ("frame", player.Thing.Int("HeadFrameID")),
        ("boat style", player.Thing.Int("BoatStyle")),
        ("boat level", InUse(player, Boats).Level),
        ("march style", player.Thing.Int("MarchStyle")),
        ("march style level", player.Thing.Int("MarchLevel")),
    ];

    /// <summary>His armies on their way show it at once when he changes that.</summary>
    public static void ShowOnMarches(Player player)
    {
        foreach (var march in player.Thing.Table("march_rec").Rows)
            foreach (var (column, value) in OfArmies(player)) march[column] = value;
    }

    /// <summary>What the looks in use do for their owner.</summary>
    public static IEnumerable<string> BuffsOf(Player player)
    {
        for (var kind = 1; kind <= Kinds.Length; kind++)
        {
            if (Look(player.Thing.Int(Kinds[kind - 1].Property), kind) is not { } look) continue;
            var level = Held(player.Thing, look)?.Int("level") ?? look.Int("Level");
            if (look.List("Buff").ElementAtOrDefault(level - 1) is { Length: > 0 } buff) yield return buff;
        }
    }

    public static PlainRow? Look(int id, int kind)
    {
        if (kind < 1 || kind > Kinds.Length) return null;
        return GameTables.Get("StyleConf").Rows.FirstOrDefault(row => row.Int("ID") == id && row.Int("Type") == kind);
    }

    public static Row? Held(Thing role, PlainRow look) => role.Table("style_rec_new").RowBy("style id", look.Int("ID"));
}

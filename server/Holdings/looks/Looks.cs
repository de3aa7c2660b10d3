using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The looks that players own for their cities, armies and ships, and the looks in use.</summary>
static class Looks
{
    /// <summary>The looks of a new player, one of each kind.</summary>
    public static readonly (STYLE_TYPE Kind, int Look)[] FirstLooks =
    [
        (STYLE_TYPE.STYLE_TYPE_INNER, 0),
        (STYLE_TYPE.STYLE_TYPE_OUTER, 1),
        (STYLE_TYPE.STYLE_TYPE_WARFLAG, 100),
        (STYLE_TYPE.STYLE_TYPE_SHIPFLAG, 200),
        (STYLE_TYPE.STYLE_TYPE_MARCHFLAG, 300),
    ];

    /// <summary>Returns the look of a kind that the player uses.</summary>
    public static int InUse(Role role, STYLE_TYPE kind) =>
        kind switch
        {
            STYLE_TYPE.STYLE_TYPE_INNER => role.InnerCityStyle,
            STYLE_TYPE.STYLE_TYPE_OUTER => role.OuterCityStyle,
            STYLE_TYPE.STYLE_TYPE_WARFLAG => role.WarStyle,
            STYLE_TYPE.STYLE_TYPE_SHIPFLAG => role.BoatStyle,
            STYLE_TYPE.STYLE_TYPE_MARCHFLAG => role.MarchStyle,
            _ => throw new ArgumentOutOfRangeException(nameof(kind)),
        };

    /// <summary>Changes the look of a kind that the player uses.</summary>
    public static void Use(Role role, STYLE_TYPE kind, int look)
    {
        switch (kind)
        {
            case STYLE_TYPE.STYLE_TYPE_INNER:
                role.InnerCityStyle = look;
                break;
            case STYLE_TYPE.STYLE_TYPE_OUTER:
                role.OuterCityStyle = look;
                break;
            case STYLE_TYPE.STYLE_TYPE_WARFLAG:
                role.WarStyle = look;
                break;
            case STYLE_TYPE.STYLE_TYPE_SHIPFLAG:
                role.BoatStyle = look;
                break;
            case STYLE_TYPE.STYLE_TYPE_MARCHFLAG:
                role.MarchStyle = look;
                break;
        }
    }

    /// <summary>Returns the flag of a player's armies, and its level.</summary>
    public static (int Flag, int Level) FlagOf(Player player) =>
        (player.Role.WarStyle, LevelInUse(player.Role, STYLE_TYPE.STYLE_TYPE_WARFLAG));

    /// <summary>Returns the level of the look of a kind that the player uses.</summary>
    static int LevelInUse(Role role, STYLE_TYPE kind) =>
        Find(InUse(role, kind), kind) is { } look ? OwnedRow(role, look)?.Level ?? look.Level : 1;

    /// <summary>Updates the level of the look that the player's marches have.</summary>
    public static void UpdateMarchLevel(Role role) =>
        role.MarchLevel = LevelInUse(role, STYLE_TYPE.STYLE_TYPE_MARCHFLAG);

    /// <summary>Updates how an army looks on the map: its player's portrait, ships and look of marches.</summary>
    public static void Show(Player owner, IArmyLook army)
    {
        army.Portrait = owner.Role.PhotoID;
        army.Frame = owner.Role.HeadFrameID;
        army.BoatStyle = owner.Role.BoatStyle;
        army.BoatLevel = LevelInUse(owner.Role, STYLE_TYPE.STYLE_TYPE_SHIPFLAG);
        army.MarchStyle = owner.Role.MarchStyle;
        army.MarchStyleLevel = owner.Role.MarchLevel;
    }

    /// <summary>Updates the look of the player's marching armies.</summary>
    public static void ShowOnMarches(Player player)
    {
        foreach (var march in player.Role.Marches)
            Show(player, march);
    }

    /// <summary>Returns the buffs of the looks in use.</summary>
    public static IEnumerable<string> BuffsOf(Player player)
    {
        foreach (var (kind, _) in FirstLooks)
            if (
                Find(InUse(player.Role, kind), kind) is { } look
                && look.Buff.ElementAtOrDefault(LevelInUse(player.Role, kind) - 1) is { Length: > 0 } buff
            )
                yield return buff;
    }

    /// <summary>Returns the configuration of a look, or null if there is none of this kind.</summary>
    public static StyleConf? Find(int id, STYLE_TYPE kind) =>
        GameTables.Get<StyleConf>().Rows.FirstOrDefault(look => look.ID == id && look.Type == kind);

    public static Look? OwnedRow(Role role, StyleConf look) => role.Looks.Find(owned => owned.StyleId == look.ID);
}

using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>What helps a player because of all that is his, and by how much.</summary>
static class Buffs
{
    /// <summary>The technologies that his scholars have found out.</summary>
    public const string FoundOut = "ScieTechFinishRec";

    /// <summary>Those that work as long as he has what brings them.</summary>
    public static IEnumerable<string> Of(Player player) =>
        Medals.BuffsOf(player).Concat(OfFrame(player)).Concat(Styles.BuffsOf(player)).Concat(Nations.BuffsOf(player))
            .Concat(Estates.BuffsOf(player)).Concat(Fields.BuffsOf(player)).Concat(Forts.BuffsOf(player));

    /// <summary>What the frame in use does for its owner.</summary>
    static IEnumerable<string> OfFrame(Player player) => GameTables.Get("HeadFrame").Find("ID", player.Thing.Int("HeadFrameID"))?.List("Buff") ?? [];

    public static IEnumerable<(string Name, double Value)> BonusesOf(string buff) => EffectsOf(buff)
        .Select(static effect => GameTables.Get("EffectType").Find("EffectID", effect)?["Packages"])
        .SelectMany(static pack => GameTables.Get("CityPropPack").Find("ID", pack ?? "")?.Bonuses("PropList") ?? []);

    public static IEnumerable<string> EffectsOf(string buff) => GameTables.Get("Buffer").Find("BuffID", buff)?.List("EffectID") ?? [];

    /// <summary>By how much all that a player's scholars have found out raises something.</summary>
    public static double OfScholars(Player player, string name) => player.Thing.Table(FoundOut).Rows
        .Select(static row => GameTables.Get("ScieTech").Find("ScieTechID", row.Int("technology id"))?["Modify"])
        .SelectMany(static pack => GameTables.Get("CityPropPack").Find("ID", pack ?? "")?.Bonuses("PropList") ?? [])
        .Where(bonus => bonus.Name == name).Sum(static bonus => bonus.Value);

    /// <summary>By how much what works on a player speeds up his armies.</summary>
    public static float Pace(Player player)
    {
        const string pace = "ArmySpeedMul";
        const float whole = 10_000;
        var buffs = player.Thing.Table("buff_rec").Rows.Where(row => row.Text("target") == player.Uid).Select(static row => row.Text("buff"))
            .Concat(Of(player));
        return (float)(OfScholars(player, pace) + buffs.SelectMany(BonusesOf).Where(static bonus => bonus.Name == pace)
            .Sum(static bonus => bonus.Value)) / whole;
    }
}

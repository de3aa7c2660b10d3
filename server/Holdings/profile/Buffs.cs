using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The buffs that a player has because of their possessions.</summary>
static class Buffs
{
    /// <summary>
    /// Returns the buffs that have no end time: they last as long as the player has what brings them, such as a medal.
    /// </summary>
    public static IEnumerable<string> Of(Player player) =>
        Medals
            .BuffsOf(player)
            .Concat(OfFrame(player))
            .Concat(Looks.BuffsOf(player))
            .Concat(Nations.BuffsOf(player))
            .Concat(Estates.BuffsOf(player))
            .Concat(Fields.BuffsOf(player))
            .Concat(Forts.BuffsOf(player));

    /// <summary>Returns the buffs of the portrait frame in use.</summary>
    static IEnumerable<string> OfFrame(Player player) =>
        GameTables.Get<HeadFrameConfig>().Find(player.Role.HeadFrameID)?.Buff ?? [];

    /// <summary>Returns the buffs that have these effects. An effect of 0 stands for none.</summary>
    public static IEnumerable<string> OfEffects(IEnumerable<int> effects) =>
        effects
            .Where(static effect => effect > 0)
            .Select(static effect => GameTables.Get<BufferConfig>().Find("EffectID", effect)?.BuffID)
            .OfType<string>();

    public static IEnumerable<(string Name, double Value)> BonusesOf(string buff) =>
        EffectsOf(buff)
            .Select(static effect => GameTables.Get<EffectTypeConfig>().Find("EffectID", effect)?.Packages)
            .SelectMany(static pack => GameTables.Get<CityPropPackConfig>().Find(pack ?? "")?.PropList ?? []);

    public static IEnumerable<string> EffectsOf(string buff) =>
        GameTables.Get<BufferConfig>().Find("BuffID", buff)?.List("EffectID") ?? [];

    /// <summary>Returns by how much the player's technologies raise a value.</summary>
    public static double TechnologyBonus(Player player, string name) =>
        player
            .Role.FinishedTechnologies.Select(static technology =>
                GameTables.Get<ScieTechConfig>().Find("ScieTechID", technology.TechnologyId)?.Modify
            )
            .SelectMany(static pack => GameTables.Get<CityPropPackConfig>().Find(pack ?? "")?.PropList ?? [])
            .Where(bonus => bonus.Name == name)
            .Sum(static bonus => bonus.Value);

    /// <summary>Returns by how much the player's technologies and these bonuses of buffs raise a value.</summary>
    /// <param name="name">The name of the value in the table "CityPropPack". The result is in the same unit as there: 3
    /// percent is 0.03 for some values, and 300 for others.</param>
    public static double Total(Player player, IEnumerable<(string Name, double Value)> bonusesOfBuffs, string name) =>
        bonusesOfBuffs.Where(bonus => bonus.Name == name).Sum(static bonus => bonus.Value)
        + TechnologyBonus(player, name);

    /// <summary>
    /// Returns by how much all buffs and technologies speed up the player's armies. 0.1 means a tenth.
    /// </summary>
    public static float ArmySpeed(Player player)
    {
        const float tenThousandths = 10_000;
        var buffs = player
            .Role.Buffs.Where(buff => buff.Target == player.Uid)
            .Select(static buff => buff.Buff)
            .Concat(Of(player));
        return (float)Total(player, buffs.SelectMany(BonusesOf), BonusNames.ArmySpeed) / tenThousandths;
    }
}

using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The kinds of buildings that give temporary effects.</summary>
public enum WarEffectSource
{
    WarFort = 1,
    Beacon = 2,
}

/// <summary>
/// Temporary effects of alliance buildings. War forts help the armies that live in them, and beacons help everybody in
/// the alliance who defends the land around them.
/// </summary>
public static class WarEffects
{
    public static WarEffectConfig? Find(WarEffectSource source, int effect) =>
        source == WarEffectSource.WarFort
            ? GameTables.Get<WarFortEffectConfig>().Find("EffectID", effect)
            : GameTables.Get<BeaconEffectConfig>().Find("EffectID", effect);

    public static bool CanGive(Fort building, WarEffectSource source) =>
        Forts.IsBuilt(building)
        && building.Kind
            == (
                source == WarEffectSource.WarFort
                    ? CityType.CONF_CITY_TYPE_WAR_FORT
                    : CityType.CONF_CITY_TYPE_WAR_WARNNING
            );

    /// <summary>
    /// Returns the last effect that was started. It can be over while the building still can't start the next one.
    /// </summary>
    public static StartedWarEffect? LastEffect(Fort building, WarEffectSource source) =>
        building.Effects.Find(effect => effect.Kind == source);

    public static void Begin(Fort building, WarEffectSource source, WarEffectConfig effect, long now)
    {
        var row = LastEffect(building, source) ?? building.Effects.Add(new() { Kind = source });
        row.Effect = effect.EffectID;
        row.Began = now;
    }

    static int Strength(Fort building, WarEffectSource source, long now) =>
        LastEffect(building, source) is { } last
        && Find(source, last.Effect) is { } effect
        && now < last.Began + effect.EffectTime
            ? effect.Params
            : 0;

    /// <summary>
    /// Returns by how much the fort in which an army lives improves the army's attack now, in percent.
    /// </summary>
    public static int AttackBonus(Player player, Army army, long now) =>
        Forts.FortOf(player, army) is { } fort ? Strength(fort, WarEffectSource.WarFort, now) : 0;

    /// <summary>
    /// Returns by how much the effects of beacons improve an army's defence at the place where it is, in percent.
    /// </summary>
    public static int DefenceBonus(Player player, Army army, long now)
    {
        if (Alliances.Of(player) is not { } alliance)
            return 0;
        var place = StandingArmies.Of(player, army) is { } stay
            ? StandingArmies.PlaceOf(stay)
            : (army.ReturnX, army.ReturnZ);
        return Forts
            .Of(player.World, alliance)
            .Where(fort => CanGive(fort, WarEffectSource.Beacon) && Forts.Reaches(fort, place))
            .Select(fort => Strength(fort, WarEffectSource.Beacon, now))
            .DefaultIfEmpty()
            .Max();
    }
}

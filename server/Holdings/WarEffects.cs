using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Temporary effects of alliance buildings. War forts help the armies that live in them, and beacons help everybody in
/// the alliance who defends the land around them.
/// </summary>
public static class WarEffects
{
    public const int OfFort = 1;
    public const int OfBeacon = 2;
    const string Effects = "effects";

    public static PlainTable Choices(int kind) => GameTables.Get(kind == OfFort ? "WarFortEffect" : "WarWarnEffect");

    public static bool CanGive(Thing building, int kind) =>
        Forts.IsBuilt(building)
        && building.Is(
            "kind",
            kind == OfFort ? CityType.CONF_CITY_TYPE_WAR_FORT : CityType.CONF_CITY_TYPE_WAR_WARNNING
        );

    /// <summary>
    /// Returns the last effect that was started. It may be over while the building still can't start the next one.
    /// </summary>
    public static Row? LastEffect(Thing building, int kind) => building.Table(Effects).RowBy("kind", kind);

    public static PlainRow? RowOf(Row used) => Choices(used.Int("kind")).Find("EffectID", used.Int("effect"));

    public static void Begin(Thing building, int kind, PlainRow effect, long now)
    {
        var row = LastEffect(building, kind) ?? building.Table(Effects).Add(("kind", kind));
        row["effect"] = effect.Int("EffectID");
        row["began"] = now;
    }

    static int Strength(Thing building, int kind, long now) =>
        LastEffect(building, kind) is { } used
        && RowOf(used) is { } effect
        && now < used.Long("began") + effect.Long("EffectTime")
            ? effect.Int("Params")
            : 0;

    /// <summary>
    /// Returns by how much the effect of its fort improves an army's attack, in percent.
    /// </summary>
    public static int Attack(Player player, Thing army, long now) =>
        Forts.HomeOf(player, army) is { } fort ? Strength(fort, OfFort, now) : 0;

    /// <summary>
    /// Returns by how much the effects of beacons improve an army's defence at the place where it is, in percent.
    /// </summary>
    public static int Defence(Player player, Thing army, long now)
    {
        if (Alliances.Of(player) is not { } alliance)
            return 0;
        var place = Garrisons.Of(player, army) is { } stay
            ? Garrisons.PlaceOf(stay)
            : (army.Int("ReturnX"), army.Int("ReturnZ"));
        return Forts
            .Of(player.World, alliance)
            .Where(fort => CanGive(fort, OfBeacon) && Covers(fort, place))
            .Select(fort => Strength(fort, OfBeacon, now))
            .DefaultIfEmpty()
            .Max();
    }

    static bool Covers(Thing beacon, (int, int) place) =>
        FortReach.IsInReach(
            Forts.PlaceOf(beacon),
            place,
            GameTables.Setting(FortReach.Setting((int)CityType.CONF_CITY_TYPE_WAR_WARNNING))
        );
}

using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The place or building that a battle is about, and what the winner gets.</summary>
/// <param name="Level">The level of the place.</param>
/// <param name="Name">The name of the place.</param>
/// <param name="Info">Further information that clients need for this kind of battle.</param>
public sealed record BattlePrize(
    BattleType Battle,
    int X,
    int Y,
    CityType PlaceType,
    int Level,
    string Name,
    string Info = ""
)
{
    const int BelowWalls = 100;
    const int InArena = 101;

    public bool IsCity => Battle == BattleType.BT_CITY;

    /// <summary>
    /// The battlefield of a challenge. It only changes the look, and gives neither side an advantage.
    /// </summary>
    public int Battlefield { get; init; }

    /// <summary>
    /// A number that the fights of one march in the formation challenge have in common. Null for other battles, each of
    /// which gets a number of its own.
    /// </summary>
    public uint? Series { get; init; }

    // ---------- the result

    /// <summary>The effect of the battle on the place.</summary>
    public AttackResult AttackResult { get; init; }

    /// <summary>The damage that the attacker has done to the walls.</summary>
    public int WallDamage { get; init; }

    /// <summary>
    /// The fate of a building, or of a city that its player keeps after the walls fell, as a text key.
    /// </summary>
    public string Fate { get; init; } = "";

    /// <summary>The resources that the winner takes, by kind.</summary>
    public IReadOnlyList<long> Spoils { get; init; } = [];

    /// <summary>The goods that the winner found at the place.</summary>
    public IReadOnlyList<Drop> Found { get; init; } = [];

    /// <summary>The lesson that a master has given one of the winner's heroes, as the report writes it.</summary>
    public string Lesson { get; init; } = "";

    /// <summary>The prestige that the winner gained.</summary>
    public int Prestige { get; init; }

    // ---------- kinds of battles

    public static BattlePrize Field((int X, int Y) place, ResourcesBlockConfig field) =>
        OnLand(BattleType.BT_GRID, place.X, place.Y, field.ResLevel, PlayerNames.Key(field.Remark));

    public static BattlePrize Treasure(Treasure treasure, int level, string name) =>
        OnLand(BattleType.BT_GRID, treasure.X, treasure.Y, level, name) with
        {
            AttackResult = AttackResult.BATTLE_REPORT_IGNORE_OCCUPY,
        };

    public static BattlePrize Wild(WildPlace place)
    {
        var name = Estates.KindOf(place.Kind)!.Name;
        return OnLand(BattleType.BT_GRID, place.X, place.Y, place.Level, name);
    }

    public static BattlePrize City(MapCity city) =>
        new(BattleType.BT_CITY, city.X, city.Y, (CityType)city.Kind, city.Level, city.Name);

    public static BattlePrize Fort(Fort fort) =>
        new(BattleType.BT_CITY, fort.X, fort.Y, fort.Kind, fort.Level, fort.Name);

    public static BattlePrize Challenge(Army army, ChallengeFight fight) =>
        AtHome(BattleType.BT_YANWU, army, fight.Write());

    public static readonly BattlePrize Arena = OnLand(BattleType.BT_ARENA, x: 0, y: 0, level: 1, name: "");

    public static BattlePrize Region(Army army, int region) => AtHome(BattleType.BT_UNLOCK, army, $"{region}");

    static BattlePrize AtHome(BattleType kind, Army army, string info) =>
        OnLand(kind, army.ReturnX, army.ReturnZ, level: 1, name: "") with
        {
            Info = info,
        };

    static BattlePrize OnLand(BattleType kind, int x, int y, int level, string name) =>
        new(kind, x, y, CityType.CONF_CITY_TYPE_BLOCK, level, name);

    // ---------- the battlefield

    /// <summary>Returns the type of the battlefield in the table "BattleTerrainType".</summary>
    /// <param name="ground">The number of the <see cref="Ground"/>.</param>
    public int BattlefieldOn(int ground) =>
        Battle switch
        {
            BattleType.BT_CITY or BattleType.BT_UNLOCK => BattlefieldBelowWalls(ground),
            BattleType.BT_ARENA => InArena,
            BattleType.BT_YANWU when Battlefield > 0 => Battlefield,
            _ => ground,
        };

    /// <summary>
    /// Returns the battlefield in front of a city's walls. Some grounds have one of their own, all others share one.
    /// </summary>
    static int BattlefieldBelowWalls(int ground)
    {
        var battlefield = BelowWalls + ground;
        // The number for the first ground already belongs to the arena.
        var exists =
            battlefield > InArena && GameTables.Get<BattleTerrainTypeConfig>().Find("Type", battlefield) is not null;
        return exists ? battlefield : BelowWalls;
    }
}

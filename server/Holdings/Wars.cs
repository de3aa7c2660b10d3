using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Wars between alliances. A war is declared for one city, but for a day it counts for all fights between the two
/// alliances. Both can use stratagems, one at a time.
/// </summary>
public static class Wars
{
    public const string Kind = "war";
    const string Stratagems = "stratagems";

    /// <summary>The usual strength of walls, in percent.</summary>
    const int NormalStrength = 100;

    /// <summary>
    /// The number of the stratagem with which armies march straight to the enemy's cities. The client uses the same
    /// number.
    /// </summary>
    public const int Storm = 1;

    public static IEnumerable<Thing> Running(GameWorld world) =>
        world.All(Kind).Where(static war => war.Int("over") == 0);

    public static IEnumerable<Thing> Of(GameWorld world, Thing alliance) =>
        Running(world).Where(war => IsIn(war, alliance));

    /// <summary>
    /// Returns the wars between two alliances. There can be two, if each has declared one. The older war comes first.
    /// </summary>
    static IEnumerable<Thing> AllBetween(GameWorld world, Thing one, Thing other) =>
        Of(world, one).Where(war => one != other && IsIn(war, other));

    /// <summary>Returns the war between two alliances that ends last.</summary>
    public static Thing? Between(GameWorld world, Thing one, Thing other) =>
        AllBetween(world, one, other).MaxBy(static war => war.Long("ends"));

    public static Thing? At(GameWorld world, int x, int y) =>
        Running(world).FirstOrDefault(war => (war.Int("x"), war.Int("y")) == (x, y));

    /// <summary>Returns the alliance to which a place belongs, either directly or through a member.</summary>
    public static Thing? HolderAt(LocalServer server, int x, int y) =>
        Forts.At(server.World, x, y) is { } fort ? Forts.AllianceOf(server.World, fort)
        : Cities.HolderOf(server, (x, y)) is { } holder ? Alliances.Of(holder)
        : null;

    public static bool IsIn(Thing war, Thing alliance) =>
        war.Text("attacker") == alliance.Uid || war.Text("target") == alliance.Uid;

    // ---------- exploit and broken walls

    const string Fighters = "fighters";

    /// <summary>
    /// Adds exploit to what a player has achieved in their alliance's war against the enemy's alliance. Does nothing if
    /// there is no such war.
    /// </summary>
    public static void AddExploit(Player player, Player enemy, int exploit) =>
        AddToFighter(player, enemy, "exploit", exploit);

    /// <summary>
    /// Adds damage to the enemy's walls to what a player has achieved in their alliance's war against the enemy's
    /// alliance. Does nothing if there is no such war.
    /// </summary>
    public static void AddWallDamage(Player player, Player enemy, int walls) =>
        AddToFighter(player, enemy, "walls", walls);

    static void AddToFighter(Player player, Player enemy, string what, int amount)
    {
        if (
            amount <= 0
            || Alliances.Of(player) is not { } own
            || Alliances.Of(enemy) is not { } other
            || AllBetween(player.World, own, other).FirstOrDefault() is not { } war
        )
            return;
        var row = war.Table(Fighters).RowBy("player", player.Uid)
            ?? war.Table(Fighters).Add(("player", player.Uid), ("alliance", own.Uid));
        row[what] = row.Int(what) + amount;
    }

    public static int ExploitOf(Thing war, Player player) =>
        war.Table(Fighters).RowBy("player", player.Uid)?.Int("exploit") ?? 0;

    public static int WallDamageOf(Thing war, Player player) =>
        war.Table(Fighters).RowBy("player", player.Uid)?.Int("walls") ?? 0;

    public static int ScoreOf(Thing war, string alliance) =>
        war.Table(Fighters).Rows.Where(row => row.Text("alliance") == alliance).Sum(static row => row.Int("exploit"));

    public static IEnumerable<Player> FightersOf(GameWorld world, Thing war) =>
        war.Table(Fighters).Rows.Select(row => world.PlayerBy(row.Text("player"))).OfType<Player>();

    // ---------- stratagems

    public static IEnumerable<PlainRow> Choices(bool ofAttacker) =>
        GameTables.Get("WarStratagem").Rows.Where(row => row.Int("IsAttack") == (ofAttacker ? 1 : 0));

    public static IEnumerable<Row> StratagemsIn(Thing war, long now) =>
        war.Table(Stratagems).Rows.Where(used => used.Long("ends") > now);

    public static void Use(Thing war, Thing alliance, PlainRow stratagem, long now) =>
        war.Table(Stratagems)
            .Add(
                ("stratagem", stratagem.Int("ID")),
                ("alliance", alliance.Uid),
                ("began", now),
                ("ends", Math.Min(war.Long("ends"), now + stratagem.Int("Hours") * 3600L))
            );

    /// <summary>Returns whether an alliance is using a stratagem against another one now.</summary>
    public static bool IsUsing(GameWorld world, Thing? alliance, Thing? other, int stratagem, long now) =>
        alliance is not null
        && other is not null
        && AllBetween(world, alliance, other)
            .SelectMany(war => StratagemsIn(war, now))
            .Any(used => used.Text("alliance") == alliance.Uid && used.Int("stratagem") == stratagem);

    /// <summary>
    /// Returns the damage to the enemy's walls. The attacker's stratagem can increase it, and the defender's reduce it.
    /// </summary>
    public static int ApplyStratagems(GameWorld world, Thing? attacker, Thing? defender, int strength, long now)
    {
        if (attacker is null || defender is null)
            return strength;
        foreach (var used in AllBetween(world, attacker, defender).SelectMany(war => StratagemsIn(war, now)))
        {
            if (GameTables.Get("WarStratagem").Find("ID", used.Int("stratagem")) is not { } stratagem)
                continue;
            var percent = stratagem.Int("Walls");
            var user = stratagem.Int("IsAttack") == 1 ? attacker : defender;
            if (percent > 0 && used.Text("alliance") == user.Uid)
                strength = (int)((long)strength * percent / NormalStrength);
        }
        return strength;
    }
}

using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// Wars between alliances. A war is declared for one city, but for a day it counts for all fights between the two
/// alliances. Both can use stratagems, one at a time.
/// </summary>
public static class Wars
{
    public static IEnumerable<War> Running(GameWorld world) => world.All<War>().Where(static war => !war.Over);

    public static IEnumerable<War> Of(GameWorld world, Alliance alliance) =>
        Running(world).Where(war => IsIn(war, alliance));

    /// <summary>
    /// Returns the wars between two alliances. There can be two, if each has declared one. The older war comes first.
    /// </summary>
    static IEnumerable<War> AllBetween(GameWorld world, Alliance one, Alliance other) =>
        Of(world, one).Where(war => one != other && IsIn(war, other));

    /// <summary>Returns the war between two alliances that ends last.</summary>
    public static War? Between(GameWorld world, Alliance one, Alliance other) =>
        AllBetween(world, one, other).MaxBy(static war => war.Ends);

    public static War? At(GameWorld world, int x, int y) =>
        Running(world).FirstOrDefault(war => (war.X, war.Y) == (x, y));

    /// <summary>Returns the alliance to which a place belongs, either directly or through a member.</summary>
    public static Alliance? AllianceAt(LocalServer server, int x, int y) =>
        Forts.At(server.World, x, y) is { } fort ? Forts.AllianceOf(server.World, fort)
        : Cities.HolderOrLeaderOf(server, (x, y)) is { } holder ? Alliances.Of(holder)
        : null;

    /// <summary>
    /// Returns the war that matters to the player: the one in which they have done most, or else the oldest. Null if
    /// their alliance is in no war.
    /// </summary>
    public static War? MainOf(Player player) =>
        Alliances.Of(player) is { } alliance
            ? Of(player.World, alliance).MaxBy(war => ExploitOf(war, player) + WallDamageOf(war, player))
            : null;

    /// <summary>
    /// Returns whether the player's alliance holds the city that the war is about. Its members need to break fewer
    /// walls for a prize.
    /// </summary>
    public static bool HoldsCity(LocalServer server, Player player, War war) =>
        AllianceAt(server, war.X, war.Y) is { } holder && Alliances.Of(player) == holder;

    /// <summary>Returns the alliances in a war, except one that has been dissolved.</summary>
    public static IEnumerable<Alliance> AlliancesIn(GameWorld world, War war) =>
        new string[] { war.Attacker, war.Target }
            .Select(world.Find<Alliance>)
            .OfType<Alliance>();

    public static bool IsIn(War war, Alliance alliance) => war.Attacker == alliance.Uid || war.Target == alliance.Uid;

    // ---------- exploit and broken walls

    /// <summary>
    /// Adds exploit to a player's record in the war between their alliance and the enemy's. Does nothing if there is no
    /// such war.
    /// </summary>
    public static void CountExploit(Player player, Player enemy, int exploit)
    {
        if (exploit > 0)
            GetOrAddFighter(player, enemy)?.Exploit += exploit;
    }

    /// <summary>
    /// Adds damage to walls to a player's record in the war between their alliance and the enemy's. Does nothing if
    /// there is no such war.
    /// </summary>
    public static void CountWallDamage(Player player, Player enemy, int damage)
    {
        if (damage > 0)
            GetOrAddFighter(player, enemy)?.Walls += damage;
    }

    /// <summary>
    /// Returns a player's record in the war between their alliance and the enemy's, and adds it if it is missing.
    /// Returns null if there is no such war.
    /// </summary>
    static WarFighter? GetOrAddFighter(Player player, Player enemy)
    {
        if (
            Alliances.Of(player) is not { } own
            || Alliances.Of(enemy) is not { } other
            || AllBetween(player.World, own, other).FirstOrDefault() is not { } war
        )
            return null;
        return war.Fighters.Find(fighter => fighter.Player == player.Uid)
            ?? war.Fighters.Add(new() { Player = player.Uid, Alliance = own.Uid });
    }

    public static int ExploitOf(War war, Player player) =>
        war.Fighters.Find(fighter => fighter.Player == player.Uid)?.Exploit ?? 0;

    public static int WallDamageOf(War war, Player player) =>
        war.Fighters.Find(fighter => fighter.Player == player.Uid)?.Walls ?? 0;

    public static int ScoreOf(War war, string alliance) =>
        war.Fighters.Where(fighter => fighter.Alliance == alliance).Sum(static fighter => fighter.Exploit);

    public static IEnumerable<Player> FightersOf(GameWorld world, War war) =>
        war.Fighters.Select(fighter => world.PlayerBy(fighter.Player)).OfType<Player>();

    // ---------- stratagems

    public static IEnumerable<WarStratagemConfig> Choices(bool ofAttacker) =>
        GameTables.Get<WarStratagemConfig>().Rows.Where(stratagem => stratagem.IsAttack == ofAttacker);

    public static IEnumerable<UsedStratagem> StratagemsIn(War war, long now) =>
        war.Stratagems.Where(used => used.Ends > now);

    public static void Use(War war, Alliance alliance, WarStratagemConfig stratagem, long now) =>
        war.Stratagems.Add(
            new()
            {
                Stratagem = stratagem.ID,
                Alliance = alliance.Uid,
                Began = now,
                Ends = StratagemRules.GetEnd(now, stratagem.Hours, war.Ends),
            }
        );

    /// <summary>Returns whether an alliance is using a stratagem against another one now.</summary>
    public static bool IsUsing(GameWorld world, Alliance? alliance, Alliance? other, int stratagem, long now) =>
        alliance is not null
        && other is not null
        && AllBetween(world, alliance, other)
            .SelectMany(war => StratagemsIn(war, now))
            .Any(used => used.Alliance == alliance.Uid && used.Stratagem == stratagem);

    /// <summary>
    /// Returns the damage to the enemy's walls. The attacker's stratagem can increase it, and the defender's reduce it.
    /// </summary>
    public static int ApplyStratagems(GameWorld world, Alliance? attacker, Alliance? defender, int strength, long now)
    {
        if (attacker is null || defender is null)
            return strength;
        foreach (var used in AllBetween(world, attacker, defender).SelectMany(war => StratagemsIn(war, now)))
        {
            if (GameTables.Get<WarStratagemConfig>().Find(used.Stratagem) is not { } stratagem)
                continue;
            var percent = stratagem.Walls;
            var user = stratagem.IsAttack ? attacker : defender;
            if (percent > 0 && used.Alliance == user.Uid)
                strength = (int)((long)strength * percent / StratagemRules.NormalWallDamage);
        }
        return strength;
    }
}

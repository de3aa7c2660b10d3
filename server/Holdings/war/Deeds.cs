using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// What players earn by fighting: exploit and experience for beaten soldiers, and points for broken walls. Both exploit
/// and these points count for ranks of nobility, rankings and prizes of wars. They are also currencies of several
/// shops.
/// </summary>
public static class Deeds
{
    /// <summary>How many beaten soldiers bring one point of exploit.</summary>
    const int SoldiersOfExploit = 10;

    static readonly Lazy<List<ExperienceReduction>> reductions = new(static () =>
        ExperienceReductions.Read(GameTables.TextSetting(ExperienceReductions.Setting))
    );

    /// <summary>
    /// Gives a player and the heroes of an army exploit and experience for soldiers that they have beaten.
    /// </summary>
    /// <param name="level">Level of the hero who led the beaten soldiers.</param>
    /// <param name="enemy">The player for whom they fought, or null.</param>
    /// <param name="times">Factor for the heroes' experience.</param>
    public static void RewardBeatenSoldiers(
        Player player,
        Army army,
        int soldiers,
        int level,
        Player? enemy = null,
        int times = 1
    )
    {
        foreach (var hero in Armies.HeroesOf(player, army))
        {
            // Heroes learn less from soldiers whose leader is far below their own level.
            var reduction = ExperienceReductions.Of(reductions.Value, hero.Level, level)?.Reduce ?? 0;
            Heroes.GainExperience(player, hero, times * soldiers * (100 - reduction) / 100);
        }
        var exploit = soldiers / SoldiersOfExploit;
        AddExploit(player, exploit);
        if (enemy is not null)
            Wars.CountExploit(player, enemy, exploit);
    }

    /// <summary>Gives exploit to a player. In the ruins it also counts for the daily reward of the ruins.</summary>
    public static void AddExploit(Player player, int exploit)
    {
        var role = player.Role;
        role.ExploitCur += exploit;
        role.ExploitTotal += exploit;
        Ruins.CountExploit(player, exploit);
        MemberRowOf(player)?.WeekExploit += exploit;
    }

    /// <summary>Gives a player points for damage to walls.</summary>
    /// <param name="enemy">
    /// The player whose city was attacked: if their alliance is at war with the attacker's, the damage also counts for
    /// that war. Null for all other walls.
    /// </param>
    public static void AddWallDamage(Player player, int damage, Player? enemy = null)
    {
        var role = player.Role;
        role.CurAtkCityValue += damage;
        role.TotalAtkCityValue += damage;
        role.HistoryAtkCityValue = role.TotalAtkCityValue;
        MemberRowOf(player)?.WeekAttack += damage;
        if (enemy is not null)
            Wars.CountWallDamage(player, enemy, damage);
    }

    /// <summary>
    /// Returns the row in which the alliance's members see what the player has achieved this week, or null without an
    /// alliance.
    /// </summary>
    static AllianceMember? MemberRowOf(Player player) =>
        Alliances.Of(player) is { } alliance ? Alliances.MemberRow(alliance, player) : null;
}

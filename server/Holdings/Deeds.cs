using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>
/// What players earn in war: experience and exploit for beaten soldiers, renown for broken walls. Ranks ask for exploit and renown, shops take them.
/// </summary>
public static class Deeds
{
    const int SoldiersOfExploit = 10;

    static readonly Lazy<List<Lesson>> lessons = new(static () => Lessons.Read(GameTables.Get("GameConfig").Find("ID", Lessons.Setting)?["Value"] ?? ""));

    /// <param name="level">Of the hero who led them.</param>
    /// <param name="enemy">Whose soldiers they were; null for those of the game.</param>
    /// <param name="times">More than 1 when the heroes learn more of it than usual.</param>
    public static void Beat(Player player, Thing army, int soldiers, int level, Player? enemy = null, int times = 1)
    {
        const int all = 100;
        foreach (var hero in Armies.HeroesOf(player, army))
            Heroes.Gain(player, hero, times * soldiers * (all - (Lessons.Of(lessons.Value, hero.Int("Level"), level)?.Reduce ?? 0)) / all);
        var exploit = soldiers / SoldiersOfExploit;
        Earn(player, exploit);
        if (enemy is not null) Wars.Earn(player, enemy, exploit);
    }

    /// <summary>Whatever he earns in the ruins counts for their prize too.</summary>
    public static void Earn(Player player, int exploit)
    {
        var role = player.Thing;
        (role["ExploitCur"], role["ExploitTotal"]) = (role.Int("ExploitCur") + exploit, role.Long("ExploitTotal") + exploit);
        Ruins.Earn(player, exploit);
        CountWeek(player, "week exploit", exploit);
    }

    public static void Break(Player player, int walls)
    {
        foreach (var renown in (string[])["CurAtkCityValue", "TotalAtkCityValue", "HistoryAtkCityValue"])
            player.Thing[renown] = player.Thing.Int(renown) + walls;
        CountWeek(player, "week attack", walls);
    }

    /// <summary>His alliance sees what each member did lately.</summary>
    static void CountWeek(Player player, string what, int amount)
    {
        if (Alliances.Of(player) is { } alliance && Alliances.MemberRow(alliance, player) is { } row) row[what] = row.Int(what) + amount;
    }
}

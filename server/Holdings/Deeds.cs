using Server.World;

namespace Server.Features;

/// <summary>What players earn in war: experience and exploit for beaten soldiers, renown for broken walls. Ranks ask for exploit and renown, shops take them.</summary>
public static class Deeds
{
    const int SoldiersOfExploit = 10;

    public static void Beat(Player player, Thing army, int soldiers)
    {
        foreach (var hero in Armies.HeroesOf(player, army)) Heroes.Gain(player, hero, soldiers);
        var (exploit, role) = (soldiers / SoldiersOfExploit, player.Thing);
        (role["ExploitCur"], role["ExploitTotal"]) = (role.Int("ExploitCur") + exploit, role.Long("ExploitTotal") + exploit);
    }

    public static void Break(Player player, int walls)
    {
        foreach (var renown in (string[])["CurAtkCityValue", "TotalAtkCityValue", "HistoryAtkCityValue"]) player.Thing[renown] = player.Thing.Int(renown) + walls;
    }
}

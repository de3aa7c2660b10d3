using Common;
using Server.World;

namespace Server.Features;

/// <summary>Heroes fill up their ranks from the reserves where their army lives.</summary>
public static class Troops
{
    /// <summary>Each hero takes as many as he wants, as far as he can lead them, they are there and the player can equip them.</summary>
    /// <returns>How many joined.</returns>
    public static int Fill(Player player, Thing army, IEnumerable<(Thing Hero, int Wanted)> wishes)
    {
        var joined = 0;
        foreach (var (hero, wanted) in wishes)
        {
            var cost = CostOf(hero.Int("SoldierLvType"));
            var gap = hero.Int("SoldierCountMax") - hero.Int("SoldierCount");
            var count = (int)Math.Min(Math.Min(wanted, gap), Reserves.CountFor(player, army, hero.Int("SoldierType")));
            foreach (var (kind, each) in cost) count = (int)Math.Min(count, Purse.Resource(player, kind) / each);
            if (count <= 0 || !Purse.Pay(player, [.. cost.Select(part => (part.Kind, part.Each * count))])) continue;
            Reserves.TakeFor(player, army, hero.Int("SoldierType"), count);
            hero["SoldierCount"] = hero.Int("SoldierCount") + count;
            joined += count;
        }
        if (joined > 0) Armies.Recount(player, army);
        return joined;
    }

    /// <summary>All heroes to the brim, as far as that is possible.</summary>
    public static int Fill(Player player, Thing army) => Fill(player, army, Armies.HeroesOf(player, army).Select(static hero => (hero, int.MaxValue)).ToList());

    public static bool IsFull(Thing army) => army.Int("TotalCount") >= army.Int("SoldierCountMax");

    /// <summary>What one soldier costs, by the level of soldiers or by the kind of reserves that a camp trains.</summary>
    public static List<(int Kind, long Each)> CostOf(int soldiers) =>
        GameTables.Get("CorpsCost").Find("SoldierLvType", soldiers)?.Pairs("CostRes").Select(static part => (int.Parse(part.Name), (long)part.Value))
            .Where(static part => part.Item2 > 0).ToList() ?? [];
}

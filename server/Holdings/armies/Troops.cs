using Common;
using Server.World;

namespace Server.Holdings;

/// <summary>The soldiers that armies get from the reserves where they live.</summary>
public static class Troops
{
    /// <summary>
    /// Gives soldiers to heroes: as many as wanted, limited by what they can lead, by the reserves, and by what the
    /// player can pay.
    /// </summary>
    /// <param name="isFree">Whether the soldiers cost the player nothing, because the alliance pays.</param>
    /// <returns>The number of soldiers who joined.</returns>
    public static int Fill(Player player, Army army, IEnumerable<(Hero Hero, int Wanted)> wishes, bool isFree = false)
    {
        var joined = 0;
        // In a fort of the alliance, soldiers also cost contribution.
        var contributionOfOne =
            !isFree && Forts.LivesInFort(army)
                ? GameTables.Get<GameConfig>().Find(Recruits.ContributionSetting)?.Float("Value") ?? 0
                : 0;
        var paidByContribution = Recruits.PaidBy(player.Role.Contribution, contributionOfOne);
        foreach (var (hero, wanted) in wishes)
        {
            var cost = isFree ? [] : CostOf(hero.SoldierLvType);
            var missing = hero.SoldierCountMax - hero.SoldierCount;
            var reserves = Reserves.CountFor(player, army, hero.SoldierType);
            var count = (int)
                Recruits.MaxJoining(
                    Math.Min(Math.Min(wanted, missing), paidByContribution - joined),
                    reserves,
                    cost.Select(part => (Purse.Resource(player, part.Kind), part.Each))
                );
            if (count == 0 || !Purse.Pay(player, [.. cost.Select(part => (part.Kind, part.Each * count))]))
                continue;
            Reserves.TakeFor(player, army, hero.SoldierType, count);
            hero.SoldierCount += count;
            joined += count;
        }
        if (joined == 0)
            return 0;
        player.Role.Contribution -= (int)Recruits.Contribution(joined, contributionOfOne);
        Armies.UpdateTotals(player, army);
        player.World.Events.Tell(player, GameEvent.ArmyFilled, army.Uid, joined);
        return joined;
    }

    /// <summary>Gives all heroes of an army as many soldiers as possible.</summary>
    public static int Fill(Player player, Army army, bool isFree = false) =>
        Fill(player, army, Armies.HeroesOf(player, army).Select(static hero => (hero, int.MaxValue)).ToList(), isFree);

    /// <summary>Returns the reason why no soldiers could join any of these heroes of an army, as a text key.</summary>
    public static string WhyNobodyJoined(Player player, Army army, IEnumerable<Hero> heroes) =>
        Forts.LivesInFort(army) && heroes.All(hero => Reserves.CountFor(player, army, hero.SoldierType) == 0)
            ? Recruits.FortHasNoReserves
            : Recruits.NobodyCanJoin;

    public static bool IsFull(Army army) => army.TotalCount >= army.SoldierCountMax;

    /// <summary>Returns the price of one soldier.</summary>
    /// <param name="levelTypeOrReserve">For a soldier who joins an army, the level type. For one who is trained in a
    /// camp, the result of <see cref="Recruits.ReserveOf"/>.</param>
    public static List<(int Kind, long Each)> CostOf(int levelTypeOrReserve) =>
        GameTables
            .Get<CorpsCostConfig>()
            .Find("SoldierLvType", levelTypeOrReserve)
            ?.CostRes.Select(static part => (Kind: int.Parse(part.Name), Each: part.Value))
            .Where(static part => part.Each > 0)
            .ToList()
        ?? [];
}

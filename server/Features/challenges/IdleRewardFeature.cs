using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Rewards that accumulate by themselves, even while the player is away, but not for longer than a day. Each hour
/// brings experience to the heroes in armies, and items to the player. The amounts increase with the player's progress
/// in the hero challenge.
/// </summary>
sealed class IdleRewardFeature(LocalServer server) : IFeature
{
    // In seconds.
    const long MinTimeBetweenGains = 600;
    const long Minute = 60;
    const long Hour = 60 * Minute;
    const long Day = 24 * Hour;

    /// <param name="Stage">The first stage of the hero challenge that brings these gains.</param>
    /// <param name="Experience">The experience for each hero in an hour.</param>
    /// <param name="ItemMinutes">The minutes in which the player gains one item. For the rare item it is
    /// <paramref name="RareMinutes"/>.</param>
    sealed record Gains(int Stage, int Experience, string Item, int ItemMinutes, string Rare, int RareMinutes);

    static readonly Gains[] gainsByStage =
    [
        // Stage, experience, an item and the minutes for one, a rare item and the minutes for one.
        new(0, 60, "Exp1001", 60, "SpeedUp5m", 180), // "Worn Journal"
        new(10, 120, "Exp1001", 45, "SpeedUp15m", 240), // "Worn Journal"
        new(20, 200, "Exp1002", 60, "SpeedUp15m", 180), // "Field Notes"
        new(40, 350, "Exp1002", 40, "Skill1001", 480), // "Field Notes" / "Plain Treatise"
        new(70, 600, "Exp1003", 60, "Skill1001", 360), // "Captain's Log" / "Plain Treatise"
        new(110, 1000, "Exp1003", 40, "GradeBreakthrough1", 480), // "Captain's Log" / "Bronze Seal"
        new(150, 1600, "Exp1004", 60, "GradeBreakthrough1", 360), // "Marshal's Memoirs" / "Bronze Seal"
    ];

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, (player, _, _) => AddGains(player));
        router.On(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_CAL_ITEM, (session, _) =>
            session.Reply(
                SERVER_CUSTOMMSG_BATTLE_FIELD_Enum.SC_ONLINE_REWARD_CAL_ITEM,
                new ItemsFound { Items = AddGains(session.Me) }
            )
        );
        router.On(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_GET_REWARD, (session, _) => PayOut(session));
    }

    /// <summary>
    /// Adds what has accumulated since this was last done, and returns the items among it. Nothing is added within ten
    /// minutes after that.
    /// </summary>
    List<ItemAmount> AddGains(Player player)
    {
        var role = player.Role;
        var now = server.Clock.Now;
        var lastTime = role.BattleFieldLastBalanceTime;
        // Wait between gains, so that the amounts don't change while the player is reading them.
        if (now - lastTime < MinTimeBetweenGains)
            return [];
        role.BattleFieldLastBalanceTime = now;
        if (lastTime == 0)
            return [];
        // In spite of its name, BattleFieldTotalOnlineTime is the time for which rewards are already waiting.
        var timeUntilFull = Math.Max(0, Day - role.BattleFieldTotalOnlineTime);
        var time = Math.Clamp(now - lastTime, 0, timeUntilFull);
        role.BattleFieldTotalOnlineTime += (int)time;
        var newItems = new List<ItemAmount>();
        var gains = gainsByStage.Last(gains => gains.Stage <= role.GernalChallengLevel);
        AddItem(gains.Item, gains.ItemMinutes);
        AddItem(gains.Rare, gains.RareMinutes);
        AddExperience(player, AmountFor(gains.Experience, Hour));
        return newItems;

        // Count how many full intervals of the clock have passed. If each call counted from the last one, players who
        // collect often would lose the fractions.
        int AmountFor(long amountPerInterval, long interval) =>
            (int)(amountPerInterval * now / interval - amountPerInterval * (now - time) / interval);

        void AddItem(string id, int minutes)
        {
            var count = AmountFor(1, minutes * Minute);
            if (count == 0)
                return;
            newItems.Add(new() { Item = id, Amount = count });
            var item = role.IdleItems.Find(item => item.ItemId == id) ?? role.IdleItems.Add(new() { ItemId = id });
            item.Count += count;
        }
    }

    /// <summary>
    /// Adds experience for each hero in the player's armies. Heroes who have reached their current maximum gain
    /// nothing.
    /// </summary>
    static void AddExperience(Player player, int experience)
    {
        if (experience <= 0)
            return;
        var role = player.Role;
        foreach (var hero in HeroesInArmies(player).Where(static hero => !GrowthFeature.IsFull(hero)))
        {
            var gain = role.IdleExperience.Find(gain => gain.HeroUid == hero.Uid)
                ?? role.IdleExperience.Add(new() { HeroUid = hero.Uid, HeroConfigId = hero.Config });
            gain.ExperienceGained += experience;
            role.BattleFieldTotalHeroExp += experience;
        }
    }

    static IEnumerable<Hero> HeroesInArmies(Player player) =>
        Armies.Led(player).SelectMany(army => Armies.HeroesOf(player, army));

    /// <summary>Pays out everything that has accumulated. Heroes who have left in the meantime get nothing.</summary>
    void PayOut(Session session)
    {
        AddGains(session.Me);
        var role = session.Role;
        var items = role.IdleItems.ToList();
        if (items.Count == 0 && role.IdleExperience.Count == 0)
            return;
        var factor = PayCards.RewardFactor(PaidCards.CountValid(session.Me, server.Clock));
        var grownHeroes = TeachHeroes(session.Me, factor);
        Rewards.Give(session.Me, items.Select(item => Rewards.One(item.ItemId, item.Count * factor)));
        role.IdleItems.Clear();
        role.IdleExperience.Clear();
        role.BattleFieldTotalHeroExp = 0;
        role.BattleFieldTotalOnlineTime = 0;
        session.Reply(
            SERVER_CUSTOMMSG_BATTLE_FIELD_Enum.SC_ONLINE_REWARD_GET_REWARD,
            new IdleRewards
            {
                Items = items.ConvertAll(item => new ItemAmount { Item = item.ItemId, Amount = item.Count * factor }),
                Heroes = grownHeroes,
            }
        );
    }

    /// <summary>Gives the heroes the experience that has accumulated, and returns those who have gained any.</summary>
    static List<HeroExperience> TeachHeroes(Player player, int factor)
    {
        var grownHeroes = new List<HeroExperience>();
        foreach (var gain in player.Role.IdleExperience.ToList())
        {
            if (Heroes.Of(player, gain.HeroUid) is not { } hero)
                continue;
            var oldLevel = hero.Level;
            var oldExperience = Heroes.TotalExperience(hero);
            Heroes.GainExperience(player, hero, gain.ExperienceGained * factor);
            // Heroes who need a breakthrough first have possibly gained nothing.
            var gainedExperience = Heroes.TotalExperience(hero) - oldExperience;
            if (gainedExperience <= 0)
                continue;
            grownHeroes.Add(
                new()
                {
                    Hero = hero.Uid,
                    Experience = (int)gainedExperience,
                    LevelBefore = oldLevel,
                    LevelNow = hero.Level,
                }
            );
        }
        return grownHeroes;
    }
}

using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Rewards that accumulate by themselves, even while the player is away, but not for longer than a day. Each hour
/// brings experience to the heroes in armies, and items to the player. The amounts increase with the player's progress
/// in the hero challenge.
/// </summary>
sealed class IdleBattlefieldFeature(LocalServer server) : IFeature
{
    const long Step = 600;
    const long Hour = 3600;
    const long Day = 24 * Hour;
    const string Items = RecordNameDefine.BATTLEFIELD_ITEM_REC;
    const string Experience = RecordNameDefine.BATTLEFIELD_HERO_REC;
    const string Last = "BattleField_LastBalanceTime";

    /// <param name="Stage">The first stage of the hero challenge that brings these gains.</param>
    /// <param name="Experience">The experience for each hero in an hour.</param>
    /// <param name="ItemMinutes">The minutes in which the player gains one item. For the rare item it is
    /// <paramref name="RareMinutes"/>.</param>
    sealed record Gains(int Stage, int Experience, string Item, int ItemMinutes, string Rare, int RareMinutes);

    static readonly Gains[] steps =
    [
        new(0, 60, "Exp1001", 60, "SpeedUp5m", 180),
        new(10, 120, "Exp1001", 45, "SpeedUp15m", 240),
        new(20, 200, "Exp1002", 60, "SpeedUp15m", 180),
        new(40, 350, "Exp1002", 40, "Skill1001", 480),
        new(70, 600, "Exp1003", 60, "Skill1001", 360),
        new(110, 1000, "Exp1003", 40, "GradeBreakthrough1", 480),
        new(150, 1600, "Exp1004", 60, "GradeBreakthrough1", 360),
    ];

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, (player, _, _) => Gather(player));
        router.On(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_CAL_ITEM, (session, _) =>
        {
            var found = Gather(session.Me);
            session.Reply(
                SERVER_CUSTOMMSG_BATTLE_FIELD_Enum.SC_ONLINE_REWARD_CAL_ITEM,
                new ItemsFound { Count = found.Count, Items = found }
            );
        });
        router.On(CLIENT_CUSTOMMSG_BATTLE_FIELD_Enum.CS_ONLINE_REWARD_GET_REWARD, (session, _) => PayOut(session));
    }

    /// <summary>Adds everything that has accumulated since the last call, and returns the items among it.</summary>
    List<ItemAmount> Gather(Player player)
    {
        var role = player.Role;
        var now = server.Clock.Now;
        // Add gains at most every ten minutes, so that the amounts don't change while the player is reading them.
        if (now - role.BattleFieldLastBalanceTime < Step)
            return [];
        var gathered = role.BattleFieldTotalOnlineTime;
        var since = role.BattleFieldLastBalanceTime;
        role.BattleFieldLastBalanceTime = now;
        if (since == 0)
            return [];
        var time = Math.Clamp(now - since, 0, Math.Max(0, Day - gathered));
        role.BattleFieldTotalOnlineTime = gathered + (int)time;
        var found = new List<ItemAmount>();
        var gains = steps.Last(step => step.Stage <= role.GernalChallengLevel);
        Add(gains.Item, gains.ItemMinutes);
        Add(gains.Rare, gains.RareMinutes);
        var experience = Times(gains.Experience, Hour);
        // Heroes who have reached their current maximum gain nothing.
        foreach (
            var hero in experience > 0 ? HeroesInArmies(player).Where(static hero => !GrowthFeature.IsFull(hero)) : []
        )
        {
            var row = role.IdleExperience.Find(other => other.HeroUid == hero.Uid)
                ?? role.IdleExperience.Add(new() { HeroUid = hero.Uid, HeroConfigId = hero.Config });
            row.ExperienceGained += experience;
            role.BattleFieldTotalHeroExp += experience;
        }
        return found;

        // Count how many full intervals of the clock have passed. If each call counted from the last one, players who
        // collect often would lose the fractions.
        int Times(long each, long seconds) => (int)(each * now / seconds - each * (now - time) / seconds);

        void Add(string id, int minutes)
        {
            var count = Times(1, minutes * 60);
            if (count == 0)
                return;
            found.Add(new() { Item = id, Amount = count });
            var row = role.IdleItems.Find(other => other.ItemId == id) ?? role.IdleItems.Add(new() { ItemId = id });
            row.Count += count;
        }
    }

    static IEnumerable<Hero> HeroesInArmies(Player player) =>
        Armies.Led(player).SelectMany(army => Armies.HeroesOf(player, army));

    /// <summary>Pays out everything that has accumulated. Heroes who have left in the meantime get nothing.</summary>
    void PayOut(Session session)
    {
        Gather(session.Me);
        var role = session.Role;
        var items = role.IdleItems.ToList();
        var heroes = role.IdleExperience.ToList();
        if (items.Count + heroes.Count == 0)
            return;
        var times = PayCards.RewardFactor(Payments.CardsOf(session.Me, server.Clock));
        var grownHeroes = new List<HeroExperience>();
        foreach (var row in heroes)
        {
            if (Heroes.Of(session.Me, row.HeroUid) is not { } hero)
                continue;
            var level = hero.Level;
            var before = Heroes.TotalExperience(hero);
            Heroes.GainExperience(session.Me, hero, row.ExperienceGained * times);
            // Heroes who need a breakthrough first may not have gained anything.
            if (Heroes.TotalExperience(hero) - before is not (> 0 and var learned))
                continue;
            grownHeroes.Add(
                new()
                {
                    Hero = hero.Uid,
                    Experience = (int)learned,
                    LevelBefore = level,
                    LevelNow = hero.Level,
                }
            );
        }
        Rewards.Give(session.Me, items.Select(row => Rewards.One(row.ItemId, row.Count * times)));
        role.IdleItems.Clear();
        role.IdleExperience.Clear();
        role.BattleFieldTotalHeroExp = 0;
        role.BattleFieldTotalOnlineTime = 0;
        session.Reply(
            SERVER_CUSTOMMSG_BATTLE_FIELD_Enum.SC_ONLINE_REWARD_GET_REWARD,
            new IdleRewards
            {
                Items = items.ConvertAll(row => new ItemAmount { Item = row.ItemId, Amount = row.Count * times }),
                Heroes = grownHeroes,
            }
        );
    }
}

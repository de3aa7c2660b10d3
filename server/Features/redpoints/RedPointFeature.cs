using Common;
using Server.World;
using static Common.S2C_ALI_NOITIFY_TYPE;
using static Common.S2C_NOTIFY_TYPE;

namespace Server.Features;

/// <summary>
/// The red points that clients can't find out by themselves. They are sent when a player enters, and within a second
/// after a change. Another one needs only another line here.
/// </summary>
sealed class RedPointFeature(LocalServer server) : IFeature
{
    /// <summary>All these red points, each with a function that returns how much there is to do or to take.</summary>
    readonly (S2C_NOTIFY_TYPE Kind, object[] About, Func<Player, int> Waiting)[] notices =
    [
        (NEW_NOTIFY_GUILD, [(int)NEW_NOTIFY_GUILD_ADD_MEMBER], static player =>
            Alliances.HasRight(player, AllianceRight.TakeMembers)
                ? Alliances.Of(player)?.Table("requests").Rows.Count ?? 0
                : 0
        ),
        (NEW_NOTIFY_GUILD, [(int)NEW_NOTIFY_GUILD_RELATION], static player =>
            Alliances.HasRight(player, AllianceRight.Diplomacy) && Alliances.Of(player) is { } own
                ? Alliances.OffersTo(player.World, own)
                : 0
        ),
        (NEW_NOTIFY_GUILD_LUCKY_GIFT_NOT_GET, [], LuckGiftFeature.CountFor),
        (NEW_NOTIFY_ARMY, [], static player =>
            Armies.Led(player).Count() < player.Thing.Int("CreateArmyMaxCounts")
            && player.Own(Schema.ArmyOwner).Any(static place => !Armies.IsLed(place))
            && player.Own(Schema.HeroOwner).Any(hero => Heroes.WhyNotFree(player, hero) is null)
                ? 1
                : 0
        ),
        (NEW_NOTIFY_ERA_REWARD_NOT_GET, [], static player =>
            player.Thing.Table("WorldTrendRewardRec").Rows.Count(static gift => gift.Int("state") == 0)
        ),
        (NEW_NOTIFY_WEEK_REWARD_NOT_GET, [], LoginFeature.WeekRewardsWaiting),
        (NEW_NOTIFY_WELFARE_FIRST_PAY, [], static player => PlanFeature.Waiting(player, WelfareType.FirstCharge)),
        (NEW_NOTIFY_WELFARE_FOUNDATION, [], static player => PlanFeature.Waiting(player, WelfareType.Foundation)),
        (NEW_NOTIFY_WELFARE_INVEST, [], static player =>
            PlanFeature.Waiting(player, WelfareType.Invest1) + PlanFeature.Waiting(player, WelfareType.Invest2)
        ),
        (NEW_NOTIFY_WELFARE_GROUTH, [], static player => Marks.Has(player, Marks.GrowthPacks) ? 1 : 0),
        (NEW_NOTIFY_WELFARE_WEEK, [], static player => Marks.Has(player, Marks.WeekPacks) ? 1 : 0),
        (NEW_NOTIFY_WELFARE_MONTH, [], static player => Marks.Has(player, Marks.MonthPacks) ? 1 : 0),
    ];
    readonly Dictionary<Player, int[]> told = [];

    public void Register(Router router)
    {
        server.Events.Listen(GameEvent.Entered, (player, _, _) => told.Remove(player));
        server.Events.Listen(GameEvent.Left, (player, _, _) => told.Remove(player));
        router.EverySecond(_ =>
        {
            foreach (var (player, session) in server.Sessions)
                Tell(player, session);
        });
    }

    void Tell(Player player, Session session)
    {
        var known = told.GetValueOrDefault(player);
        if (known is null)
            told[player] = known = [.. Enumerable.Repeat(-1, notices.Length)];
        for (var i = 0; i < notices.Length; i++)
        {
            var kind = notices[i].Kind;
            var about = notices[i].About;
            var count = notices[i].Waiting(player);
            if (count == known[i])
                continue;
            known[i] = count;
            session.Reply(kind, [.. about, count > 0 ? 1 : 0, count]);
        }
    }
}

using Common;
using Server.World;
using static Common.S2C_ALI_NOITIFY_TYPE;
using static Common.S2C_NOTIFY_TYPE;

namespace Server.Features;

/// <summary>
/// Red points that clients can't find out by themselves. They are sent when a player enters the game, and within a
/// second after a change. Only <see cref="ActivityFeature"/> and <see cref="EraFeature"/> send theirs themselves.
/// </summary>
sealed class RedPointFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// The red points that this feature sends. Each has a function that returns how many things are waiting for the
    /// player. Those for officers of an alliance also have the kind of these things.
    /// </summary>
    readonly (S2C_NOTIFY_TYPE Kind, S2C_ALI_NOITIFY_TYPE? OfficerKind, Func<Player, int> CountWaiting)[] redPoints =
    [
        (NEW_NOTIFY_GUILD, NEW_NOTIFY_GUILD_ADD_MEMBER, static player =>
            Alliances.HasRight(player, EAllianceRight.GUILD_AUZ_ADD_MEMBER)
                ? Alliances.Of(player)?.Requests.Count ?? 0
                : 0
        ),
        (NEW_NOTIFY_GUILD, NEW_NOTIFY_GUILD_RELATION, static player =>
            Alliances.HasRight(player, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP)
            && Alliances.Of(player) is { } alliance
                ? Alliances.OffersTo(player.World, alliance)
                : 0
        ),
        (NEW_NOTIFY_GUILD_LUCKY_GIFT_NOT_GET, null, RedPacketFeature.CountFor),
        (NEW_NOTIFY_ARMY, null, static player =>
            Armies.CountRemaining(player) > 0
            && player.Own<Army>().Any(static army => !Armies.IsLed(army))
            && player.Own<Hero>().Any(hero => Heroes.WhyNotFree(player, hero) is null)
                ? 1
                : 0
        ),
        (NEW_NOTIFY_CAPACITY_REWARD_NOT_GET, null, ArmyCntFeature.CountReady),
        (NEW_NOTIFY_ERA_REWARD_NOT_GET, null, static player =>
            player.Role.EraRewards.Count(static gift => gift.State == TrendAwardState.ERA_REWARD_NOT_RECEIVE)
        ),
        (NEW_NOTIFY_WEEK_REWARD_NOT_GET, null, LoginGiftFeature.CountReadyWelcomeGifts),
        (NEW_NOTIFY_WELFARE_FIRST_PAY, null, static player =>
            PayoutFeature.CountReady(player, PayoutKind.FirstPurchase)
        ),
        (NEW_NOTIFY_WELFARE_FOUNDATION, null, static player => PayoutFeature.CountReady(player, PayoutKind.GrowthFund)),
        (NEW_NOTIFY_WELFARE_INVEST, null, static player =>
            PayoutFeature.CountReady(player, PayoutKind.SmallPlan)
            + PayoutFeature.CountReady(player, PayoutKind.GreatPlan)
        ),
        // Clients ignore the last three numbers, because they receive the marks as a table and show those instead.
        (NEW_NOTIFY_WELFARE_GROUTH, null, static player => Marks.Has(player, RedNoteType.RNT_SUPER_WELFARE) ? 1 : 0),
        (NEW_NOTIFY_WELFARE_WEEK, null, static player => Marks.Has(player, RedNoteType.RNT_WEEK_WELFARE) ? 1 : 0),
        (NEW_NOTIFY_WELFARE_MONTH, null, static player => Marks.Has(player, RedNoteType.RNT_MONTH_WELFARE) ? 1 : 0),
    ];

    /// <summary>
    /// For each player, the numbers that were last sent to their client, in the sequence of <see cref="redPoints"/>.
    /// </summary>
    readonly Dictionary<Player, int[]> sentCounts = [];

    public void Register(Router router)
    {
        router.On<RedNoteType>(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_ASK_DEL_REDNOTE, static (session, mark) =>
            Marks.Set(session.Me, mark, on: false)
        );
        server.Events.Listen(GameEvent.Entered, (player, _, _) => sentCounts.Remove(player));
        server.Events.Listen(GameEvent.Left, (player, _, _) => sentCounts.Remove(player));
        router.EverySecond(_ =>
        {
            foreach (var (player, session) in server.Sessions)
                SendChanges(player, session);
        });
    }

    void SendChanges(Player player, Session session)
    {
        const int unknown = -1;
        if (!sentCounts.TryGetValue(player, out var counts))
            sentCounts[player] = counts = [.. Enumerable.Repeat(unknown, redPoints.Length)];
        foreach (var (index, (kind, officerKind, countWaiting)) in redPoints.Index())
        {
            var count = countWaiting(player);
            if (count == counts[index])
                continue;
            counts[index] = count;
            var state = new RedPointState { IsOn = count > 0, Count = count };
            if (officerKind is { } ofAlliance)
                session.Reply(kind, new OfficerRedPointState { Kind = ofAlliance, State = state });
            else
                session.Reply(kind, state);
        }
    }
}

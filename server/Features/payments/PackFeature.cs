using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Packs that each player can buy only a few times. Some return every week or month, others are unlocked by the level
/// of a hero.
/// </summary>
sealed class PackFeature(LocalServer server) : IFeature
{
    /// <summary>
    /// For each kind of pack, the request for the list, its answer, and the number of the red point that shows that
    /// there are new packs.
    /// </summary>
    static readonly Dictionary<PackKind, (CS_LOGIN_REWARD Order, SC_LOGIN_REWARD Answer, int Mark)> kinds = new()
    {
        [PackKind.Week] = (
            CS_LOGIN_REWARD.CS_ONE_WEEK_REWARD_LIST,
            SC_LOGIN_REWARD.SC_ONE_WEEK_REWARD_LIST,
            Marks.WeekPacks
        ),
        [PackKind.Month] = (
            CS_LOGIN_REWARD.CS_ONE_MONTY_REWARD_LIST,
            SC_LOGIN_REWARD.SC_ONE_MONTY_REWARD_LIST,
            Marks.MonthPacks
        ),
        [PackKind.Growth] = (
            CS_LOGIN_REWARD.CS_LEVELUP_REWARD_LIST,
            SC_LOGIN_REWARD.SC_LEVELUP_REWARD_LIST,
            Marks.GrowthPacks
        ),
    };

    public void Register(Router router)
    {
        foreach (var (kind, (order, _, _)) in kinds)
            router.On(order, (session, _) => SendPacks(session, kind));
        // The client only reports that the player has opened the window.
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_OPENUI_SUPER_WELFARE, static (_, _) => { });
        server.Events.Listen(GameEvent.Purchased, (player, product, _) =>
        {
            if (
                Payments.Find(server, product) is { Pack: not PackKind.None } pack
                && server.Sessions.GetValueOrDefault(player) is { } session
            )
                SendPacks(session, pack.Pack);
        });
        server.Events.Listen(GameEvent.HeroLevel, (player, _, _) => MarkOpened(player));
        router.EveryDay(MarkRenewed);
    }

    IEnumerable<Product> PacksOf(PackKind kind) => Payments.HasStore(server) ? Offers.PacksOf(server, kind) : [];

    void SendPacks(Session session, PackKind kind)
    {
        session.Reply(kinds[kind].Answer, new PackOffers { Packs = [.. PacksOf(kind).Select(Describe)] });

        PackOffer Describe(Product pack, int place)
        {
            var left = Offers.Left(session.Me, pack);
            var state = PackState.OnSale;
            if (left == 0)
                state = PackState.SoldOut;
            else if (kind == PackKind.Growth && !Offers.IsOpen(session.Me, place))
                state = PackState.Locked;
            return new()
            {
                Award = pack.Gift,
                Product = pack.Id,
                State = state,
                Left = left,
            };
        }
    }

    void MarkOpened(Player player)
    {
        var open = PacksOf(PackKind.Growth).Index().Count(pack => Offers.IsOpen(player, pack.Index));
        if (open > player.Role.GrowthPacks)
            Marks.Set(player, Marks.GrowthPacks);
        player.Role.GrowthPacks = open;
    }

    /// <summary>Marks packs that can be bought again, for players who have bought some of them before.</summary>
    void MarkRenewed(Player player, long days)
    {
        var today = player.World.Day;
        var before = player.World.Day - days;
        foreach (var kind in new PackKind[] { PackKind.Week, PackKind.Month })
            if (
                Offers.PeriodOf(kind, before) != Offers.PeriodOf(kind, today)
                && PacksOf(kind).Any(pack => Payments.Has(player, pack.Id))
            )
                Marks.Set(player, kinds[kind].Mark);
    }
}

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
    /// For each kind of pack, the order that asks for the list, its answer, and the red point that shows that there are
    /// new packs.
    /// </summary>
    static readonly Dictionary<PackKind, (CS_LOGIN_REWARD Order, SC_LOGIN_REWARD Answer, RedNoteType Mark)> kinds =
        new()
        {
            [PackKind.Week] = (
                CS_LOGIN_REWARD.CS_ONE_WEEK_REWARD_LIST,
                SC_LOGIN_REWARD.SC_ONE_WEEK_REWARD_LIST,
                RedNoteType.RNT_WEEK_WELFARE
            ),
            [PackKind.Month] = (
                CS_LOGIN_REWARD.CS_ONE_MONTY_REWARD_LIST,
                SC_LOGIN_REWARD.SC_ONE_MONTY_REWARD_LIST,
                RedNoteType.RNT_MONTH_WELFARE
            ),
            [PackKind.Growth] = (
                CS_LOGIN_REWARD.CS_LEVELUP_REWARD_LIST,
                SC_LOGIN_REWARD.SC_LEVELUP_REWARD_LIST,
                RedNoteType.RNT_SUPER_WELFARE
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
        server.Events.Listen(GameEvent.HeroLevel, (player, _, _) => MarkNewGrowthPacks(player));
        router.EveryDay(MarkRenewedPacks);
    }

    IEnumerable<Product> PacksOf(PackKind kind) => Payments.HasStore(server) ? Offers.PacksOf(server, kind) : [];

    void SendPacks(Session session, PackKind kind)
    {
        session.Reply(kinds[kind].Answer, new PackOffers { Packs = [.. PacksOf(kind).Select(Describe)] });

        PackOffer Describe(Product pack, int index)
        {
            var countLeft = Offers.CountLeft(session.Me, pack);
            var state = PackState.OnSale;
            if (countLeft == 0)
                state = PackState.SoldOut;
            else if (kind == PackKind.Growth && !Offers.IsOpen(session.Me, index))
                state = PackState.Locked;
            return new()
            {
                Award = pack.Gift,
                Product = pack.Id,
                State = state,
                Left = countLeft,
            };
        }
    }

    /// <summary>Marks the growth packs if the level of a hero has just unlocked another one.</summary>
    void MarkNewGrowthPacks(Player player)
    {
        var openPacks = PacksOf(PackKind.Growth).Index().Count(pack => Offers.IsOpen(player, pack.Index));
        if (openPacks > player.Role.GrowthPacks)
            Marks.Set(player, RedNoteType.RNT_SUPER_WELFARE);
        player.Role.GrowthPacks = openPacks;
    }

    /// <summary>Marks packs that can be bought again, for players who have bought some of them before.</summary>
    /// <param name="days">The days since the last call for this player.</param>
    void MarkRenewedPacks(Player player, long days)
    {
        var today = player.World.Day;
        var lastDay = today - days;
        foreach (var kind in new PackKind[] { PackKind.Week, PackKind.Month })
            if (
                Offers.PeriodOf(kind, lastDay) != Offers.PeriodOf(kind, today)
                && PacksOf(kind).Any(pack => Payments.Has(player, pack.Id))
            )
                Marks.Set(player, kinds[kind].Mark);
    }
}

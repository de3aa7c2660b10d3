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

    IEnumerable<Product> PacksOf(PackKind kind) => Payments.HasStore(server) ? ListPacks(server, kind) : [];

    void SendPacks(Session session, PackKind kind)
    {
        session.Reply(kinds[kind].Answer, new PackOffers { Packs = [.. PacksOf(kind).Select(Describe)] });

        PackOffer Describe(Product pack, int index)
        {
            var countLeft = CountLeft(session.Me, pack);
            var state = PackState.OnSale;
            if (countLeft == 0)
                state = PackState.SoldOut;
            else if (kind == PackKind.Growth && !IsOpen(session.Me, index))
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
        var openPacks = PacksOf(PackKind.Growth).Index().Count(pack => IsOpen(player, pack.Index));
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
                PeriodOf(kind, lastDay) != PeriodOf(kind, today)
                && PacksOf(kind).Any(pack => Payments.Has(player, pack.Id))
            )
                Marks.Set(player, kinds[kind].Mark);
    }

    // ---------- who may buy a pack

    public static bool MayBuy(LocalServer server, Player player, Product pack) =>
        CountLeft(player, pack) > 0
        && (
            pack.Pack != PackKind.Growth
            || IsOpen(player, ListPacks(server, PackKind.Growth).ToList().FindIndex(other => other.Id == pack.Id))
        );

    static IEnumerable<Product> ListPacks(LocalServer server, PackKind kind) =>
        server.PaidProducts.Select(static row => new Product(row)).Where(pack => pack.Pack == kind);

    /// <summary>Returns whether one of the player's heroes has the level that opens a growth pack.</summary>
    /// <param name="index">The pack's position among the growth packs.</param>
    static bool IsOpen(Player player, int index) =>
        player.Own<Hero>().Any(hero => hero.Level >= PayOffers.LevelOfPack(index));

    /// <summary>Returns how many more of a pack the player may buy, either this week, this month or in total.</summary>
    static int CountLeft(Player player, Product pack)
    {
        var currentPeriod = PeriodOf(pack.Pack, player.World.Day);
        var bought = Payments.DaysOf(player, pack.Id).Count(day => PeriodOf(pack.Pack, day) == currentPeriod);
        return Math.Max(0, pack.Limit - bought);
    }

    /// <summary>
    /// Returns the number of the week or month that a day belongs to. It is always 0 for packs without such a period.
    /// </summary>
    static long PeriodOf(PackKind pack, long day)
    {
        const int monthsOfYear = 12;
        var date = DateTime.UnixEpoch.AddDays(day);
        return pack switch
        {
            PackKind.Week => Clock.WeekOf(day),
            PackKind.Month => date.Year * monthsOfYear + date.Month,
            _ => 0,
        };
    }
}

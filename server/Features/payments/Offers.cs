using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The rules for what a player may buy now. They are checked before the store makes an order, when the client reports
/// it, and after the payment, because another order may have brought the player the same in the meantime.
/// </summary>
static class Offers
{
    /// <summary>The key of the text that tells players that they can't buy a product now.</summary>
    public const string NotNow = "sys_pay_buy_card_error";

    /// <summary>
    /// Returns a product if the player may order it now. Otherwise it tells them why not, and returns null.
    /// </summary>
    public static Product? CheckOrder(Session session, string id)
    {
        var product = Payments.Find(session.Server, id);
        if (product is not null && MayBuy(session.Server, session.Me, product))
            return product;
        session.Refuse(product is null ? "UI_NothingSold" : NotNow);
        return null;
    }

    public static bool MayBuy(LocalServer server, Player player, Product product) =>
        product switch
        {
            { Id: PayOffers.Fund } => !Payments.Has(player, PayOffers.Fund),
            { Id: PayOffers.SmallPlan or PayOffers.GreatPlan } => !HasPlan(player),
            { Id: PayOffers.FastUpgrade } => FastUpgradeFeature.MayBuy(player),
            { Pack: not PackKind.None } => CountLeft(player, product) > 0
                && IsOpen(player, GrowthIndexOf(server, product)),
            // The game has no rewards for any other plan or fund, so nobody should be able to pay for one.
            _ => product.Kind is not (PayType.Plan or PayType.Fund),
        };

    public static bool HasPlan(Player player) =>
        Payments.Has(player, PayOffers.SmallPlan) || Payments.Has(player, PayOffers.GreatPlan);

    public static IEnumerable<Product> PacksOf(LocalServer server, PackKind kind) =>
        server.Sold.Select(static row => new Product(row)).Where(pack => pack.Pack == kind);

    /// <summary>Returns a pack's position among the growth packs, or -1 for all other packs.</summary>
    static int GrowthIndexOf(LocalServer server, Product pack) =>
        PacksOf(server, PackKind.Growth).ToList().FindIndex(other => other.Id == pack.Id);

    /// <summary>Returns whether one of the player's heroes has the level that opens a growth pack.</summary>
    /// <param name="growthIndex">The pack's position among the growth packs, or -1 for packs that are always
    /// open.</param>
    public static bool IsOpen(Player player, int growthIndex) =>
        growthIndex < 0 || player.Own<Hero>().Any(hero => hero.Level >= PayOffers.LevelOfPack(growthIndex));

    /// <summary>Returns how many more of a pack the player may buy, either this week, this month or in total.</summary>
    public static int CountLeft(Player player, Product pack)
    {
        var currentPeriod = PeriodOf(pack.Pack, player.World.Day);
        var bought = Payments.DaysOf(player, pack.Id).Count(day => PeriodOf(pack.Pack, day) == currentPeriod);
        return Math.Max(0, pack.Limit - bought);
    }

    /// <summary>
    /// Returns the number of the week or month that a day belongs to. It is always 0 for packs without such a period.
    /// </summary>
    public static long PeriodOf(PackKind pack, long day)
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

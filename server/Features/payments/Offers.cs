using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The rules for what a player may buy now. They are checked before the store makes an order, when the client reports
/// it, and after the payment, because another order may have brought the player the same in the meantime.
/// </summary>
static class Offers
{
    /// <summary>
    /// Returns a product if the player may order it now. Otherwise it tells them why not, and returns null.
    /// </summary>
    public static Product? CheckOrder(Session session, string id)
    {
        var product = Payments.Find(session.Server, id);
        if (product is not null && MayBuy(session.Server, session.Me, product))
            return product;
        session.Refuse(product is null ? PayOrders.NothingSold : PayOrders.NotNow);
        return null;
    }

    public static bool MayBuy(LocalServer server, Player player, Product product) =>
        product switch
        {
            { Id: PayOffers.Fund } => !Payments.Has(player, PayOffers.Fund),
            { Id: PayOffers.SmallPlan or PayOffers.GreatPlan } => !HasPlan(player),
            { Id: PayOffers.FastUpgrade } => FastUpgradeFeature.MayBuy(player),
            { Pack: not PackKind.None } => PackFeature.MayBuy(server, player, product),
            // The game has no rewards for any other plan or fund, so nobody should be able to pay for one.
            _ => product.Kind is not (PayType.Plan or PayType.Fund),
        };

    public static bool HasPlan(Player player) =>
        Payments.Has(player, PayOffers.SmallPlan) || Payments.Has(player, PayOffers.GreatPlan);
}

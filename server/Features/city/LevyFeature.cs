using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Levies, which bring some hours of a city's production immediately. Some per day are free, but the player has to wait
/// between them or pay silver. Each further one has its own price.
/// </summary>
sealed class LevyFeature : IFeature
{
    const int WaitingSeconds = 3600;

    public void Register(Router router)
    {
        router.On<RaiseLevy>(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_FORCE_COLLECT, OnRaise);
        router.EveryDay(player => player.Role.ForceCollectCount = 0);
    }

    static void OnRaise(Session session, RaiseLevy order)
    {
        var role = session.Role;
        var kind = (int)order.Resource;
        var city = session.Me.City(order.City ?? role.MainCityUID);
        var gain = city is null ? 0 : GainOf(city, session.Me, kind);
        var (state, price, rate) = LevyRules.FindTerms(
            role.ForceCollectCount,
            mustWait: session.Clock.Now < role.NextForceCollectTime,
            GameTables.TextSetting
        );
        if (gain <= 0 || state == LevyState.Over)
            session.Refuse("ui_res_cannotGet");
        else if (Purse.IsFull(session.Me, kind))
            session.Refuse("ui_resTrade_desMaxUpLimit");
        else if (Costs.Pay(session, (Currencies.Silver, price)))
        {
            var amount = LevyRules.Paid(gain, rate);
            // If the player has paid silver for the levy, they get all of it, even if it exceeds the capacity of the
            // stores.
            if (price > 0)
                Purse.GiveBeyondLimit(session.Me, kind, amount);
            else
                amount = Purse.Give(session.Me, kind, amount);
            session.Reply(
                SC_UNLOCK_SUB_MSG.SC_SUB_MSG_FORCE_COLLECT,
                new RaisedLevy { Resource = order.Resource, Amount = (int)amount }
            );
            role.NextForceCollectTime = session.Clock.Now + WaitingSeconds;
            role.ForceCollectCount++;
            session.Server.Events.Tell(session.Me, GameEvent.Levied, Purse.ResourceIds[kind - 1], amount);
        }
    }

    /// <summary>Returns how much of a resource a free levy brings.</summary>
    static int GainOf(City city, Player player, int kind)
    {
        var production = city.Productions.Find(production => production.ResourceType == kind);
        if (production is null || production.Amount <= 0)
            return 0;
        var hours = GameTables.Get<GameConfig>().Find("ForceCollectRatio")!.Float("Value");
        var yieldOfLand = Purse.Stock(player, kind).LandIncrement;
        var bonus = ProductionFeature.MillBonus(city, kind);
        return LevyRules.Gain(hours, LevyRules.PerHour(production.Amount, bonus, yieldOfLand));
    }
}

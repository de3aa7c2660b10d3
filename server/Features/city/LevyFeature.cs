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
        var terms = LevyRules.FindTerms(
            role.ForceCollectCount,
            mustWait: session.Clock.Now < role.NextForceCollectTime,
            GameTables.TextSetting
        );
        var amount = city is null ? 0 : GainOf(city, session.Me, kind, terms.Rate);
        if (amount <= 0 || terms.State == LevyState.Over)
            session.Refuse(LevyRules.NothingToLevy);
        else if (Purse.IsFull(session.Me, kind))
            session.Refuse(LevyRules.StoresAreFull);
        else if (Costs.Pay(session, (Currencies.Silver, terms.Price)))
        {
            // A levy that costs silver always brings the whole amount.
            if (terms.State != LevyState.Free)
                Purse.GiveBeyondLimit(session.Me, kind, amount);
            else
                amount = Purse.Give(session.Me, kind, amount);
            session.Reply(
                SC_UNLOCK_SUB_MSG.SC_SUB_MSG_FORCE_COLLECT,
                new RaisedLevy { Resource = order.Resource, Amount = (int)amount }
            );
            role.NextForceCollectTime = session.Clock.Now + WaitingSeconds;
            role.ForceCollectCount++;
            session.Server.Events.Tell(session.Me, GameEvent.Levied, Currencies.IdOf((ResType)kind), amount);
        }
    }

    /// <summary>Returns how much of a resource a levy brings, or 0 if the city doesn't produce it.</summary>
    /// <param name="rate">What the levy brings, in percent of a free one.</param>
    static long GainOf(City city, Player player, int kind, int rate)
    {
        var production = city.Productions.Find(production => production.ResourceType == kind);
        if (production is null || production.Amount <= 0)
            return 0;
        var hours = GameTables.Get<GameConfig>().Find(LevyRules.HoursSetting)!.Float("Value");
        var yieldOfLand = Purse.Stock(player, kind).LandIncrement;
        var bonus = BuildingEffects.MillBonus(city, kind);
        return LevyRules.Gain(hours, LevyRules.PerHour(production.Amount, bonus, yieldOfLand), rate);
    }
}

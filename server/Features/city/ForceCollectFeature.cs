using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Forced collections, which bring some hours of a city's production at once. A few times a day this is free, with a
/// pause in between, and then it costs silver.
/// </summary>
sealed class ForceCollectFeature : IFeature
{
    const int Pause = 3600;
    const int Whole = 100;

    public void Register(Router router)
    {
        router.On(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_FORCE_COLLECT, OnCollect);
        router.EveryDay(player => player.Thing["ForceCollectCount"] = 0);
    }

    static void OnCollect(Session session, Args args)
    {
        var role = session.Role;
        var kind = args.Int();
        var done = role.Int("ForceCollectCount");
        var city = args.Left > 0 ? session.Me.City(args.Text()) : session.Me.City(session.Role.Text("MainCityUID"));
        var gain = city is null ? 0 : Gain(city, session.Me, kind);
        if (gain <= 0)
            session.Refuse("ui_res_cannotGet");
        else if (done >= GameTables.Setting("ForceCollectAll"))
            session.Refuse("ui_res_cannotGet");
        else if (Purse.IsFull(session.Me, kind))
            session.Refuse("ui_resTrade_desMaxUpLimit");
        else
        {
            var (price, rate) = Terms(done, session.Clock.Now < role.Long("NextForceCollectTime"));
            if (!Purse.PayMoney(session.Me, Purse.Silver, price))
            {
                session.Refuse("UISpeedUpLessMoney");
                return;
            }
            var amount = ForcedCollection.Paid(gain, rate);
            // If silver was paid for it, the player gets all of it, even if it exceeds the capacity of the stores.
            if (price > 0)
                Purse.GiveBeyondLimit(session.Me, kind, amount);
            else
                amount = Purse.Give(session.Me, kind, amount);
            session.Reply(SC_UNLOCK_SUB_MSG.SC_SUB_MSG_FORCE_COLLECT, kind, (int)amount);
            role["NextForceCollectTime"] = session.Clock.Now + Pause;
            role["ForceCollectCount"] = done + 1;
            session.Server.Events.Tell(session.Me, GameEvent.Levied, Purse.ResourceIds[kind - 1], amount);
        }
    }

    /// <summary>
    /// Returns the price of the next collection in silver, and the share of the production that it brings, in percent.
    /// </summary>
    static (long Price, int Rate) Terms(int done, bool pausing)
    {
        var paid = done - GameTables.Setting("ForceCollectFree");
        if (paid < 0)
            return (pausing ? GameTables.Setting("ForceCollectCost") : 0, Whole);
        var terms = GameTables.Get("GameConfig").Find("ID", "ForceCollectImportCost")!.Pairs("Value").ElementAt(paid);
        return (int.Parse(terms.Name), (int)terms.Value);
    }

    static int Gain(Thing city, Player player, int kind)
    {
        if (city.Table("city_base_res_rec").RowBy("resource type", kind) is not { } yields || yields.Int("amount") <= 0)
            return 0;
        var hours = GameTables.Get("GameConfig").Find("ID", "ForceCollectRatio")!.Float("Value");
        var ofLand = Purse.Stock(player, kind).Int("land increment");
        return ForcedCollection.Gain(
            hours,
            ForcedCollection.PerHour(yields.Int("amount"), ProductionFeature.MillPercent(city, kind), ofLand)
        );
    }
}

using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The exchange of one resource for another in the market. The higher the market's level, the more the player gets.
/// </summary>
sealed class ResourceExchangeFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<ResourceExchange>(MarketOrders.C2S_SUB_MSG_MARKET_EXCHANGE, OnExchange);
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => UpdateRate(player));
    }

    public static void UpdateRate(Player player)
    {
        var level = BuildingEffects.LevelOf(player, BuildType.BUILD_TYPE_TRADE);
        player.Role.MarketExchange =
            level == 0
                ? 0
                : GameTables.Setting("ResTradeInitRatioValue") + level * GameTables.Setting("ResTradeStepValue");
    }

    static void OnExchange(Session session, ResourceExchange exchange)
    {
        var given = (int)exchange.Given;
        var amount = exchange.Amount;
        var wanted = (int)exchange.Wanted;
        var player = session.Me;
        if (given is < 1 or > Purse.Kinds || wanted is < 1 or > Purse.Kinds || session.Role.MarketExchange == 0)
            return;
        var gained = SeaTrade.ExchangeResult(amount, session.Role.MarketExchange);
        if (given == wanted)
            session.Refuse("ui_resTrade_cannotSame");
        else if (gained <= 0)
            session.Refuse("ui_resTrade_cannotZero");
        else if (Purse.Resource(player, given) < amount)
            session.Refuse("ui_resTrade_sourceNoEnough");
        else if (Purse.Resource(player, wanted) + gained >= Purse.Stock(player, wanted).Maximum)
            session.Refuse("ui_resTrade_desMaxUpLimit");
        else if (Purse.Pay(player, [(given, amount)]))
        {
            Purse.Give(player, wanted, gained);
            session.Server.Events.Tell(player, GameEvent.Exchanged, Purse.ResourceIds[wanted - 1], amount);
            session.Reply(MarketAnswers.S2C_SUB_MSG_MARKET_EXCHANGE);
        }
    }
}

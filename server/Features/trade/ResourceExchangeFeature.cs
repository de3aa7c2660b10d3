using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The exchange of one resource for another in the market. The higher the level of the player's best market, the more
/// they get.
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
        player.Role.MarketExchange = ResourceExchangeRules.Rate(level, GameTables.Setting);
    }

    static void OnExchange(Session session, ResourceExchange exchange)
    {
        var givenResource = (int)exchange.Given;
        var wantedResource = (int)exchange.Wanted;
        var amount = exchange.Amount;
        var player = session.Me;
        if (!IsResource(givenResource) || !IsResource(wantedResource) || session.Role.MarketExchange == 0)
            return;
        var gainedAmount = ResourceExchangeRules.Result(amount, session.Role.MarketExchange);
        var wantedStock = Purse.Stock(player, wantedResource);
        if (givenResource == wantedResource)
            session.Refuse("ui_resTrade_cannotSame");
        else if (gainedAmount <= 0)
            session.Refuse("ui_resTrade_cannotZero");
        else if (Purse.Resource(player, givenResource) < amount)
            session.Refuse("ui_resTrade_sourceNoEnough");
        else if (gainedAmount > ResourceExchangeRules.FreeSpace(wantedStock.Amount, wantedStock.Maximum))
            session.Refuse("ui_resTrade_desMaxUpLimit");
        else if (Purse.Pay(player, [(givenResource, amount)]))
        {
            Purse.Give(player, wantedResource, gainedAmount);
            session.Server.Events.Tell(player, GameEvent.Exchanged, Purse.ResourceIds[wantedResource - 1], amount);
            session.Reply(MarketAnswers.S2C_SUB_MSG_MARKET_EXCHANGE);
        }

        static bool IsResource(int kind) => kind is >= 1 and <= Purse.Kinds;
    }
}

/*
 * Swaps an amount of one resource for another at a rate stored in the player's role. UpdateRate
 * derives that rate from the market's level when the player enters, and OnExchange only reads it,
 * so the rate has to be updated before a change of level can affect an exchange.
 */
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
        var rate = session.Role.MarketExchange;
        // These checks come before the purse is read, so only kinds from 1 to Purse.Kinds reach
        // it. A rate of 0 means that no exchange is possible.
        if (!IsResource(givenResource) || !IsResource(wantedResource) || rate == 0)
            return;
        var wantedStock = Purse.Stock(player, wantedResource);
        // The free space for the wanted resource is part of the check, so this has to run before
        // anything is paid.
        var obstacle = ResourceExchangeRules.ReasonNotToExchange(
            amount,
            Purse.Resource(player, givenResource),
            ResourceExchangeRules.FreeSpace(wantedStock.Amount, wantedStock.Maximum),
            rate
        );
        // This refusal takes precedence over an obstacle found above.
        if (givenResource == wantedResource)
            session.Refuse(ResourceExchangeRules.SameResource);
        else if (obstacle is not null)
            session.Refuse(obstacle);
        else if (Purse.Pay(player, [(givenResource, amount)]))
        {
            Purse.Give(player, wantedResource, ResourceExchangeRules.Result(amount, rate));
            session.Server.Events.Tell(player, GameEvent.Exchanged, Currencies.IdOf((ResType)wantedResource), amount);
            session.Reply(MarketAnswers.S2C_SUB_MSG_MARKET_EXCHANGE);
        }

        static bool IsResource(int kind) => kind is >= 1 and <= Purse.Kinds;
    }
}

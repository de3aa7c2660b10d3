namespace Server.World;

// The rows of tables. The .tsv files say which columns they have, see Things.cs.

/// <summary>A fleet that buys goods at one trade house and sells them at another.</summary>
[Rows("player", "trade_house_task_rec", "Trades")]
public sealed partial class Trade;

/// <summary>The errands of a trade house: the one that the player is doing, and those that are done.</summary>
[Rows("player", "trade_house_new_task_uid_rec", "HouseErrands")]
public sealed partial class HouseErrands;

/// <summary>An offer of a trade house that the player has accepted today.</summary>
[Rows("player", "trade_taken_rec", "TakenTradeOffers")]
public sealed partial class TakenTradeOffer;

/// <summary>A trade house in which the player can exchange items.</summary>
[Rows("player", "trade_house_exchange_rec", "ExchangeHouses")]
public sealed partial class ExchangeHouse;

/// <summary>An exchange that the player has made, and when it is possible again.</summary>
[Rows("player", "trade_house_player_exchange_rec", "MadeExchanges")]
public sealed partial class MadeExchange;

/// <summary>How often the player has made an exchange today.</summary>
[Rows("player", "trade_exchanged_rec", "TodaysExchanges")]
public sealed partial class TodaysExchange;

namespace Server;

/// <summary>
/// The data that a game hall gives the client about its player, and needs again for payments and membership.
/// </summary>
public sealed record HallLogin(string Id, string Key, string Pay);

/// <summary>
/// Orders on platforms that accept them only from the server: a game hall, and stores whose own program asks the player
/// for the money. The owner of the server provides an implementation. If it leaves out a method, orders of that kind
/// are refused. The methods don't run on the world's thread, so they can take a few seconds. A product is its row in
/// shop_item_full.xml. As for every store, payments are reported by <see cref="Features.Payments.Paid"/>.
/// </summary>
public interface ICashier
{
    /// <summary>
    /// Returns the game hall's own answer for the client, with "ret", "token" and "url_params", or null.
    /// </summary>
    Task<string?> HallOrder(HallLogin player, IReadOnlyDictionary<string, string> product) =>
        Task.FromResult<string?>(null);

    /// <summary>
    /// Creates an order for which the platform itself asks the player, and returns its number, or null.
    /// </summary>
    Task<string?> Order(PartnerAccount player, IReadOnlyDictionary<string, string> product) =>
        Task.FromResult<string?>(null);

    /// <summary>
    /// Returns the platform's own answer about the player, or null. The client reads the player's currency from it.
    /// </summary>
    Task<string?> UserInfo(PartnerAccount player) => Task.FromResult<string?>(null);
}

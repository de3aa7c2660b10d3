using Common;

namespace Server;

/// <summary>What a game hall tells the client about its player, and needs again for payments and membership.</summary>
public sealed record HallLogin(string Id, string Key, string Pay);

/// <summary>
/// Orders on platforms that want them from the server: a game hall, and stores whose own program asks the player for
/// the money. Whoever runs the server provides an implementation. Methods that it leaves out refuse the order. They run
/// beside the world's thread, so they can take a few seconds. A product is its row in the shop's file. Payments are
/// reported as for every store, by <see cref="Features.Payments.Paid"/>.
/// </summary>
public interface ICashier
{
    /// <summary>Returns the hall's own answer for the client, with "ret", "token" and "url_params", or null.</summary>
    Task<string?> HallOrder(HallLogin player, IReadOnlyDictionary<string, string> product) =>
        Task.FromResult<string?>(null);

    /// <summary>
    /// Creates an order for which the platform itself asks the player, and returns its number, or null.
    /// </summary>
    Task<string?> Order(PartnerAccount player, IReadOnlyDictionary<string, string> product) =>
        Task.FromResult<string?>(null);

    /// <summary>
    /// Returns the platform's own answer about the player, in which the client finds the currency, or null.
    /// </summary>
    Task<string?> UserInfo(PartnerAccount player) => Task.FromResult<string?>(null);
}

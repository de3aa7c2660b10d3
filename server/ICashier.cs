using Common;

namespace Server;

/// <summary>What a player's game hall tells his client, and the hall wants to hear again.</summary>
public sealed record HallLogin(string Id, string Key, string Pay);

/// <summary>
/// Makes the orders of platforms that want them from the server: a game hall, and stores whose own program asks the player for the money. Whoever
/// runs the server brings him; what he leaves out is refused. He is asked beside the world, so he may take a few seconds. A product is its row in
/// the shop's file. What is paid he tells like every store, by <see cref="Features.Payments.Paid"/>.
/// </summary>
public interface ICashier
{
    /// <summary>The hall's own answer, which the client reads: "ret", "token" and "url_params".</summary>
    Task<string?> HallOrder(HallLogin player, IReadOnlyDictionary<string, string> product) => Task.FromResult<string?>(null);

    /// <summary>The number of a new order, for which the platform asks the player by itself.</summary>
    Task<string?> Order(PartnerAccount player, IReadOnlyDictionary<string, string> product) => Task.FromResult<string?>(null);

    /// <summary>The platform's own answer, by which the client knows the player's currency.</summary>
    Task<string?> UserInfo(PartnerAccount player) => Task.FromResult<string?>(null);
}

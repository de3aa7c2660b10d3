namespace Server;

/// <summary>A player's account at the partner, with the partner's own name and number for it.</summary>
public sealed record PartnerAccount(string Name, int Number);

/// <summary>A player's monthly membership in the partner's game hall. Higher levels get more gifts.</summary>
public sealed record HallMember(int Level, bool Luxury = false, bool Yearly = false);

/// <summary>
/// A partner who keeps the players' accounts, and confirms what clients only claim. The owner of the server provides an
/// implementation. If it leaves out a method, the server acts as if the answer were no. The methods don't run on the
/// world's thread, so they can take a few seconds without making anybody else wait.
/// </summary>
public interface IPartner
{
    /// <summary>
    /// Returns the account that a ticket or session belongs to, or null if it isn't valid. The player is logged in with
    /// this account.
    /// </summary>
    /// <param name="claimed">The account name that the client claims. Only use it if the ticket can't be found without
    /// it.</param>
    Task<PartnerAccount?> Owner(string ticket, string claimed);

    /// <summary>
    /// Returns whether the player has confirmed a telephone number by a code. The server never gets the number itself.
    /// </summary>
    Task<bool> HasPhone(PartnerAccount account) => Task.FromResult(false);

    /// <summary>
    /// Returns whether the player may delete their account. Before that, they must confirm it by logging in a second
    /// time.
    /// </summary>
    /// <param name="login">The second login.</param>
    /// <param name="token">The token of the second login.</param>
    Task<bool> MayDelete(PartnerAccount account, string login, string token) => Task.FromResult(false);

    /// <summary>
    /// Returns the player's membership in the game hall, or null if they have none. The server asks for it at each
    /// login, after a purchase and once a day.
    /// </summary>
    Task<HallMember?> Member(PartnerAccount account, HallLogin login) => Task.FromResult<HallMember?>(null);
}

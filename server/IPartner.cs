namespace Server;

/// <summary>An account at the partner, by its name and number there.</summary>
public sealed record PartnerAccount(string Name, int Number);

/// <summary>A player's monthly membership in the partner's game hall. Higher levels get more gifts.</summary>
public sealed record HallMember(int Level, bool Luxury = false, bool Yearly = false);

/// <summary>
/// A partner who keeps the players' accounts, and confirms what clients only claim. Whoever runs the server provides an
/// implementation. Methods that it leaves out refuse. They run beside the world's thread, so they can take a few
/// seconds without making anybody else wait.
/// </summary>
public interface IPartner
{
    /// <summary>
    /// Returns the account that a ticket or session belongs to, or null if it isn't valid. This account is logged in.
    /// The name that the client claims is only there for partners who can't find a ticket without it.
    /// </summary>
    Task<PartnerAccount?> Owner(string ticket, string claimed);

    /// <summary>
    /// Returns whether the player has confirmed a telephone number by a code. The server never gets the number itself.
    /// </summary>
    Task<bool> HasPhone(PartnerAccount account) => Task.FromResult(false);

    /// <summary>
    /// Returns whether the player may delete their account. They have just logged in again, and these are the results
    /// of that login.
    /// </summary>
    Task<bool> MayDelete(PartnerAccount account, string login, string token) => Task.FromResult(false);

    /// <summary>
    /// Returns the player's membership in the game hall, or null without one. It is asked for at each login, after a
    /// purchase and once a day.
    /// </summary>
    Task<HallMember?> Member(PartnerAccount account, HallLogin login) => Task.FromResult<HallMember?>(null);
}

namespace Server;

/// <summary>An account that the partner keeps: its name and its number there.</summary>
public sealed record PartnerAccount(string Name, int Number);

/// <summary>What a player pays for by the month in the partner's game hall. Its gifts grow with the level.</summary>
public sealed record HallMember(int Level, bool Luxury = false, bool Yearly = false);

/// <summary>
/// Keeps the players' accounts elsewhere, and knows what a client only claims. Whoever runs the server brings him; what he leaves out is
/// refused. He is asked beside the world, so he may take a few seconds: nobody else waits.
/// </summary>
public interface IPartner
{
    /// <summary>
    /// Whose ticket, or session, this is; null when it isn't genuine. That is who logs in: the name that the client tells is only there for
    /// partners who can't find a ticket without it.
    /// </summary>
    Task<PartnerAccount?> Owner(string ticket, string claimed);

    /// <summary>Whether the player has confirmed a telephone number by a code. The number itself never comes here.</summary>
    Task<bool> HasPhone(PartnerAccount account) => Task.FromResult(false);

    /// <summary>Whether he asks for the end of his account: he has just signed in once more, and this is what he was given for it.</summary>
    Task<bool> MayDelete(PartnerAccount account, string login, string token) => Task.FromResult(false);

    /// <summary>His membership in the game hall, which told his game this; null without one. Asked at each login, after a purchase and each day.</summary>
    Task<HallMember?> Member(PartnerAccount account, HallLogin login) => Task.FromResult<HallMember?>(null);
}

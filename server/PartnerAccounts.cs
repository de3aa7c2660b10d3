using System.Security.Cryptography;
using Common;
using Server.World;

namespace Server;

/// <summary>
/// The players of a partner. Most tickets can only be used once, so each player gets a key of the server's own, to
/// reconnect with after a lost connection. Keys are only kept in memory: after a restart of the server, players log in
/// again.
/// </summary>
public sealed class PartnerAccounts(IPartner partner, Loop loop, Clock clock, Action<string> note)
{
    /// <summary>The beginning of the names under which the world stores these accounts.</summary>
    const string Mark = "Partner";

    const int KeyBytes = 32;

    /// <summary>
    /// How long a key is valid. After that the partner is asked again, because the account may have been closed.
    /// </summary>
    const int KeySeconds = ServerDays.Seconds;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(10);

    /// <summary>The valid keys, with the account and the end time of each. Only used on the world's thread.</summary>
    readonly Dictionary<string, (PartnerAccount Account, long Until)> keys = [];

    /// <summary>
    /// Returns the name under which the world stores the account. Capitals matter at the partner, so "Anna" and "anna"
    /// are different accounts. Neither can be mistaken for an account with a password here, because those names have no
    /// capitals.
    /// </summary>
    public static string NameOf(PartnerAccount account, GameWorld world)
    {
        var name = $"{Mark} {account.Name}";
        if (world.PlayerOf(name) is not { } player)
            return name;
        // The partner can delete an account and give its name to somebody else, but never its number.
        var known = AccountOf(player)!;
        var isSomebodyElse = known.Name == account.Name && known.Number != account.Number;
        return isSomebodyElse ? $"{Mark}#{account.Number} {account.Name}" : name;
    }

    /// <summary>
    /// Stores the account in the player's properties, because the partner's library in the client asks for it by the
    /// partner's own name.
    /// </summary>
    internal static void StoreAccount(Player player, PartnerAccount account)
    {
        player.Role.Account = account.Name;
        player.Role.AccountID = account.Number;
    }

    /// <summary>
    /// Returns the partner's account of a player, or null for a player whose account is on this server.
    /// </summary>
    static PartnerAccount? AccountOf(Player player) =>
        player.Account.StartsWith(Mark, StringComparison.Ordinal)
            ? new(player.Role.Account, player.Role.AccountID)
            : null;

    /// <inheritdoc cref="IPartner.Owner"/>
    public async Task<PartnerAccount?> Owner(string ticket, string claimed)
    {
        if (ticket.Length == 0)
            return null;
        var owner = await Ask(partner => partner.Owner(ticket, claimed));
        return owner is { Name.Length: > 0 } ? owner : null;
    }

    /// <summary>Returns the account that a key belongs to, or null if the key is unknown or too old.</summary>
    public PartnerAccount? OwnerOfKey(string key) =>
        keys.TryGetValue(WithoutToken(key), out var known) && known.Until > clock.Now ? known.Account : null;

    /// <summary>
    /// Creates a key for an account that has just logged in. Older keys of the same account become invalid.
    /// </summary>
    /// <param name="ticket">The ticket of the login. Its end can contain what a store needs for payments, so this end
    /// is added to the key.</param>
    public string KeyFor(PartnerAccount account, string ticket)
    {
        foreach (var (old, known) in keys)
            if (known.Until <= clock.Now || known.Account.Name == account.Name)
                keys.Remove(old);
        var key = Convert.ToHexString(RandomNumberGenerator.GetBytes(KeyBytes));
        keys[key] = (account, clock.Now + KeySeconds);
        return key + ticket[WithoutToken(ticket).Length..];
    }

    /// <summary>Removes the keys of a player whose account is deleted.</summary>
    internal void Forget(Player player)
    {
        foreach (var (key, known) in keys)
            if (known.Account == AccountOf(player))
                keys.Remove(key);
    }

    static string WithoutToken(string ticket) => ticket.Split(PayOrders.TokenSeparator)[0];

    /// <summary>
    /// Asks the partner in the background. An error or a timeout counts as a refusal. The error's text isn't logged,
    /// because it may contain the ticket.
    /// </summary>
    async Task<T?> Ask<T>(Func<IPartner, Task<T>> question)
    {
        try
        {
            return await Task.Run(() => question(partner)).WaitAsync(timeout);
        }
        catch (Exception e)
        {
            note($"the partner does not answer: {e.GetType().Name}");
            return default;
        }
    }

    /// <summary>Asks the partner about a player, and then continues on the world's thread.</summary>
    public void Ask<T>(Player player, Func<IPartner, PartnerAccount, Task<T>> question, Action<T?> then)
    {
        if (AccountOf(player) is not { } account)
            then(default);
        else
            loop.ContinueWith(Ask(partner => question(partner, account)), then);
    }
}

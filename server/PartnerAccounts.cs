using System.Security.Cryptography;
using Common;
using Server.World;

namespace Server;

/// <summary>
/// Players whom a partner vouches for. Most tickets are good for one login, so whoever comes in gets a key of the server's own, with which he
/// comes back after a lost connection. Nothing of this is kept: whoever comes after the server's end logs in anew.
/// </summary>
public sealed class PartnerAccounts(IPartner partner, Loop loop, Clock clock, Action<string> note)
{
    const int KeyBytes = 32;
    /// <summary>Then the partner is asked again: he may have closed the account.</summary>
    const int SecondsOfKey = 24 * 3600;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    /// <summary>On the world's thread.</summary>
    readonly Dictionary<string, (PartnerAccount Account, long Until)> keys = [];

    /// <summary>
    /// Under which name the world keeps his player. The partner's "Anna" is neither his "anna" nor the one with a password here: the names of
    /// those have no capitals.
    /// </summary>
    public static string NameOf(PartnerAccount account, GameWorld world)
    {
        var name = $"{Mark} {account.Name}";
        // He deletes accounts, and may give their names to others. The number is always his own.
        return world.PlayerOf(name) is { } player && Of(player) is var known && known!.Name == account.Name && known.Number != account.Number
            ? $"{Mark}#{account.Number} {account.Name}" : name;
    }
    const string Mark = "Partner";

    /// <summary>The partner's kit, in the client, asks for the account by what the partner calls it.</summary>
    internal static void Show(Player player, PartnerAccount account) =>
        (player.Thing["Account"], player.Thing["AccountID"]) = (account.Name, account.Number);

    /// <summary>Null for whoever has his account here.</summary>
    static PartnerAccount? Of(Player player) =>
        player.Account.StartsWith(Mark, StringComparison.Ordinal) ? new(player.Thing.Text("Account"), player.Thing.Int("AccountID")) : null;

    public async Task<PartnerAccount?> Owner(string ticket, string claimed) =>
        ticket.Length == 0 ? null : await Ask(partner => partner.Owner(ticket, claimed)) is { Name.Length: > 0 } owner ? owner : null;

    /// <summary>Who came in with this key before.</summary>
    public PartnerAccount? Returns(string key) =>
        keys.TryGetValue(WithoutToken(key), out var known) && known.Until > clock.Now ? known.Account : null;

    /// <summary>A key for whoever has just come in. Those from before open no more.</summary>
    /// <param name="ticket">Stores find in it what they need for payments, and look for it in the key from now on.</param>
    public string KeyFor(PartnerAccount account, string ticket)
    {
        foreach (var (old, known) in keys)
            if (known.Until <= clock.Now || known.Account.Name == account.Name) keys.Remove(old);
        var key = Convert.ToHexString(RandomNumberGenerator.GetBytes(KeyBytes));
        keys[key] = (account, clock.Now + SecondsOfKey);
        return key + ticket[WithoutToken(ticket).Length..];
    }

    /// <summary>His account ends: nobody comes back to it.</summary>
    internal void Forget(Player player)
    {
        foreach (var (key, known) in keys)
            if (known.Account == Of(player)) keys.Remove(key);
    }

    static string WithoutToken(string ticket) => ticket.Split(PayOrders.Token)[0];

    /// <summary>Asks the partner beside the world. Who fails or says nothing has not agreed; why is not logged, since it may name the ticket.</summary>
    async Task<T?> Ask<T>(Func<IPartner, Task<T>> question)
    {
        try { return await Task.Run(() => question(partner)).WaitAsync(patience); }
        catch (Exception e)
        {
            note($"the partner does not answer: {e.GetType().Name}");
            return default;
        }
    }

    /// <summary>The same of a player, and goes on in the world.</summary>
    public void Ask<T>(Player player, Func<IPartner, PartnerAccount, Task<T>> question, Action<T?> then)
    {
        if (Of(player) is not { } account) then(default);
        else loop.After(Ask(partner => question(partner, account)), then);
    }
}

using System.Net;
using System.Security.Cryptography;
using Common;
using Server.World;

namespace Server;

/// <summary>
/// The accounts, and who may log in to them. An unknown account is created with the password of its first login.
/// </summary>
public sealed class Accounts(GameWorld world, Loop loop, Clock clock, int mostBegun)
{
    const string Kind = "account";
    const int HashRounds = 100_000;
    const int HashBytes = 32;
    const int SaltBytes = 16;

    /// <summary>
    /// The most passwords that are checked at the same time: half of the processors, so that many logins or guesses
    /// don't slow down those who are playing.
    /// </summary>
    internal static int MaxPasswordChecks => Math.Max(1, Environment.ProcessorCount / 2);
    readonly SemaphoreSlim passwordChecks = new(MaxPasswordChecks);

    /// <summary>
    /// The most accounts that can be created from one address in an hour. Without a limit it could be two thousand a
    /// minute, which would fill all land with abandoned cities. Families and classes share an address behind a router.
    /// All players may share one behind a proxy, so whoever runs the server can raise the limit.
    /// </summary>
    public const int MaxNewPerHour = 30;
    readonly Dictionary<IPAddress, HashSet<string>> newAccounts = [];
    long hour;

    /// <summary>
    /// Returns whether somebody from another computer may log in by this name. Existing accounts always may.
    /// </summary>
    public bool CanLogIn(string name, IPAddress from)
    {
        const int seconds = 3600;
        if (FindTyped(name) is not null)
            return true;
        if (hour != clock.Now / seconds)
            newAccounts.Clear();
        hour = clock.Now / seconds;
        if (!newAccounts.TryGetValue(from, out var names))
            newAccounts[from] = names = [];
        // A name that is already being created doesn't count again.
        return names.Contains(name) || names.Count < mostBegun && names.Add(name);
    }

    /// <summary>
    /// Checks a password, or creates the account. It runs beside the world's thread, because hashing takes a while.
    /// </summary>
    /// <returns>The name under which the account is stored, or null if the password is wrong.</returns>
    public async Task<string?> Check(string name, string password)
    {
        // An empty password would create an account that anybody can use.
        if (password.Length == 0)
            return null;
        var known = await loop.Run(() =>
            FindTyped(name) is { } account
                ? (account.Text("name"), account.Text("salt"), account.Text("hash"))
                : default((string Name, string Salt, string Hash)?)
        );
        if (known is var (kept, salt, hash))
            return CryptographicOperations.FixedTimeEquals(
                await Hash(password, Convert.FromHexString(salt)),
                Convert.FromHexString(hash)
            )
                ? kept
                : null;
        var fresh = RandomNumberGenerator.GetBytes(SaltBytes);
        var begun = await Hash(password, fresh);
        // Another client may have created the account in the meantime.
        return await loop.Run(() => Add(name, fresh, begun)) ? name : await Check(name, password);
    }

    internal bool Add(string name, byte[] salt, byte[] hash)
    {
        if (FindTyped(name) is not null)
            return false;
        var begun = world.Add(Kind, account =>
            (account["name"], account["salt"], account["hash"]) = (
                name,
                Convert.ToHexString(salt),
                Convert.ToHexString(hash)
            )
        );
        named[name] = begun;
        typed.TryAdd(Typed.Folded(name), begun);
        return true;
    }

    internal bool Has(string name) => Find(name) is not null;

    /// <summary>
    /// Indexes of the accounts by name. Strangers can create many accounts, so a login must not search through all of
    /// them.
    /// </summary>
    readonly Dictionary<string, Thing> named = By(world, static name => name);
    readonly Dictionary<string, Thing> typed = By(world, Typed.Folded);

    static Dictionary<string, Thing> By(GameWorld world, Func<string, string> form) =>
        world
            .All(Kind)
            .DistinctBy(account => form(account.Text("name")))
            .ToDictionary(account => form(account.Text("name")));

    Thing? Find(string name) => named.GetValueOrDefault(name);

    /// <summary>
    /// Returns the account with exactly this name, otherwise one that is typed alike. In capitals, for example, the
    /// Turkish "ışık" and "işik" are the same word.
    /// </summary>
    Thing? FindTyped(string name) => Find(name) ?? typed.GetValueOrDefault(Typed.Folded(name));

    /// <summary>
    /// Waits while the world is overloaded, so that running games go first. After a while it continues anyway.
    /// </summary>
    async Task WaitWhileCrowded()
    {
        const int crowded = 50;
        const int pause = 50;
        const int maxPauses = 200;
        for (var i = 0; i < maxPauses && loop.Waiting > crowded; i++)
            await Task.Delay(pause);
    }

    async Task<byte[]> Hash(string password, byte[] salt)
    {
        await passwordChecks.WaitAsync();
        try
        {
            await WaitWhileCrowded();
            return HashPassword(password, salt);
        }
        finally
        {
            passwordChecks.Release();
        }
    }

    internal static byte[] HashPassword(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, HashRounds, HashAlgorithmName.SHA256, HashBytes);
}

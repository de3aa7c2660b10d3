using System.Net;
using System.Security.Cryptography;
using Common;
using Server.World;

namespace Server;

/// <summary>
/// The accounts, and who can log in to them. An unknown account is created with the password of its first login.
/// </summary>
public sealed class Accounts(GameWorld world, Loop loop, Clock clock, int maxNewAccounts)
{
    const int HashRounds = 100_000;
    const int HashBytes = 32;
    const int SaltBytes = 16;

    /// <summary>
    /// The largest number of passwords that are checked at the same time. It is half the number of processors, so that
    /// many logins or guesses don't slow down those who are playing.
    /// </summary>
    internal static int MaxPasswordChecks => Math.Max(1, Environment.ProcessorCount / 2);

    /// <summary>
    /// The usual limit for new accounts from one address in an hour. Without a limit, somebody could create two
    /// thousand a minute and fill all land with abandoned cities. It leaves room for families and classes, who share an
    /// address behind a router. If all players share one behind a proxy, the server's options can raise the limit.
    /// </summary>
    public const int MaxNewPerHour = 30;

    sealed record StoredPassword(string Account, string Salt, string Hash);

    // Indexes of the accounts. Strangers can create many accounts, so a login must not search through all of them.
    readonly Dictionary<string, Account> byName = IndexBy(world, static name => name);
    readonly Dictionary<string, Account> byFoldedName = IndexBy(world, TypedText.Fold);

    readonly SemaphoreSlim passwordChecks = new(MaxPasswordChecks);

    /// <summary>The names of the new accounts that were requested from each address in this hour.</summary>
    readonly Dictionary<IPAddress, HashSet<string>> newAccounts = [];

    long hour;

    /// <summary>
    /// Returns whether somebody from another computer can log in with this account name. Existing accounts always can.
    /// New ones are counted, because there is a limit for each address and hour.
    /// </summary>
    public bool TryAdmit(string name, IPAddress from)
    {
        const int secondsOfHour = 3600;
        if (FindTyped(name) is not null)
            return true;
        if (hour != clock.Now / secondsOfHour)
            newAccounts.Clear();
        hour = clock.Now / secondsOfHour;
        if (!newAccounts.TryGetValue(from, out var names))
            newAccounts[from] = names = [];
        // A name that is already being created doesn't count again.
        if (names.Contains(name))
            return true;
        return names.Count < maxNewAccounts && names.Add(name);
    }

    /// <summary>
    /// Checks a password, or creates the account. The work is done outside of the world's thread, because hashing takes
    /// a while.
    /// </summary>
    /// <returns>The name under which the account is stored, or null if the password is wrong or empty.</returns>
    public async Task<string?> Check(string name, string password)
    {
        // An empty password would create an account that anybody can use.
        if (password.Length == 0)
            return null;
        var stored = await loop.Run(() =>
            FindTyped(name) is { } account ? new StoredPassword(account.Name, account.Salt, account.Hash) : null
        );
        if (stored is not null)
        {
            var typedHash = await Hash(password, Convert.FromHexString(stored.Salt));
            var isRight = CryptographicOperations.FixedTimeEquals(typedHash, Convert.FromHexString(stored.Hash));
            return isRight ? stored.Account : null;
        }
        var salt = RandomNumberGenerator.GetBytes(SaltBytes);
        var hash = await Hash(password, salt);
        var isCreated = await loop.Run(() => Add(name, salt, hash));
        // If another client has created the account in the meantime, its password counts.
        return isCreated ? name : await Check(name, password);
    }

    /// <summary>
    /// Creates an account. Returns false if <see cref="FindTyped"/> finds one whose name counts as the same.
    /// </summary>
    internal bool Add(string name, byte[] salt, byte[] hash)
    {
        if (FindTyped(name) is not null)
            return false;
        var created = world.Add<Account>(account =>
        {
            account.Name = name;
            account.Salt = Convert.ToHexString(salt);
            account.Hash = Convert.ToHexString(hash);
        });
        byName[name] = created;
        byFoldedName.TryAdd(TypedText.Fold(name), created);
        return true;
    }

    internal bool Has(string name) => Find(name) is not null;

    static Dictionary<string, Account> IndexBy(GameWorld world, Func<string, string> form) =>
        world.All<Account>().DistinctBy(account => form(account.Name)).ToDictionary(account => form(account.Name));

    Account? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>
    /// Returns the account with exactly this name, otherwise one that is typed alike. In capitals, for example, the
    /// Turkish "ışık" and "işik" are the same word.
    /// </summary>
    Account? FindTyped(string name) => Find(name) ?? byFoldedName.GetValueOrDefault(TypedText.Fold(name));

    /// <summary>
    /// Waits while the world is overloaded, so that running games go first. After ten seconds it continues anyway.
    /// </summary>
    async Task WaitWhileOverloaded()
    {
        const int maxWaitingActions = 50;
        const int pauseMilliseconds = 50;
        const int maxPauses = 200;
        for (var i = 0; i < maxPauses && loop.Waiting > maxWaitingActions; i++)
            await Task.Delay(pauseMilliseconds);
    }

    async Task<byte[]> Hash(string password, byte[] salt)
    {
        await passwordChecks.WaitAsync();
        try
        {
            await WaitWhileOverloaded();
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

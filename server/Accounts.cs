using Common;
using System.Net;
using System.Security.Cryptography;
using Server.World;

namespace Server;

/// <summary>Who may play as whom. An unknown account begins to exist with the password of its first login.</summary>
public sealed class Accounts(GameWorld world, Loop loop, Clock clock, int mostBegun)
{
    const string Kind = "account";
    const int HashRounds = 100_000, HashBytes = 32, SaltBytes = 16;

    /// <summary>Half of the machine at most: a crowd that logs in, or guesses, leaves the rest to those who play.</summary>
    internal static int MostReckoners => Math.Max(1, Environment.ProcessorCount / 2);
    readonly SemaphoreSlim reckoners = new(MostReckoners);

    /// <summary>
    /// So many accounts begin from one address in an hour. Two thousand a minute could, and fill all land with cities that nobody ever
    /// looks at. Behind a router a family or a class shares an address; behind a proxy all players may, and whoever runs the server allows more.
    /// </summary>
    public const int MostBegun = 30;
    readonly Dictionary<IPAddress, HashSet<string>> newcomers = [];
    long hour;

    /// <summary>Whether somebody from another computer may log in by this name. Whoever plays already may.</summary>
    public bool Admits(string name, IPAddress from)
    {
        const int seconds = 3600;
        if (FindTyped(name) is not null) return true;
        if (hour != clock.Now / seconds) newcomers.Clear();
        hour = clock.Now / seconds;
        if (!newcomers.TryGetValue(from, out var names)) newcomers[from] = names = [];
        // Whoever asks again while his password is reckoned is no other.
        return names.Contains(name) || names.Count < mostBegun && names.Add(name);
    }

    /// <summary>Reckons for a while, beside the world: nobody else waits for a password.</summary>
    /// <returns>The name under which the account is kept; null when the password is not its own.</returns>
    public async Task<string?> Check(string name, string password)
    {
        // It would begin an account that anybody enters.
        if (password.Length == 0) return null;
        var known = await loop.Run(() => FindTyped(name) is { } account
            ? (account.Text("name"), account.Text("salt"), account.Text("hash"))
            : default((string Name, string Salt, string Hash)?));
        if (known is var (kept, salt, hash))
            return CryptographicOperations.FixedTimeEquals(await Hash(password, Convert.FromHexString(salt)), Convert.FromHexString(hash)) ? kept : null;
        var fresh = RandomNumberGenerator.GetBytes(SaltBytes);
        var begun = await Hash(password, fresh);
        // Another client may have begun it meanwhile.
        return await loop.Run(() => Add(name, fresh, begun)) ? name : await Check(name, password);
    }

    internal bool Add(string name, byte[] salt, byte[] hash)
    {
        if (FindTyped(name) is not null) return false;
        var begun = world.Add(Kind,
            account => (account["name"], account["salt"], account["hash"]) = (name, Convert.ToHexString(salt), Convert.ToHexString(hash)));
        named[name] = begun;
        typed.TryAdd(Typed.Folded(name), begun);
        return true;
    }

    internal bool Has(string name) => Find(name) is not null;

    /// <summary>Strangers may begin as many as they like, so nobody goes through all of them at each login.</summary>
    readonly Dictionary<string, Thing> named = By(world, static name => name), typed = By(world, Typed.Folded);

    static Dictionary<string, Thing> By(GameWorld world, Func<string, string> form) =>
        world.All(Kind).DistinctBy(account => form(account.Text("name"))).ToDictionary(account => form(account.Text("name")));

    Thing? Find(string name) => named.GetValueOrDefault(name);

    /// <summary>In capitals, a Turkish "ışık" and an "işik" are the same word: whoever has no account of exactly that name means the other.</summary>
    Thing? FindTyped(string name) => Find(name) ?? typed.GetValueOrDefault(Typed.Folded(name));

    /// <summary>While the world has more to do than it can, those who play go first; though nobody waits for ever.</summary>
    async Task WaitAtDoor()
    {
        const int crowded = 50, pause = 50, mostPauses = 200;
        for (var i = 0; i < mostPauses && loop.Waiting > crowded; i++) await Task.Delay(pause);
    }

    async Task<byte[]> Hash(string password, byte[] salt)
    {
        await reckoners.WaitAsync();
        try
        {
            await WaitAtDoor();
            return Reckon(password, salt);
        }
        finally { reckoners.Release(); }
    }

    internal static byte[] Reckon(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, HashRounds, HashAlgorithmName.SHA256, HashBytes);
}

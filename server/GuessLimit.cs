using System.Net;

namespace Server;

/// <summary>
/// Slows down the guessing of passwords. After some wrong ones, further logins from the same address have to wait.
/// Players at other addresses can still log in. It can be used from any thread.
/// </summary>
sealed class GuessLimit
{
    // For how long each wrong password counts, in milliseconds, and how many can count before the next login has to wait.
    const int PauseForAccount = 5000;
    const int FreeForAccount = 5;

    // The same for all accounts together. Many players can share an address behind a router.
    const int PauseForAddress = 250;
    const int FreeForAddress = 200;

    /// <summary>The longest time that a login waits. The game's client gives up after ten seconds.</summary>
    const int MaxWait = 5000;

    /// <summary>
    /// The times until which the wrong passwords from an address count, for each account and, with null, for all
    /// together. They count one after the other.
    /// </summary>
    readonly Dictionary<(IPAddress From, string? Account), long> countedUntil = [];

    /// <summary>
    /// Counts a login as a wrong password until <see cref="Forgive"/> is called. Otherwise many connections could guess
    /// at the same time.
    /// </summary>
    /// <returns>The number of milliseconds to wait before the password is checked, or null if too many other logins are
    /// already waiting.</returns>
    public int? CountLogin(IPAddress from, string account)
    {
        lock (countedUntil)
        {
            var now = Environment.TickCount64;
            foreach (var (key, until) in countedUntil)
                if (until <= now)
                    countedUntil.Remove(key);
            var ofAccount = Math.Max(now, countedUntil.GetValueOrDefault((from, account)));
            var ofAddress = Math.Max(now, countedUntil.GetValueOrDefault((from, null)));
            var wait = Math.Max(
                ofAccount - now - PauseForAccount * FreeForAccount,
                ofAddress - now - PauseForAddress * FreeForAddress
            );
            if (wait > MaxWait)
                return null;
            countedUntil[(from, account)] = ofAccount + PauseForAccount;
            countedUntil[(from, null)] = ofAddress + PauseForAddress;
            return (int)Math.Max(0, wait);
        }
    }

    /// <summary>Stops counting a login, because its password was right.</summary>
    public void Forgive(IPAddress from, string account)
    {
        lock (countedUntil)
        {
            countedUntil[(from, account)] = countedUntil.GetValueOrDefault((from, account)) - PauseForAccount;
            countedUntil[(from, null)] = countedUntil.GetValueOrDefault((from, null)) - PauseForAddress;
        }
    }
}

using Outside.Credentials;

namespace Ordovan.Core.Helpers;

/// <summary>
/// The player's secrets, such as passwords, which are stored in the operating system's keyring. The keyring may ask the
/// player for permission, so each secret is only loaded once per run, in the background. Secrets that can't be stored
/// there are forgotten when the program ends.
/// </summary>
public static class Credentials
{
    static readonly Dictionary<string, string> secrets = [];
    static readonly HashSet<string> requestedKeys = [];
    static AsyncTask work = AsyncTask.CompletedTask;

    static Credentials() =>
        StaticState.OnReset(() =>
        {
            secrets.Clear();
            requestedKeys.Clear();
            Store = null;
        });

    /// <summary>The operating system's keyring. Tests can replace it.</summary>
    public static ICredentialStore? Store { get; set; }

    /// <summary>Returns a secret, or null if it isn't loaded yet or doesn't exist.</summary>
    public static string? Get(string key) => secrets.GetValueOrDefault(key);

    /// <summary>
    /// Loads a secret from the keyring, and then calls back. If the secret has been requested before, it isn't loaded
    /// again, but the callback still waits until the first request is done.
    /// </summary>
    public static void Ask(string key, Action onAnswer)
    {
        if (requestedKeys.Add(key))
            Queue(store =>
            {
                var value = store.Get(key);
                LogHelper.Hide(value);
                // Keep a value that the player has typed in the meantime, because it is newer.
                if (value is not null)
                    GameLoop.Post(() => secrets.TryAdd(key, value));
            });
        Queue(_ => GameLoop.Post(onAnswer));
    }

    /// <summary>Remembers a secret and saves it in the keyring, in the background.</summary>
    public static void Set(string key, string value)
    {
        requestedKeys.Add(key);
        if (secrets.TryGetValue(key, out var savedSecret) && savedSecret == value)
            return;
        secrets[key] = value;
        LogHelper.Hide(value);
        Queue(store => store.Set(key, value));
    }

    /// <summary>
    /// Runs the calls to the keyring one after the other, so that the last value is the one that stays.
    /// </summary>
    static void Queue(Action<ICredentialStore> act)
    {
        var store = Store ??= new SystemStore(Host.UserFolder, why =>
            LogHelper.LogWarning("The password is not remembered after the game: no keyring. ", why)
        );
        work = BackgroundWork.Add(work.ContinueWith(_ => act(store), TaskScheduler.Default));
    }
}

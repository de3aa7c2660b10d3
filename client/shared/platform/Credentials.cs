using Outside.Credentials;

namespace Ordovan.Core.Helpers;

/// <summary>
/// The player's secrets as the client knows them. The system may ask the player before it hands one out, so it is asked in the
/// background, once a run; what cannot be kept there is known until the program ends.
/// </summary>
public static class Credentials
{
    static readonly Dictionary<string, string> known = [];
    static readonly HashSet<string> asked = [];
    static AsyncTask work = AsyncTask.CompletedTask;

    static Credentials() => StaticState.OnReset(() =>
    {
        known.Clear();
        asked.Clear();
        Store = null;
    });

    /// <summary>Tests put their own here.</summary>
    public static ICredentialStore? Store { get; set; }

    /// <summary>Null while it is not known, or when there is none.</summary>
    public static string? Get(string key) => known.GetValueOrDefault(key);

    /// <summary>Asks the system if nobody did yet; then it is known, unless there is none.</summary>
    public static void Ask(string key, Action answered)
    {
        if (!asked.Add(key))
        {
            answered();
            return;
        }
        Queue(store =>
        {
            var value = store.Get(key);
            LogHelper.Hide(value);
            GameLoop.Post(() =>
            {
                // What the player typed meanwhile is newer.
                if (value is not null) known.TryAdd(key, value);
                answered();
            });
        });
    }

    public static void Set(string key, string value)
    {
        asked.Add(key);
        if (known.TryGetValue(key, out var old) && old == value) return;
        known[key] = value;
        LogHelper.Hide(value);
        Queue(store => store.Set(key, value));
    }

    /// <summary>One after the other, so that the last value stays.</summary>
    static void Queue(Action<ICredentialStore> act)
    {
        var store = Store ??= new SystemStore(Host.UserFolder, why => LogHelper.LogWarning("The password is not remembered after the game: no keyring. ", why));
        work = Underway.Add(work.ContinueWith(_ => act(store), TaskScheduler.Default));
    }
}

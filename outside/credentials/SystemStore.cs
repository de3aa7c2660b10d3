using System.Text;
using Microsoft.Identity.Client.Extensions.Msal;

namespace Outside.Credentials;

/// <summary>
/// What the system offers for passwords: the keyring on Linux, the key chain on macOS, data protection of the user on Windows.
/// Where there is none, nothing is written anywhere.
/// </summary>
/// <param name="owner">Keeps what belongs to one folder of settings apart from that of another.</param>
/// <param name="warn">Hears once why nothing is remembered.</param>
public sealed class SystemStore(string owner, Action<string> warn) : ICredentialStore
{
    const string Program = "ordovan";

    readonly Dictionary<string, Storage> places = [];
    bool missing;

    public string? Get(string key)
    {
        if (PlaceOf(key) is not { } place) return null;
        try
        {
            return place.ReadData() is { Length: > 0 } bytes ? Encoding.UTF8.GetString(bytes) : null;
        }
        catch (Exception e)
        {
            Miss(e);
            return null;
        }
    }

    public void Set(string key, string value)
    {
        if (PlaceOf(key) is not { } place) return;
        try
        {
            if (value.Length > 0) place.WriteData(Encoding.UTF8.GetBytes(value));
            else place.Clear(ignoreExceptions: true);
        }
        catch (Exception e)
        {
            Miss(e);
        }
    }

    Storage? PlaceOf(string key)
    {
        if (missing || places.TryGetValue(key, out var place)) return places.GetValueOrDefault(key);
        try
        {
            place = Storage.Create(new StorageCreationPropertiesBuilder($"{key}.protected", owner)
                .WithMacKeyChain(Program, $"{owner}/{key}")
                .WithLinuxKeyring(Program, "default", $"Ordovan: {key}", new("folder", owner), new("key", key)).Build());
            place.VerifyPersistence();
            return places[key] = place;
        }
        catch (Exception e)
        {
            Miss(e);
            return null;
        }
    }

    /// <summary>A missing library, a locked keyring, no session at all: the ways in which this fails are many.</summary>
    void Miss(Exception e)
    {
        if (!missing) warn(e.Message);
        missing = true;
    }
}

using System.Text;
using Microsoft.Identity.Client.Extensions.Msal;

namespace Outside.Credentials;

/// <summary>
/// A store that keeps secrets in what the operating system offers for passwords: the keyring on Linux, the keychain on
/// macOS, the user's data protection on Windows. If there is none, nothing is stored anywhere.
/// </summary>
/// <param name="owner">Separates the secrets of one settings folder from those of another.</param>
/// <param name="warn">Receives the reason, once, when secrets can't be stored.</param>
public sealed class SystemStore(string owner, Action<string> warn) : ICredentialStore
{
    const string Program = "ordovan";

    readonly Dictionary<string, Storage> storages = [];
    bool isOff;

    public string? Get(string key)
    {
        if (StorageOf(key) is not { } storage)
            return null;
        try
        {
            return storage.ReadData() is { Length: > 0 } bytes ? Encoding.UTF8.GetString(bytes) : null;
        }
        catch (Exception e)
        {
            SwitchOff(e);
            return null;
        }
    }

    public void Set(string key, string value)
    {
        if (StorageOf(key) is not { } storage)
            return;
        try
        {
            if (value.Length > 0)
                storage.WriteData(Encoding.UTF8.GetBytes(value));
            else
                storage.Clear(ignoreExceptions: true);
        }
        catch (Exception e)
        {
            SwitchOff(e);
        }
    }

    Storage? StorageOf(string key)
    {
        if (storages.TryGetValue(key, out var storage) || isOff)
            return storage;
        try
        {
            storage = Storage.Create(
                new StorageCreationPropertiesBuilder($"{key}.protected", owner)
                    .WithMacKeyChain(Program, $"{owner}/{key}")
                    .WithLinuxKeyring(Program, "default", $"Ordovan: {key}", new("folder", owner), new("key", key))
                    .Build()
            );
            storage.VerifyPersistence();
            return storages[key] = storage;
        }
        catch (Exception e)
        {
            SwitchOff(e);
            return null;
        }
    }

    /// <summary>
    /// Switches the store off after the first failure. There are many possible causes, such as a missing library, a
    /// locked keyring or no user session, so any exception counts.
    /// </summary>
    void SwitchOff(Exception e)
    {
        if (!isOff)
            warn(e.Message);
        isOff = true;
    }
}

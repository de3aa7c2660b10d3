namespace Outside.Credentials;

/// <summary>
/// A store that keeps secrets only in memory, for tests and tools, which must not write into anybody's keyring.
/// </summary>
public sealed class MemoryStore : ICredentialStore
{
    readonly System.Collections.Concurrent.ConcurrentDictionary<string, string> values = [];

    public string? Get(string key) => values.GetValueOrDefault(key);

    public void Set(string key, string value) => values[key] = value;
}

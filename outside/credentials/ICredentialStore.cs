namespace Outside.Credentials;

/// <summary>
/// A store for passwords and other secrets, by name. A call can take long, because the operating system may ask the
/// player for permission.
/// </summary>
public interface ICredentialStore
{
    /// <summary>Returns the secret, or null if there is none.</summary>
    string? Get(string key);
    void Set(string key, string value);
}

namespace Outside.Credentials;

/// <summary>Secrets by name, somewhere safe. Each call may take as long as the system's own question to the player.</summary>
public interface ICredentialStore
{
    /// <summary>Null when there is none.</summary>
    string? Get(string key);
    void Set(string key, string value);
}

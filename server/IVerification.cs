namespace Server;

/// <summary>
/// The server's side of a verification library, without which clients can't log in. How it proves a client's identity,
/// and how it encrypts names and passwords, is up to the library.
/// </summary>
public interface IVerification
{
    /// <summary>The version of the verification library that clients must have.</summary>
    int Version { get; }

    /// <summary>
    /// Returns new values for each connection, which the client's library needs: 32 bytes of information, three
    /// numbers, a condition of 16 bytes, and a code.
    /// </summary>
    (byte[] Info, int Key, int Id, int Address, byte[] Condition, byte[] Code) Begin();

    /// <summary>
    /// Returns the account and the password, or null if the login was not written by the client's verification library.
    /// </summary>
    /// <param name="key">The key that <see cref="Begin"/> returned for this connection.</param>
    (string Account, string Password)? Read(int key, byte[] block, byte[] account, byte[] password);
}

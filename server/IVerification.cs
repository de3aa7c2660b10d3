namespace Server;

/// <summary>
/// The server's side of a verification library, without which clients can't log in. How it proves a client's identity,
/// and how it encrypts names and passwords, is up to the library.
/// </summary>
public interface IVerification
{
    /// <summary>The version of the verification library that clients must have.</summary>
    int Version { get; }

    /// <summary>Creates the values that the client's verification library needs for a new connection.</summary>
    VerificationValues Begin();

    /// <summary>
    /// Returns the account and the password, or null if the login was not written by the client's verification library.
    /// </summary>
    /// <param name="key">The key that <see cref="Begin"/> returned for this connection.</param>
    /// <param name="block">The 16 bytes with which the client's library proves the client's identity.</param>
    /// <param name="account">The account, encrypted by the client's library.</param>
    /// <param name="password">The password, encrypted by the client's library.</param>
    (string Account, string Password)? Read(int key, byte[] block, byte[] account, byte[] password);
}

/// <summary>
/// The values that the server sends to the client's verification library. What they contain is up to the library.
/// </summary>
/// <param name="Info">32 bytes, which the client also sends back.</param>
/// <param name="Key">A number that the client's library uses in all its calculations.</param>
/// <param name="Id">Not in use.</param>
/// <param name="Address">Another number for the calculations, which the client also sends back.</param>
/// <param name="Condition">16 bytes for the client's library.</param>
/// <param name="Code">Any number of bytes for the client's library.</param>
public sealed record VerificationValues(byte[] Info, int Key, int Id, int Address, byte[] Condition, byte[] Code);

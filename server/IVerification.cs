namespace Server;

/// <summary>
/// The server's end of a verification library, without which no client logs in. What both reckon, and how they hide names and passwords, is
/// their own affair.
/// </summary>
public interface IVerification
{
    /// <summary>That of the library that clients must have.</summary>
    int Version { get; }

    /// <summary>What it needs to know, anew for each connection: 32 bytes of information, three numbers, a condition of 16 bytes, and a code.</summary>
    (byte[] Info, int Key, int Id, int Address, byte[] Condition, byte[] Code) Begin();

    /// <summary>Null when the login was not written by it.</summary>
    /// <param name="key">The one that this connection began with.</param>
    (string Account, string Password)? Read(int key, byte[] block, byte[] account, byte[] password);
}

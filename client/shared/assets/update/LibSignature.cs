using System.Security.Cryptography;

namespace Ordovan.Lanuch.DownLoad;

/// <summary>
/// The check of program code from outside, which may only run when the publisher has signed it. A library's bundle
/// holds the code as "Script" and its ECDSA signature (with SHA-256) as "Signature". The public key is a setting of
/// this build. A build without a key downloads no library.
/// </summary>
public static class LibSignature
{
    public const string Script = "Script";
    public const string Signature = "Signature";

    /// <summary>
    /// The path of the file with the publisher's public key as PEM text. The file is empty if the publisher has no key.
    /// </summary>
    const string KeyAsset = LocalDefine.Config + "LibraryKey";

    static string Key => Assets.Load<TextAsset>(KeyAsset)?.Text ?? "";

    /// <summary>Whether this build can load its game logic from a signed library.</summary>
    public static bool HasKey => Key.Length > 0;

    public static bool IsFromPublisher(byte[] data, byte[] signature)
    {
        if (!HasKey)
            return false;
        using var maker = ECDsa.Create();
        maker.ImportFromPem(Key);
        return maker.VerifyData(data, signature, HashAlgorithmName.SHA256);
    }

    /// <summary>
    /// Returns the code of a library's bundle, or null when the bundle is damaged or not signed by the publisher.
    /// </summary>
    public static byte[]? Verify(byte[] bundle)
    {
        try
        {
            using var file = new PackFile(new MemoryStream(bundle));
            var code = file.Read(Script);
            return IsFromPublisher(code, file.Read(Signature))
                ? code
                : throw new CryptographicException("its signature is wrong");
        }
        catch (Exception e)
            when (e is CryptographicException or IOException or InvalidDataException or ArgumentException)
        {
            LogHelper.LogWarning("The game logic library is refused: ", e.Message);
            return null;
        }
    }
}

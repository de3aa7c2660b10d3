using System.Security.Cryptography;

namespace Ordovan.Lanuch.DownLoad;

/// <summary>
/// Program code from outside runs only when its maker has signed it. The bundle of the library holds the code as "Script" and the signature over it
/// as "Signature": ECDSA over SHA-256. The maker's public key is a setting of this build; without one no such code is asked for.
/// </summary>
public static class LibSignature
{
    public const string Script = "Script", Signature = "Signature";

    /// <summary>As PEM text, in content/local/config; empty until the publisher has one.</summary>
    const string KeyAsset = LocalDefine.Config + "LibraryKey";

    static string Key => Assets.Load<TextAsset>(KeyAsset)?.Text ?? "";

    /// <summary>Whether this build takes its game from a library.</summary>
    public static bool HasKey => Key.Length > 0;

    public static bool IsMakers(byte[] data, byte[] signature)
    {
        if (!HasKey) return false;
        using var maker = ECDsa.Create();
        maker.ImportFromPem(Key);
        return maker.VerifyData(data, signature, HashAlgorithmName.SHA256);
    }

    /// <summary>The code in a bundle; null when it is damaged or not signed by the maker.</summary>
    public static byte[]? Verify(byte[] bundle)
    {
        try
        {
            using var file = new PackFile(new MemoryStream(bundle));
            var code = file.Read(Script);
            return IsMakers(code, file.Read(Signature)) ? code : throw new CryptographicException("its signature is wrong");
        }
        catch (Exception e) when (e is CryptographicException or IOException or InvalidDataException or ArgumentException)
        {
            LogHelper.LogWarning("The game logic library is refused: ", e.Message);
            return null;
        }
    }
}

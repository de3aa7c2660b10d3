using System.Security.Cryptography;

namespace Ordovan.Lanuch.DownLoad;

/// <summary>
/// Program code from outside runs only when its maker has signed it. The bundle of the library holds the code as "Script" and
/// the signature over it as "Signature": ECDSA over SHA-256. The maker's public key is a setting of this build; without one no
/// such code runs.
/// </summary>
public static class LibSignature
{
    public const string Script = "Script", Signature = "Signature";

    /// <summary>The key as PEM text, packed beside the version.</summary>
    const string KeyAsset = "Local/Config/LibraryKey";

    /// <summary>The code in a bundle; null when it is damaged or not signed by the maker.</summary>
    public static byte[]? Verify(byte[] bundle)
    {
        try
        {
            if (Assets.Load<TextAsset>(KeyAsset) is not { } key) throw new CryptographicException("this build has no key to check it with");
            using var file = new PackFile(new MemoryStream(bundle));
            using var maker = ECDsa.Create();
            maker.ImportFromPem(key.Text);
            var code = file.Read(Script);
            return maker.VerifyData(code, file.Read(Signature), HashAlgorithmName.SHA256) ? code : throw new CryptographicException("its signature is wrong");
        }
        catch (Exception e) when (e is CryptographicException or IOException or InvalidDataException or ArgumentException)
        {
            LogHelper.LogWarning("The game logic library is refused: ", e.Message);
            return null;
        }
    }
}

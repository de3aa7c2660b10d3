using System.Security.Cryptography;
using System.Xml.Linq;
using Engine;
using Ordovan.Lanuch.DownLoad;

namespace PatchTool;

/// <summary>
/// Program code that players get without a new installation. Their games only accept it with the signature of its
/// publisher.
/// </summary>
public static class Library
{
    /// <summary>The files of the library. They lie in the same folder as a patch, but are no part of it.</summary>
    public static readonly IReadOnlyList<string> Files = [GameLibrary.FileName, LibVersionData.LIB_VERSION];

    /// <summary>Creates the keys with which libraries are signed and checked.</summary>
    /// <returns>The secret key, and the public key for the installation.</returns>
    public static (string Secret, string Public) NewKey()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        return (key.ExportPkcs8PrivateKeyPem(), key.ExportSubjectPublicKeyInfoPem());
    }

    /// <summary>
    /// Signs and writes the library. Throws <see cref="ArgumentException"/> if players' games would not accept it.
    /// </summary>
    public static void Write(byte[] code, string secret, string folder)
    {
        using var key = ECDsa.Create();
        key.ImportFromPem(secret);
        var version = GameLibrary.VersionOf(code);
        var list = Path.Combine(folder, LibVersionData.LIB_VERSION);
        if (
            File.Exists(list)
            && Version.Parse(LibVersionData.ParserResVersionList(File.ReadAllText(list)).version) >= version
        )
            throw new ArgumentException(
                $"{folder} has a library of this version, {version}, or a newer one. Build it with a higher Revision."
            );

        using var pack = new MemoryStream();
        PackFile.Write(pack, [(LibSignature.Script, code), (LibSignature.Signature, Sign(code))]);
        var bundle = pack.ToArray();
        var name = Path.GetFileNameWithoutExtension(GameLibrary.FileName);
        var digest = LibVersionData.GetMd5(bundle);
        var size = bundle.Length.ToString();
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, GameLibrary.FileName), bundle);
        new XElement(
            "VersionAssets",
            new XElement(
                "VersionAsset",
                new XAttribute("ID", name),
                new XAttribute("Md5", digest),
                new XAttribute("Size", size),
                new XAttribute("Version", version),
                new XAttribute(
                    "Signature",
                    Convert.ToBase64String(Sign(LibVersionData.SignedBytes(name, digest, size, $"{version}")))
                )
            )
        ).Save(list);
        // Games read the lists of the patch first. If there is none yet, offer an empty one with the version of the
        // first installation, which changes nothing.
        if (!File.Exists(Path.Combine(folder, "version.ini")))
            Patch.WriteLists(folder, "1.0.0");

        byte[] Sign(byte[] data) => key.SignData(data, HashAlgorithmName.SHA256);
    }
}

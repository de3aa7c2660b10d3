using System.Security.Cryptography;
using System.Text;

namespace Ordovan.Lanuch.DownLoad;

/// <summary>The game logic library that an update server offers, as described in its "LibVersion.xml".</summary>
public sealed class LibVersionData
{
    public const string LIB_VERSION = "LibVersion.xml";
    public const string Extension = ".vexa3d";

    /// <summary>The name of the game logic library's file on the server, without the extension.</summary>
    public string idField { get; private init; } = "";

    /// <summary>The MD5 digest of the game logic library. It is empty if the server offers none.</summary>
    public string md5Field { get; private init; } = "";

    /// <summary>The size of the game logic library in bytes.</summary>
    public string size { get; private init; } = "";
    public string version { get; private init; } = "";
    string signature { get; init; } = "";

    /// <summary>
    /// Reads the answer of an update server. Returns null unless it offers a library that the publisher has signed and
    /// that is newer than all local ones.
    /// </summary>
    public static LibVersionData? ReadNewer(string url, WebLoadStatus status, string content)
    {
        var remote = status == WebLoadStatus.WLS_SUCCESS ? ParserResVersionList(content) : new();
        if (remote.md5Field.Length == 0)
            LogHelper.LogWarning("Remote LibVersion Config is Empty : ", url);
        return remote.IsNewer() ? remote : null;
    }

    /// <summary>
    /// Reads the version data from the text of the file. Returns empty data if the text is unreadable.
    /// </summary>
    public static LibVersionData ParserResVersionList(string xmlString)
    {
        try
        {
            if (Config.Parse(xmlString).GetNode("VersionAssets>0>VersionAsset>0") is { } node)
                return new()
                {
                    idField = Text(node, "@ID"),
                    md5Field = Text(node, "@Md5"),
                    size = Text(node, "@Size"),
                    version = Text(node, "@Version"),
                    signature = Text(node, "@Signature"),
                };
            LogHelper.LogWarning("ParserResVersionList Parser no node error");
        }
        catch (Exception e)
        {
            LogHelper.LogWarning("ParserResVersionList Content error ", e.Message);
        }
        return new();

        static string Text(XMLNode node, string name) => node.GetValue(name) ?? "";
    }

    /// <summary>Returns the bytes of the version data that the publisher signs.</summary>
    public static byte[] SignedBytes(string id, string md5, string size, string version) =>
        Encoding.UTF8.GetBytes($"{id}|{md5}|{size}|{version}");

    /// <summary>
    /// Returns whether the publisher has signed this version data, and its library is newer than all local ones.
    /// </summary>
    public bool IsNewer()
    {
        var signed = new byte[signature.Length];
        return PlainName.Is(idField)
            && Version.TryParse(version, out var offeredVersion)
            && Convert.TryFromBase64String(signature, signed, out var length)
            && LibSignature.IsFromPublisher(SignedBytes(idField, md5Field, size, version), signed[..length])
            && offeredVersion > GameLibrary.FindNewest().Version;
    }

    /// <summary>
    /// Returns the MD5 digest in the server's notation: each byte in hexadecimal without a leading zero, so 0x0A
    /// becomes "A".
    /// </summary>
    public static string GetMd5(byte[] bytes) => string.Concat(MD5.HashData(bytes).Select(part => part.ToString("X")));
}

using System.Security.Cryptography;

namespace Ordovan.Lanuch.DownLoad;

/// <summary>
/// Which game logic library belongs to the resources, as "LibVersion.xml" says it. The same file lies on the update server and
/// beside the library that was downloaded.
/// </summary>
public sealed class LibVersionData
{
    public const string LIB_VERSION = "LibVersion.xml", Extension = ".vexa3d";

    public string idField { get; private init; } = "";
    /// <summary>Empty when there is no version at all.</summary>
    public string md5Field { get; private init; } = "";
    public string size { get; private init; } = "";
    public string version { get; private init; } = "";

    public static LibVersionData ParserResVersionList(string xmlString)
    {
        try
        {
            if (Config.Parse(xmlString).GetNode("VersionAssets>0>VersionAsset>0") is { } node)
                return new() { idField = Text(node, "@ID"), md5Field = Text(node, "@Md5"), size = Text(node, "@Size"), version = Text(node, "@Version") };
            LogHelper.LogWarning("ParserResVersionList Parser no node error");
        }
        catch (Exception e)
        {
            LogHelper.LogWarning("ParserResVersionList Content error ", e.Message);
        }
        return new();

        static string Text(XMLNode node, string name) => node.GetValue(name) ?? "";
    }

    /// <summary>Whether this is the version of the library that was downloaded, and that library is whole.</summary>
    public bool IsHere()
    {
        var (list, bundle) = (LaunchInfo.GetAssetbundletPath(LIB_VERSION), LaunchInfo.GetAssetbundletPath(idField + Extension));
        if (md5Field.Length == 0 || !PlainName.Is(idField) || !File.Exists(list) || !File.Exists(bundle)) return false;
        return ParserResVersionList(File.ReadAllText(list)).md5Field == md5Field && GetMd5(File.ReadAllBytes(bundle)) == md5Field;
    }

    /// <summary>Each byte on its own, without a leading zero: 0x0A is "A".</summary>
    public static string GetMd5(byte[] bytes) => string.Concat(MD5.HashData(bytes).Select(part => part.ToString("X")));
}

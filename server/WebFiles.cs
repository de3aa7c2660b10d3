using System.Text;
using Common;
using Server.Features;
using Server.Hosts;

namespace Server;

/// <summary>
/// The answers to the web requests of clients, such as server addresses, notices, prices, patches and rankings.
/// </summary>
sealed class WebFiles(
    LocalServer server,
    string? patchFolder,
    string? noticeFile,
    string? newerProgram,
    string shopList,
    IReadOnlyDictionary<string, string> services
)
{
    static readonly HttpAnswer missing = new(404, []);

    /// <summary>The sales channels of the game's editions. The last one is used when an edition names none.</summary>
    static readonly string[] editions = ["android_official_oversea", "pc_common", "zeviziv_udozaDUzuzed"];

    /// <summary>
    /// The beginning of the name of the file with the notices. Clients add their language, which makes no difference.
    /// </summary>
    const string NoticeFile = "Notice";

    readonly Rankings rankings = new(server);

    public HttpAnswer Answer(HttpRequest request)
    {
        var path = request.Path;
        if (path.StartsWith("/patch/StreamingAssets/", StringComparison.Ordinal))
            return Patch(path["/patch/StreamingAssets/".Length..]);
        if (path.StartsWith("/rank/", StringComparison.Ordinal))
            return Ranking(request);
        var name = path[(path.LastIndexOf('/') + 1)..];
        return name switch
        {
            "Config_Android.xml" => Xml(Configuration(request)),
            "CustomInfo.xml" => Xml(Editions(request)),
            "shop_item_full.xml" => Xml(shopList),
            _ when name.StartsWith(NoticeFile, StringComparison.Ordinal)
                    && name.EndsWith(".xml", StringComparison.Ordinal) => Xml(Notices.Read(noticeFile, server.Note)),
            "crash" when request.Method == "POST" => Crash(request.Length),
            _ => missing,
        };
    }

    /// <summary>
    /// Returns the addresses of the server states and the patches, and whether players need a newer program.
    /// </summary>
    string Configuration(HttpRequest request) =>
        $"""
            <Resources>
              <Resource ID="StateServerPath" Value="{request.Here}:{server.States.Port}:1" />
              <Resource ID="AbsPath" Value="http://{request.Asked}/patch" />
              <Resource ID="AbsPath2" Value="http://{request.Asked}/patch" />
              <Resource ID="DebugModel" Value="0" />
              <Resource ID="ForceUpdate" Value="{(newerProgram == null ? 0 : 1)}" />
              <Resource ID="ForceUpdatePath" Value="{newerProgram}" />
              <Resource ID="EnableCatcher" Value="0" />
            </Resources>
            """;

    /// <summary>Returns the addresses of other services, and the lists of editions and languages.</summary>
    string Editions(HttpRequest request) =>
        $"""
            <Resources>
              <Resource ID="gameID" Value="1" />
              <Resource ID="FPSOpen" Value="0" />
              <Resource ID="VxdErrorUrl" Value="http://{request.Asked}/crash" />
              {string.Concat(services.Select(static service => $"""<Resource ID="{service.Key}" Value={Quoted(service.Value)} />"""))}
              <Channel>
                {string.Concat(editions.Select(static channel => $"""
                    <Property ID="{channel}" NoticeName="{NoticeFile}" ChannelName="local" ChannelID="1" ShopItemFullName="shop_item_full"
                              ClientInstallUrl="" IntroductionUrl="" PayCallBackUrl="" OrderType="0" />
                    """))}
              </Channel>
              <LogSocket Status="0" />
              <Language>
                {string.Concat(Languages.All.Select(static language => $"""<Property ID="{language.Number}" Name="{language.Name}" />"""))}
              </Language>
            </Resources>
            """;

    HttpAnswer Ranking(HttpRequest request) =>
        request.Method == "POST" && rankings.Answer(Encoding.UTF8.GetString(request.Body).TrimEnd('\0')) is { } ranks
            ? new(200, Encoding.UTF8.GetBytes(ranks))
            : missing;

    /// <summary>
    /// Returns a file of the patch folder. Without a folder, the first version counts as the newest, so clients find
    /// nothing to download.
    /// </summary>
    HttpAnswer Patch(string name)
    {
        // Only accept plain file names, so that nobody can download files from outside of the folder.
        if (name.Length == 0 || name.StartsWith('.') || name.AsSpan().IndexOfAny('/', '\\', ':') >= 0)
            return missing;
        if (patchFolder == null)
            return name switch
            {
                "version.ini" => new HttpAnswer(200, "Version=1.0.0\n"u8.ToArray()),
                "localfile.files" => new HttpAnswer(200, []),
                _ => missing,
            };
        var file = Path.Combine(patchFolder, name);
        return File.Exists(file) ? new HttpAnswer(200, Read(file)) : missing;
    }

    /// <summary>
    /// Reads a file. Many players download the same one, some of them slowly, so they share one copy in memory. It can
    /// be freed when the last download has ended.
    /// </summary>
    byte[] Read(string file)
    {
        var written = File.GetLastWriteTimeUtc(file);
        if (
            cache.TryGetValue(file, out var cached)
            && cached.Written == written
            && cached.Bytes.TryGetTarget(out var bytes)
        )
            return bytes;
        bytes = File.ReadAllBytes(file);
        cache[file] = (written, new(bytes));
        return bytes;
    }

    readonly Dictionary<string, (DateTime Written, WeakReference<byte[]> Bytes)> cache = [];

    HttpAnswer Crash(int length)
    {
        server.Note($"crash report of {length} bytes received");
        return new HttpAnswer(200, "ok"u8.ToArray());
    }

    /// <summary>
    /// Puts a value between quotation marks. It isn't escaped, because clients don't decode entities: a password with
    /// "&amp;" must arrive as it is.
    /// </summary>
    static string Quoted(string text) => text.Contains('"') ? $"'{text}'" : $"\"{text}\"";

    static HttpAnswer Xml(string text) =>
        new(
            200,
            Encoding.UTF8.GetBytes("""<?xml version="1.0" encoding="utf-8"?>""" + "\n" + text),
            "text/xml; charset=utf-8"
        );
}

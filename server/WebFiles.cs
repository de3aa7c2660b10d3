using System.Net;
using System.Text;
using Common;
using Server.Features;
using Server.Hosts;

namespace Server;

/// <summary>
/// The answers to the web requests of clients, such as server addresses, notices, prices, patches and rankings.
/// </summary>
sealed class WebFiles(LocalServer server, ServerOptions options)
{
    static readonly HttpAnswer missing = new(HttpStatusCode.NotFound, []);

    /// <summary>The sales channels for which the server has settings.</summary>
    static readonly string[] channels = [SalesChannels.Official, SalesChannels.Desktop, SalesChannels.Unnamed];

    /// <summary>
    /// The beginning of the name of the file with the notices. Clients add their language, which makes no difference.
    /// </summary>
    const string NoticeFile = "Notice";

    const string PatchPath = "/patch/StreamingAssets/";

    readonly Rankings rankings = new(server);

    /// <summary>The patch files that may still be in memory, by their paths.</summary>
    readonly Dictionary<string, (DateTime Written, WeakReference<byte[]> Bytes)> cache = [];

    public HttpAnswer Answer(HttpRequest request)
    {
        var path = request.Path;
        if (path.StartsWith(PatchPath, StringComparison.Ordinal))
            return FindPatchFile(path[PatchPath.Length..]);
        if (path.StartsWith("/rank/", StringComparison.Ordinal))
            return AnswerRanking(request);
        var name = path[(path.LastIndexOf('/') + 1)..];
        return name switch
        {
            SettingsFiles.Platform => Xml(WriteConfiguration(request)),
            SettingsFiles.CustomInfo => Xml(WriteChannels(request)),
            SettingsFiles.ShopList => Xml(options.ShopList),
            _ when name.StartsWith(NoticeFile, StringComparison.Ordinal)
                    && name.EndsWith(".xml", StringComparison.Ordinal) => Xml(
                Notices.Read(options.NoticeFile, server.Note)
            ),
            "crash" when request.Method == "POST" => NoteCrash(request.Length),
            _ => missing,
        };
    }

    /// <summary>
    /// Returns the addresses of the server states and the patches, and whether players need a newer program.
    /// </summary>
    string WriteConfiguration(HttpRequest request) =>
        $"""
            <Resources>
              <Resource ID="StateServerPath" Value="{request.ReachedAddress}:{server.States.Port}:1" />
              <Resource ID="AbsPath" Value="http://{request.RequestedHost}/patch" />
              <Resource ID="AbsPath2" Value="http://{request.RequestedHost}/patch" />
              <Resource ID="DebugModel" Value="0" />
              <Resource ID="ForceUpdate" Value="{(options.NewerProgram == null ? 0 : 1)}" />
              <Resource ID="ForceUpdatePath" Value="{options.NewerProgram}" />
              <Resource ID="EnableCatcher" Value="0" />
            </Resources>
            """;

    /// <summary>
    /// Returns settings for clients, such as the access to other services, the sales channels and the languages.
    /// </summary>
    string WriteChannels(HttpRequest request) =>
        $"""
            <Resources>
              <Resource ID="gameID" Value="1" />
              <Resource ID="FPSOpen" Value="0" />
              <Resource ID="VxdErrorUrl" Value="http://{request.RequestedHost}/crash" />
              {string.Concat(options.Services.Select(static service => $"""<Resource ID="{service.Key}" Value={Quoted(service.Value)} />"""))}
              <Channel>
                {string.Concat(channels.Select(static channel => $"""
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

    HttpAnswer AnswerRanking(HttpRequest request) =>
        request.Method == "POST" && rankings.Answer(Encoding.UTF8.GetString(request.Body).TrimEnd('\0')) is { } ranks
            ? new(HttpStatusCode.OK, Encoding.UTF8.GetBytes(ranks))
            : missing;

    /// <summary>
    /// Returns a file of the patch folder. Without a folder, the first version counts as the newest, so clients find
    /// nothing to download.
    /// </summary>
    HttpAnswer FindPatchFile(string name)
    {
        // Only accept plain file names, so that nobody can download files from outside of the folder.
        if (name.Length == 0 || name.StartsWith('.') || name.AsSpan().IndexOfAny('/', '\\', ':') >= 0)
            return missing;
        if (options.PatchFolder == null)
            return name switch
            {
                "version.ini" => new HttpAnswer(HttpStatusCode.OK, "Version=1.0.0\n"u8.ToArray()),
                "localfile.files" => new HttpAnswer(HttpStatusCode.OK, []),
                _ => missing,
            };
        var file = Path.Combine(options.PatchFolder, name);
        return File.Exists(file) ? new HttpAnswer(HttpStatusCode.OK, Read(file)) : missing;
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

    HttpAnswer NoteCrash(int length)
    {
        server.Note($"crash report of {length} bytes received");
        return new HttpAnswer(HttpStatusCode.OK, "ok"u8.ToArray());
    }

    /// <summary>
    /// Puts a value between quotation marks. It isn't escaped, because clients don't decode entities: a password with
    /// "&amp;" must arrive as it is.
    /// </summary>
    static string Quoted(string text) => text.Contains('"') ? $"'{text}'" : $"\"{text}\"";

    static HttpAnswer Xml(string text) =>
        new(
            HttpStatusCode.OK,
            Encoding.UTF8.GetBytes("""<?xml version="1.0" encoding="utf-8"?>""" + "\n" + text),
            "text/xml; charset=utf-8"
        );
}

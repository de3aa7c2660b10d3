using System.Buffers.Binary;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Ordovan.Core.Net;

/// <summary>
/// The list of game servers and their load, requested from the state service. The last list is saved in a file, in case
/// the service doesn't answer at a later start.
/// </summary>
public sealed partial class ServerStateManager
{
    // Positions in the reply, in bytes. It begins with its own length.
    const int LengthSize = sizeof(int);
    const int CompressionFlagPosition = 4;
    const int ContentPosition = 8;
    const int CountPosition = 24;
    const int FirstRecordPosition = 28;
    const int MaxReplyLength = 4 << 20;
    const int MaxContentLength = 8 << 20;
    const int DefaultPort = 4000;

    /// <summary>The value of a server's field "open" while it isn't closed for maintenance.</summary>
    const string Open = "1";

    static ServerStateManager? instance;

    CancellationTokenSource requestCancellation = new();

    static ServerStateManager() =>
        StaticState.OnReset(() =>
        {
            instance?.requestCancellation.Cancel();
            instance = null;
        });

    public static ServerStateManager GetInstance() => instance ??= new();

    static string serverListFile => Path.Combine(NamedHost.Folder, "ServerList.xml");

    /// <summary>The servers by name, in the order of the service's answer.</summary>
    public DictionaryEx<string, ServerInfo> serverList { get; } = [];

    /// <summary>Whether the list is loaded and no newer one has been requested.</summary>
    public bool dataIsReady { get; private set; }

    public ServerInfo? GetServerByIP(string ip) => serverList.Values.FirstOrDefault(server => server.IP == ip);

    public ServerInfo? GetServerByServerId(string id) => serverList.Values.FirstOrDefault(server => server.ID == id);

    /// <summary>Requests the list of servers.</summary>
    /// <param name="callback">Called on the main thread when the answer has arrived or the request has failed. It isn't
    /// called if the configuration has no address for the request, or if a newer request replaces this one.</param>
    public void RequestServerState(Action callback)
    {
        var addressParts = Config
            .GetUpdaterConfig(Config.isVerifyVersion ? "VerifyStateServerPath" : "StateServerPath")
            .Split(':');
        if (addressParts is not [var address, var port, var issuer, ..])
        {
            LogHelper.LogWarning("RequestServerState -->ipinfo config Error");
            return;
        }
        dataIsReady = false;
        requestCancellation.Cancel();
        requestCancellation = new();
        _ = BackgroundWork.Add(
            AskForServers(
                address,
                Tolerant.Int(port),
                CreateRequest(Tolerant.Int(Config.gameId), Tolerant.Int(issuer)),
                callback,
                requestCancellation.Token
            )
        );
    }

    /// <summary>Returns the request: its length, followed by six numbers. The last two are game and issuer.</summary>
    static byte[] CreateRequest(int game, int issuer)
    {
        int[] words = [0, 0, 1, 0, game, issuer];
        var request = new byte[LengthSize + words.Length * sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(request, words.Length * sizeof(int));
        for (var i = 0; i < words.Length; i++)
            BinaryPrimitives.WriteInt32LittleEndian(request.AsSpan(LengthSize + i * sizeof(int)), words[i]);
        return request;
    }

    async AsyncTask AskForServers(
        string address,
        int port,
        byte[] request,
        Action callback,
        CancellationToken cancellation
    )
    {
        var reply = await Question.Ask(address, port, request, ReplyLength, MaxReplyLength, cancellation);
        var records = reply == null ? null : ReadReply(reply);
        GameLoop.Post(() =>
        {
            if (cancellation.IsCancellationRequested)
                return;
            if (records != null)
                TakeServers(records);
            callback();
        });
    }

    /// <summary>
    /// Returns the length of the reply in bytes, 0 if it hasn't arrived completely yet, or -1 if it is damaged.
    /// </summary>
    static int ReplyLength(ReadOnlySpan<byte> received)
    {
        if (received.Length < LengthSize)
            return 0;
        var length = BinaryPrimitives.ReadInt32LittleEndian(received);
        if (length is < FirstRecordPosition or > MaxReplyLength)
            return -1;
        return received.Length < length ? 0 : length;
    }

    /// <summary>Returns the texts in the reply, one per server, or null if the reply is damaged.</summary>
    public static List<string>? ReadReply(byte[] reply)
    {
        ReadOnlySpan<byte> data = reply;
        var isCompressed = BinaryPrimitives.ReadInt32LittleEndian(data[CompressionFlagPosition..]) > 0;
        if (isCompressed)
        {
            if (Unpack(data) is not { } unpacked)
                return null;
            data = unpacked;
        }
        var count = BinaryPrimitives.ReadInt32LittleEndian(data[CountPosition..]);
        var records = new List<string>();
        var remaining = data[FirstRecordPosition..];
        while (records.Count < count && !remaining.IsEmpty)
        {
            var end = remaining.IndexOf((byte)0);
            records.Add(Encoding.UTF8.GetString(end < 0 ? remaining : remaining[..end]));
            remaining = end < 0 ? default : remaining[(end + 1)..];
        }
        return records;
    }

    /// <summary>Returns a reply with its content unpacked, or null if the content is damaged or too long.</summary>
    static byte[]? Unpack(ReadOnlySpan<byte> reply)
    {
        var block = reply[ContentPosition..];
        var size = QuickLZ.sizeDecompressed(block);
        if (size is < FirstRecordPosition - ContentPosition or > MaxContentLength)
            return null;
        var unpacked = new byte[ContentPosition + size];
        try
        {
            QuickLZ.decompress(block, unpacked.AsSpan(ContentPosition));
        }
        catch (InvalidDataException e)
        {
            LogHelper.LogWarning("The list of servers can't be unpacked: ", e.Message);
            return null;
        }
        return unpacked;
    }

    /// <summary>
    /// Reads the servers. Each text contains id, names in several languages, address, port, style, open and load,
    /// separated by slashes. Without any, the known servers stay in the list, so that the player can still log in.
    /// </summary>
    public void TakeServers(List<string> records)
    {
        if (records.Count == 0)
            return;
        serverList.Clear();
        foreach (var record in records)
        {
            if (
                record.Split('/')
                is not [var id, var names, var address, var port, var style, var open, var load, _, ..]
            )
            {
                LogHelper.LogWarning("Param is Error:", record);
                continue;
            }
            AddServer(
                new()
                {
                    ID = id,
                    IP = address,
                    Port = Tolerant.Int(port, DefaultPort),
                    NewService = (ServerStyle)Tolerant.Int(style),
                    State = open == Open ? (ServerState)Tolerant.Int(load, (int)ServerState.weihu) : ServerState.weihu,
                },
                names,
                isRecommended: Tolerant.Int(style) == (int)ServerStyle.Recommend
            );
        }
        dataIsReady = true;
    }

    /// <summary>Adds a server to the list.</summary>
    /// <param name="names">The names in several languages. They can also recommend the server to players of a
    /// language.</param>
    void AddServer(ServerInfo server, string names, bool isRecommended)
    {
        server.Name = API.StringHelper.ResolveMoreLanguage(Language.LanguageVersion, names);
        var isForLanguage = API.StringHelper.ResolveMoreRecomend(Language.LanguageVersion, names) == "1";
        server.Recommend = isRecommended || isForLanguage ? ServerStyle.Recommend : ServerStyle.Normal;
        var number = FirstNumber().Match(server.Name);
        server.No = number.Success ? Tolerant.Int(number.Value) : 1;
        serverList[server.Name] = server;
    }

    [GeneratedRegex("[0-9]+")]
    private static partial Regex FirstNumber();

    /// <summary>Saves the list for a start at which the service doesn't answer.</summary>
    public void SaveLocalServerList()
    {
        var servers = serverList.Values.Select(server => new XElement(
            "Server",
            new XAttribute("ID", server.ID),
            new XAttribute("No", server.No),
            new XAttribute("Name", server.Name),
            new XAttribute("IP", server.IP),
            new XAttribute("Port", server.Port),
            new XAttribute("State", (int)server.State),
            new XAttribute("Recommended", (int)server.Recommend),
            new XAttribute("New", (int)server.NewService)
        ));
        try
        {
            Directory.CreateDirectory(NamedHost.Folder);
            new XElement("Servers", servers).Save(serverListFile);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogHelper.LogWarning("The list of servers can't be kept: ", e.Message);
        }
    }

    public static bool HasLocalServerList => File.Exists(serverListFile);

    /// <summary>Reads the saved list of servers. Returns false if there is none or if it can't be read.</summary>
    public bool ReadLocalServerList()
    {
        if (!HasLocalServerList)
            return false;
        try
        {
            var servers = XElement.Load(serverListFile).Elements("Server").ToList();
            serverList.Clear();
            foreach (var node in servers)
            {
                AddServer(
                    new()
                    {
                        ID = Text(node, "ID"),
                        IP = Text(node, "IP"),
                        Port = Number(node, "Port"),
                        State = (ServerState)Number(node, "State"),
                        NewService = (ServerStyle)Number(node, "New"),
                    },
                    Text(node, "Name"),
                    isRecommended: Number(node, "Recommended") == (int)ServerStyle.Recommend
                );
            }
            dataIsReady = serverList.Count > 0;
            return dataIsReady;
        }
        catch (Exception e) when (e is System.Xml.XmlException or IOException)
        {
            LogHelper.LogWarning("The kept list of servers can't be read: ", e.Message);
            return false;
        }

        static string Text(XElement node, string name) => node.Attribute(name)?.Value ?? "";
        static int Number(XElement node, string name) => Tolerant.Int(Text(node, name));
    }

    // ---------- not in use

    /// <summary>Returns the server's name, or the id if there is no server with this id.</summary>
    public static string GetServerNameByID(string id) => GetInstance().GetServerByServerId(id)?.Name ?? id;
}

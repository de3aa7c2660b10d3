/*
 * Checks how the client reads the XML documents that a server sends before the login, and what it
 * derives from them: patch addresses, channel, languages, notices and the target of the remote
 * log. The setters of the static Config parse a document, and the tests then read its fields and
 * dictionaries. Some results also depend on static values set beforehand, such as the channel name
 * or the host that the player typed. Tests that set the typed host put it back in a finally block,
 * since it would otherwise leak into later tests.
 */
using Ordovan.Lanuch.Utils;
using Ordovan.Launch.Helpers;
using Xunit;

namespace ClientTests.Core;

using Config = Ordovan.Launch.Utils.Config;

/// <summary>Tests of the configuration that the client downloads before the login.</summary>
public class RemoteConfigTests : GameTest
{
    [Fact]
    public void The_documents_of_an_update_server_are_read()
    {
        // Has to be set before the document is read, because it selects the matching entry among
        // the channels.
        Config.strChannelUniqueName = "android_official_oversea";
        Config.SetUpdateGuideInfo(
            """<Resources><Resource ID="AbsPath" Value="http://host/patch"/><Resource ID="ForceUpdate" Value="true"/></Resources>"""
        );
        // The text starts with a byte order mark, which has to be skipped before the XML
        // declaration.
        Config.SetCustomInfoList(
            "\uFEFF"
                + """
                <?xml version="1.0" encoding="utf-8"?>
                <Resources>
                  <Resource ID="gameID" Value="1" /><Resource ID="gameID" Value="2" /><Resource ID="FPSOpen" Value="2" />
                  <Channel>
                    <Property ID="other" NoticeName="No" />
                    <Property ID="android_official_oversea" NoticeName="Notice" ChannelID="7" OrderType=" 3 " />
                  </Channel>
                  <LogSocket Status="1"><Host Client="*" Server="127.0.0.1:9" /></LogSocket>
                  <Language><Property ID="7" Name="Japan" /><Property ID="1" Name="English" /></Language>
                  <Adaptation><Device ID="Phone" Left="12.5" Right="x" /></Adaptation>
                </Resources>
                """
        );

        // The patch address loses its scheme here, since no typed server asks to keep it.
        Assert.Equal(
            ("host/patch/StreamingAssets", false, true),
            (Config.GetRemoatepatchbasePath(domain: true), Config.bForeUpdate, Config.bSettedChannelConfig)
        );
        // Of a repeated ID the last value counts, and a missing one reads as empty text. The value
        // 2 of FPSOpen turns on both the display and the writing of the frame rate.
        Assert.Equal(("2", true, true, ""), (Config.gameId, Config.bDisplayFps, Config.bWriteFps, Config.appkey));
        Assert.Equal(("Notice", "7", 3), (Config.strNoticeName, Config.ChannelID, (int)Config.OrderType));
        // Languages keep the order of the document, not that of their IDs: 7 comes before 1.
        Assert.Equal(("Japan", "English"), (Config.LanguageInfo.GetValue(0), Config.LanguageInfo.GetValue(1)));
        // The unreadable right inset becomes 0 without spoiling the left one.
        Assert.True(
            Config.TryGetAdaptation("Phone", out var insets) && insets == new System.Numerics.Vector2(12.5f, 0)
        );
        // The address of the log collector is split at the colon and kept in the preferences.
        Assert.Equal(
            ("127.0.0.1", 9),
            (Engine.Prefs.Get("LogSocket_Address", fallback: ""), Engine.Prefs.Get("LogSocket_Port", fallback: 0))
        );
    }

    /// <summary>
    /// The update library asks a remote server over HTTPS unless the address has a scheme. Servers of friends don't
    /// support HTTPS, so their addresses keep the scheme "http".
    /// </summary>
    [Theory]
    [InlineData("http://friend:8700", "friend", "http://friend:8700/patch", "http://friend:8700/patch/StreamingAssets")]
    [InlineData("HTTP://Friend:8700", "friend", "http://friend:8700/patch", "http://friend:8700/patch/StreamingAssets")]
    [InlineData("https://friend:8700", "friend", "http://friend:8700/patch", "friend:8700/patch/StreamingAssets")]
    [InlineData("http://friend:8700", "friend", "http://another/patch", "another/patch/StreamingAssets")]
    [InlineData("http://makers", "", "http://makers/patch", "makers/patch/StreamingAssets")]
    public void Updates_from_a_server_that_the_player_typed_use_its_own_protocol(
        string server,
        string typedServer,
        string patchAddress,
        string expected
    )
    {
        Ordovan.Launch.LaunchInfo.strAdressId = "it";
        // Domain and IP address are the same, so the result doesn't depend on which of them is
        // used.
        Config.SetUpdaterAddress(
            new(
                System.Text.Encoding.UTF8.GetBytes(
                    $"""<Addresses><Address ID="it" DomainAddr="{server}" IPAddr="{server}"/></Addresses>"""
                )
            )
        );
        Config.SetUpdateGuideInfo($"""<Resources><Resource ID="AbsPath" Value="{patchAddress}"/></Resources>""");
        ClientNet.NamedHost.Name = typedServer;
        try
        {
            // The scheme stays only if the server's address uses http, its host is the typed one
            // regardless of case, and the patch lies on that same host. Each of the last three
            // rows breaks one of these conditions and gets an address without a scheme.
            Assert.Equal(expected, Config.GetRemoatepatchbasePath(domain: true));
        }
        finally
        {
            ClientNet.NamedHost.Name = "";
        }
    }

    [Fact]
    public void A_notice_lists_its_entries_in_order_and_forgets_what_was_read()
    {
        const string notice = """
            <Object>
              <Announcement><Property Index="2" Name="B" New="TRUE" Text="b"/><Property Index="1" Name="A"/><Property Index="2" Name="late"/></Announcement>
              <Activity><Property Index="2" Name="C" New="2"/></Activity>
            </Object>
            """;
        Config.SetServerNotice(notice);
        Config.SetActivityRead(Config.Type_Announcement, index: 2);
        // Entries follow the document, so B with index 2 comes before A with index 1. The later
        // entry with index 2 is ignored: here the first one counts, unlike with a repeated gameID.
        var first = Config.AnnouncementDic.GetValue(0)!;
        Assert.Equal(
            ("B", true, true, "A"),
            (first.Name, first.IsNew, first.IsRead, Config.AnnouncementDic.GetValue(1)!.Name)
        );
        // Only a form of "true" marks an entry as new, in any case of letters. The 2 doesn't.
        Assert.Equal(("C", false), (Config.ActivityDic[2].Name, Config.ActivityDic[2].IsNew));
        // Reading the same notice again builds fresh entries, so the mark set above is lost.
        Config.SetServerNotice(notice);
        Assert.False(Config.AnnouncementDic[2].IsRead);
    }

    /// <summary>
    /// The port 40412 contains 404, but must not be taken for that status. An error that isn't
    /// recognized keeps the text passed in.
    /// </summary>
    [Theory]
    [InlineData("404 Not Found", "HTTPError_404")]
    [InlineData("Could not connect to host: refused (127.0.0.1:40412)", "CantConnectToHost")]
    [InlineData("The answer of 127.0.0.1:40412 is too long.", "the file's own text")]
    public void A_web_error_is_explained(string error, string text) =>
        Assert.Equal(text, Config.GetNetErrorPromp(error, "the file's own text"));

    /// <summary>
    /// The first text isn't XML, and the second has an ID that isn't a number. Both have to end in
    /// the log and not in an exception.
    /// </summary>
    [Theory]
    [InlineData("not a document")]
    [InlineData("<Resources><Language><Property ID=\"x\" Name=\"English\"/></Language></Resources>")]
    public void A_broken_document_is_logged(string text)
    {
        Expect("Config::SetCustomInfoList --> ");
        Config.SetCustomInfoList(text);
    }

    [Fact]
    public void The_log_also_goes_to_the_collector_that_the_server_names()
    {
        // Port 0 lets the system choose a free port, which is read back below.
        using var collector = new System.Net.Sockets.UdpClient(
            new System.Net.IPEndPoint(System.Net.IPAddress.Loopback, 0)
        );
        // Without this limit a datagram that never comes would block the test forever.
        collector.Client.ReceiveTimeout = 5000;
        LogSocket.SetRemoteLogStatus(status: 1);
        LogSocket.SetAddressPort("127.0.0.1", ((System.Net.IPEndPoint)collector.Client.LocalEndPoint!).Port);
        // Init comes after status and address, because it decides from them whether to send.
        LogSocket.Init();
        LogHelper.LogWarning("abc");
        var sender = new System.Net.IPEndPoint(System.Net.IPAddress.Any, 0);
        using var datagram = new BinaryReader(new MemoryStream(collector.Receive(ref sender)));
        const int warning = 1;
        Assert.Equal(warning, datagram.ReadInt32());
        Assert.Equal("yyyy-MM-dd HH:mm:ss".Length, ReadText().Length);
        Assert.Equal("abc", ReadText());
        // A datagram is the level, then the time and the text, each with its length in front, and
        // nothing after them.
        Assert.Equal(datagram.BaseStream.Length, datagram.BaseStream.Position);

        // A collector only gets the log of players on its own server.
        ClientNet.NamedHost.Name = "another";
        try
        {
            LogSocket.Init();
        }
        finally
        {
            ClientNet.NamedHost.Name = "";
        }
        Assert.False(LogSocket.isExecute);

        // Each call moves the reader on, so the calls above must keep the order of the fields.
        string ReadText() => System.Text.Encoding.UTF8.GetString(datagram.ReadBytes(datagram.ReadInt32()));
    }
}

/*
 * Drives the main screen through the events, reports and server messages that reach it in play,
 * and reads the result from its texts, pictures and active objects. The constructor starts the
 * role data and opens the screen, so each test begins with a running panel. Tests then send
 * something, let frames pass with Steps where the display needs time, and compare. The last tests
 * look at registered handlers and reported errors instead of the display.
 */
using ClientNet;
using ClientTests.Data;
using Common;
using Ordovan.Core.Helpers;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Event;
using Ordovan.GameLogic.Net;
using Ordovan.GameLogic.Service;
using Ordovan.GameLogic.Tools;
using Ordovan.GameLogic.UI;
using VexaEngine.UI.Extends;
using Xunit;
using static ClientTests.Net.Listener;
using static ClientTests.Net.Messages;

/// <summary>Tests of the main screen. A socket plays the part of the server.</summary>
public class HudTests : OnlineTest
{
    static MainPanel Hud => Helper.GUI.GetPanel<MainPanel>()!;

    static string TextOf(string path) => Hud.GetChild<CText>(path)!.text;

    public HudTests()
    {
        // The role data is initialized before the screen opens, and a few frames pass so that the
        // panel exists when a test asks for Hud.
        API.Role.Init();
        API.UIService.OpenGround<MainPanelService>();
        Steps(5);
    }

    [Fact]
    public void A_new_storage_limit_shows_even_if_the_amount_returned_to_its_old_value()
    {
        LoadTexts();
        // The three events are sent with no frame between them. The last one repeats the amount
        // 5000 of the first but raises the limit to 9000, so a display that compares only amounts
        // would be left with the old limit of 6k.
        foreach (var (has, limit) in new (long, long)[] { (5000, 6000), (5100, 6000), (5000, 9000) })
            API.Event.Send(
                EventDefine.ResourceRecord_Change,
                VarStores.Of(
                    new ResourceInfo
                    {
                        sType = ResType.RESOURCE_TYPE_WOOD,
                        lNum = has,
                        lMaxNum = limit,
                    }
                )
            );
        Steps(60);
        Assert.Equal("5k/9k", TextOf("RightTopPart/Resources/1/asset"));
    }

    /// <summary>
    /// An amount equal to its limit keeps its normal colour, and only 9000 of 8000 turns red. An
    /// output of zero still gets a plus sign.
    /// </summary>
    [Theory]
    [InlineData(5000, 8000, 300, "5k/8k", "+300/h")]
    [InlineData(8000, 8000, 0, "8k/8k", "+0/h")]
    [InlineData(9000, 8000, -1200, "<color=#ff0000ff>9k</color>/8k", "-1.2k/h")]
    public void Changed_amounts_are_shown_immediately(long has, long limit, int anHour, string amount, string change)
    {
        LoadTexts();
        // The screen shows the increment less the hourly consumption. For 300 an hour the event
        // carries 350 and 50, for -1200 it carries -1150 and 50.
        API.Event.Send(
            EventDefine.ResourceRecord_Change,
            VarStores.Of(
                new ResourceInfo
                {
                    sType = ResType.RESOURCE_TYPE_WOOD,
                    lNum = has,
                    lMaxNum = limit,
                    nIncrement = anHour + 50,
                    mHourConsume = 50,
                }
            )
        );
        API.Event.Send(
            EventDefine.CapitalRecord_Change,
            VarStores.Of(new CapitalData { CapitalType = CapitalType.CAPITAL_SILVER, CapitalValue = 12345 })
        );
        // No Steps call comes before this check, so the amount and output of wood must change
        // while the event is being handled.
        Assert.Equal(
            (amount, change),
            (TextOf("RightTopPart/Resources/1/asset"), TextOf("RightTopPart/Resources/1/output"))
        );

        // An amount doesn't jump to its new value, but counts up to it.
        Steps(5);
        Assert.InRange(int.Parse(TextOf("RightTopPart/Resources/Damon/Text")), 1, 12344);
        Steps(60);
        Assert.Equal("12,345", TextOf("RightTopPart/Resources/Damon/Text"));
    }

    [Theory]
    [InlineData(FightResultType.Win, 3, "ivictory")]
    [InlineData(FightResultType.Failure, 1, "idefeat")]
    public void A_fight_slides_in_with_both_heroes_and_its_result(FightResultType result, int wins, string picture)
    {
        // The report goes straight to the panel, without a message from the server. Both leaders
        // are given, because the two portraits are checked separately below.
        Hud.ResolveReport(
            new()
            {
                mBrrColDate = GameTime.GetServerTimestamp,
                Own = { Leader = "Hero3001" },
                Enemy = { Leader = "Hero3002" },
                mBrrColResult = result,
                mWinCount = wins,
                mBrrColPosX = 7,
            }
        );
        Steps(60);
        Assert.Equal(picture, Hud.GetChild("RightBottomPart/ReportTip/resultImage")!.Get<CRawImage>()!.Texture?.Name);
        foreach (var (side, hero) in new (string, string)[] { ("Left", "Hero3001"), ("Right", "Hero3002") })
            Assert.Equal(
                API.UITools.GetHeroPath(hero),
                Hud.GetChild($"RightBottomPart/ReportTip/{side}Hero")!.Get<CPhotoImage>()!.TextureName
            );
        Steps(5, seconds: 1);
    }

    [Fact]
    public void A_slow_connection_shows_a_warning()
    {
        const int slow = 900;
        // The message carries a reading of the client's own trace clock. Setting it back by 900
        // makes the answer look that much delayed, without any real waiting.
        SendToClient(Message(GlobalServerMsg.SERVER_MSG_TRACERT, static to =>
            {
                to.WriteUInt32(GameSender.TraceClock() - slow);
                to.WriteInt8(0); // the type of the message
                to.WriteUInt32(1); // its number
                to.WriteInt16(0); // no further servers on its path
            }));
        var isWarned = false;
        // The warning need not appear in the frame that handles the message, so the test looks
        // again after each simulated second and gives up after 20.
        for (var second = 0; second < 20 && !isWarned; second++)
        {
            Steps(1, seconds: 1);
            isWarned = Hud.GetChild("RightTopPart/RightTopCorner/NetTips")!.ActiveSelf;
        }
        Assert.True(isWarned);
    }

    /// <summary>
    /// Large windows stop and restart the main screen many times. It must not listen twice afterwards.
    /// </summary>
    [Fact]
    public void Restarting_the_main_screen_adds_no_duplicate_handlers()
    {
        // The property returns a tuple, which is a value, so these numbers stay as they are while
        // later calls of HandlerCounts count afresh.
        var countsAtStart = HandlerCounts;
        // Three rounds make a leak add up: one handler left behind at each restart would raise its
        // count by three.
        for (var i = 0; i < 3; i++)
        {
            API.UIService.Stop<MainPanelService>();
            API.UIService.Start<MainPanelService>();
            Steps(3);
        }
        // Reset has to leave the same handlers as stopping and starting, so it is called before
        // the final count.
        API.UIService.Reset<MainPanelService>();
        Steps(3);
        // There is one message handler less, because the map's version is only requested at the first start.
        Assert.Equal((countsAtStart.Events, countsAtStart.Messages - 1, countsAtStart.Properties), HandlerCounts);
    }

    /// <summary>
    /// Counts the events, server messages and role properties of the whole client, not just those
    /// of the main screen. A handler that stays behind therefore shows up wherever it was
    /// registered.
    /// </summary>
    static (int Events, int Messages, int Properties) HandlerCounts =>
        (API.Event.Count, API.Recived.Count, API.Role.Count);

    /// <summary>
    /// Three times -1 brings no error, and three times 2 brings one error for each version. If the
    /// versions differ among themselves, as in 1, 1, 2, a single error about all three is expected
    /// instead.
    /// </summary>
    [Theory]
    [InlineData(-1, -1, -1)]
    [InlineData(2, 2, 2, "fAreaVersion:2", "fRegionclassVersion:2", "fMapdataVersion:2")]
    [InlineData(1, 1, 2, "server three version is error")]
    public void A_server_with_another_map_is_reported(int areas, int regions, int tiles, params string[] errors)
    {
        // The errors are announced before the message goes out, since handling it is what raises
        // them. In the first case the list is empty and nothing is announced.
        foreach (var error in errors)
            Expect(error);
        var versions = new MapVersions
        {
            Areas = areas,
            Regions = regions,
            Tiles = tiles,
        };
        // The number of the map answer comes first, followed by the versions as MessageFormat lays
        // them out.
        SendToClient(
            Custom(
                ServerMsgDefine.SERVER_CUSTOMMSG_MAP,
                [(int)MapAnswers.SC_SUB_MSG_BYTE_FILE_VERSION, .. MessageFormat.ToValues(versions)]
            )
        );
    }
}

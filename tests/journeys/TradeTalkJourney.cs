/*
 * Plays a talk at a trade house with tables and server replies that the test supplies. The tables
 * go into a temporary folder, which is put ahead of the other asset sources, and an army is placed
 * at the house directly in the server's world. A tap then leads the talk to a step that waits, and
 * Reply sends an answer that may or may not move it on. The text on the screen, read through Said,
 * shows which of the two happened.
 */
using Ordovan.GameLogic.Net;
using Server.Features;

/// <summary>What a trade house will say once ships sail: its tables are made up here, and so are the server's answers.</summary>
public sealed class TradeTalkJourney : ServerJourney
{
    const int House = 7, Errand = 1005, HomeToHouse = 16;
    const int Query = 10, Accept = 11, Offered = 0;

    readonly string tables = Directory.CreateTempSubdirectory("ordovan-trade-").FullName;

    void Write(string name, string rows)
    {
        var file = Path.Combine(tables, "Config/ExtendsXml", name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, $"<Object>{rows}</Object>");
    }

    /// <summary>
    /// Runs on the server's loop. Single throws unless exactly one session is connected.
    /// </summary>
    void Reply(params object[] values) => Server.Loop.Ask(() =>
    {
        Server.Sessions.Single().Value.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_TRADE_HOUSE, values);
        return true;
    });

    static string Said => SceneView.Find("CDialogPanel/FF/DialogArea/Content")!.Get<CText>()!.text;

    [Fact]
    public void The_keeper_greets_offers_an_errand_and_waits_for_the_server()
    {
        // Both styles get the same talk, so the test doesn't depend on which one the game reads.
        foreach (var style in (string[])["EuropeStyle", "ChineseStyle"])
            Write(style + "/CDialog", """
                <Property ID="460000" NodeType="201" SpecialOptions="HaveTrade:2;NoTrade:1" />
                <Property ID="1" NodeType="101" SpecialContent="1" Options="DialogGo:3;DialogBye:0" />
                <Property ID="3" NodeType="400" ExecuteContinusly="1" SpecialOptions="CanAccept:4;None:0" />
                <Property ID="4" NodeType="101" SpecialContent="10" ShowReward="1" Options="DialogGo:5;DialogBye:0" />
                <Property ID="5" NodeType="401" ExecuteContinusly="1" SpecialOptions="AcceptTaskSucessful:6" />
                <Property ID="6" Content="DialogBye" />
                """);
        Assets.Use(new FolderSource(tables), first: true);
        BeginNewRole();
        var home = API.Role.MainCityPos;
        // The house stands on the player's own city tile, which is known only once the role
        // exists, so this table comes later than the talk.
        Write("TradeHouseBaseData", $"""<Property TradeID="{House}" PosX="{home.x}" PosZ="{home.y}" BG="MarketFair" NPC="Npc30026" />""");
        Assets.Use(new FolderSource(tables), first: true);
        Assert.Equal(OpenTradeType.NoneArmy, API.CommonUI.OpenTrade(home.x, home.y));
        Server.Loop.Ask(() =>
        {
            var army = Armies.Led(Server.World.Players.Single()).First();
            (army["MoveStatus"], army["TradeHouseSrcID"], army["CurPosX"], army["CurPosZ"]) = (HomeToHouse, House, home.x, home.y);
            return true;
        });
        Player.Until(() => API.CommonUI.OpenTrade(home.x, home.y) == OpenTradeType.Open, "No army stands at the trade house");
        Player.Until("CDialogPanel/FF/DialogArea/Content");
        Player.Wait(3);
        Picture("trade-talk");
        var greeting = Said;

        Player.Tap("1030,310");
        Player.Wait(0.3);
        // An answer about house 8 must leave the talk at house 7 as it is.
        Reply(Query, Offered, House + 1, Errand);
        Player.Wait(0.3);
        Assert.Equal(greeting, Said);
        Reply(Query, Offered, House, Errand);
        Player.Until(() => Said != greeting, "No errand was offered");
        Player.Wait(0.6);
        Picture("trade-talk-errand");
        var offer = Said;
        Player.Tap("1030,310");
        Player.Wait(0.3);
        // The talk now waits for an answer to Accept, so a repeated answer to Query must not move
        // it.
        Reply(Query, Offered, House, Errand);
        Player.Wait(0.3);
        Assert.Equal(offer, Said);
        Reply(Accept, House, Errand);
        Player.Until(() => Said == API.Text.GetUIString("DialogBye"), "The server's word changes nothing");
        Player.Tap("640,300");
        Player.Until(() => SceneView.Find("CDialogPanel") is null, "The talk does not end");
    }

    public override void Dispose()
    {
        base.Dispose();
        // The tables are removed only after the base class has cleaned up, because an asset source
        // still points to them.
        Directory.Delete(tables, recursive: true);
    }
}

using Common;
using Server;
using Server.Wire;
using TestKit;

/// <summary>Tests of the list of places that players save on the map.</summary>
public class BookmarkTests
{
    const int Answered = ServerMsgDefine.SERVER_CUSTOMMSG_REGION;

    [Fact]
    public async Task The_number_of_bookmarks_is_limited_and_each_place_is_listed_once()
    {
        await using var server = new LocalServer(new() { StandingTime = 1_700_000_000 });
        using var client = TestClient.Settled(server);
        for (var i = 0; i < Bookmarks.Most; i++)
            Assert.Null(
                client.Refusal(
                    BookmarkOrders.CS_SUB_MSG_COLLECT_POS,
                    100 + i,
                    200,
                    new WideText($"Place {i}"),
                    new WideText("Field")
                )
            );
        Assert.Equal(
            "UICollect_Full",
            client.Refusal(BookmarkOrders.CS_SUB_MSG_COLLECT_POS, 99, 200, new WideText("Too many"), new WideText(""))
        );
        // Saving a place again changes its name. Without a name, it gets the usual one.
        Assert.Null(
            client.Refusal(BookmarkOrders.CS_SUB_MSG_COLLECT_POS, 100, 200, new WideText(" "), new WideText("Field"))
        );
        client.Refusal(
            BookmarkOrders.CS_SUB_MSG_COLLECT_POS,
            99,
            AreaGrid.MapSize,
            new WideText("Nowhere"),
            new WideText("")
        );
        // Row numbers change when a row is deleted, so the order must go by the place. The second one must delete
        // nothing.
        client.Refusal(BookmarkOrders.CS_SUB_MSG_CANCEL_COLLECT_POS, 0, 101, 200);
        client.Refusal(BookmarkOrders.CS_SUB_MSG_CANCEL_COLLECT_POS, 0, 101, 200);
        var places = server.Loop.Ask(() =>
            server
                .World.PlayerNamed("Anna")!
                .Thing.Table("CollectPosRec")
                .Rows.Select(row => (row.Int("x"), row.Text("name")))
                .ToList()
        );
        Assert.Equal((Bookmarks.Most - 1, (100, "Field"), (102, "Place 2")), (places.Count, places[0], places[1]));
        client.Ask(BookmarkOrders.CS_SUB_MSG_REGION_OWNER);
        Assert.Equal(Bookmarks.Most, client.Answer(Answered).Count);
        // For a fort in the list, the player is told whose it is.
        server.Loop.Ask(() =>
        {
            var owls = Alliances.Found(server.World.PlayerNamed("Anna")!, "Owls", "OWL", server.Clock.Now);
            return server.World.Add(Forts.Kind, fort =>
                (fort["alliance"], fort["x"], fort["y"]) = (owls.Uid, 100, 200)
            );
        });
        client.Ask(BookmarkOrders.CS_SUB_MSG_REGION_OWNER);
        Assert.Equal(new WideText("Owls"), client.Answer(Answered)[1]);
    }
}

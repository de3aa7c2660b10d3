/// <summary>Tests of the list of places that players save on the map.</summary>
public class BookmarkTests
{
    [Fact]
    public async Task The_number_of_bookmarks_is_limited_and_each_place_is_listed_once()
    {
        await using var server = new LocalServer(new() { FixedTime = TestClock.Start });
        using var client = TestClient.Settled(server);
        const int firstX = 100;
        const int y = 200;
        for (var i = 0; i < Bookmarks.MaxCount; i++)
            Assert.Null(Save(firstX + i, y, $"Place {i}"));
        Assert.Equal("UICollect_Full", Save(firstX - 1, y, "Too many"));
        // Saving a place again changes its name. Without a name, it gets the default one.
        Assert.Null(Save(firstX, y, " "));
        Save(firstX - 1, AreaGrid.MapSize, "Nowhere");
        // Row numbers change when a row is deleted, so the client names the coordinates instead. The second attempt
        // must delete nothing.
        for (var attempt = 0; attempt < 2; attempt++)
            client.Refusal(
                BookmarkOrders.CS_SUB_MSG_CANCEL_COLLECT_POS,
                new UnwantedBookmark
                {
                    Row = 0,
                    X = firstX + 1,
                    Y = y,
                }
            );
        var places = server.Loop.Ask(() =>
            server.Player("Anna").Role.Bookmarks.Select(bookmark => (bookmark.X, bookmark.Name)).ToList()
        );
        Assert.Equal(
            (Bookmarks.MaxCount - 1, (firstX, "Field"), (firstX + 2, "Place 2")),
            (places.Count, places[0], places[1])
        );
        Assert.Equal(Bookmarks.MaxCount - 1, AskHolders().Count);
        // For a fort in the list, the player is told whose it is.
        server.Loop.Ask(() =>
        {
            var owls = server.FoundAlliance("Owls", "Anna");
            return server.AddFort(owls, firstX, y);
        });
        Assert.Equal("Owls", AskHolders()[0]);

        string? Save(int x, int y, string name) =>
            client.Refusal(
                BookmarkOrders.CS_SUB_MSG_COLLECT_POS,
                new NewBookmark
                {
                    X = x,
                    Y = y,
                    Name = name,
                    DefaultName = "Field",
                }
            );

        List<string> AskHolders()
        {
            client.Ask(BookmarkOrders.CS_SUB_MSG_REGION_OWNER);
            return client.Answer<BookmarkHolders>(BookmarkAnswers.SC_SUB_MSG_REGION_OWNER).Names;
        }
    }
}

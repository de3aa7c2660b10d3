/*
 * Lets players save, rename and delete places on the map, and tells them who holds these places.
 * Bookmarks are kept in the player's role and identified by their coordinates alone, so saving a
 * place again renames its bookmark. Holders aren't stored but looked up through TileFeature at
 * each request.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>Bookmarks, which are places on the map that players have saved.</summary>
sealed class BookmarkFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<NewBookmark>(BookmarkOrders.CS_SUB_MSG_COLLECT_POS, OnSave);
        router.On<UnwantedBookmark>(BookmarkOrders.CS_SUB_MSG_CANCEL_COLLECT_POS, OnDelete);
        router.On(BookmarkOrders.CS_SUB_MSG_REGION_OWNER, (session, _) => SendHolders(session));
    }

    /// <summary>
    /// Places outside the map are ignored without an answer, while a full list is refused with a
    /// message.
    /// </summary>
    static void OnSave(Session session, NewBookmark order)
    {
        if (!AreaGrid.IsOnMap(order.X, order.Y))
            return;
        var bookmarks = session.Role.Bookmarks;
        var bookmark = BookmarkAt(bookmarks, order.X, order.Y);
        // The limit applies only to new places. A player with a full list can still rename a
        // bookmark.
        if (bookmark is null && bookmarks.Count >= Bookmarks.MaxCount)
        {
            session.Refuse("UICollect_Full", Bookmarks.MaxCount);
            return;
        }
        bookmark ??= bookmarks.Add(new() { X = order.X, Y = order.Y });
        var typedName = order.Name.Trim();
        // A typed name of only spaces counts as empty, so the default name replaces it. Either one
        // is then cut to the allowed length.
        var name = typedName.Length > 0 ? typedName : order.DefaultName.Trim();
        bookmark.Name = PlayerNames.Cut(name, Bookmarks.LongestName);
        session.Reply(BookmarkAnswers.SC_SUB_MSG_COLLECT_POS_SUC);
    }

    static void OnDelete(Session session, UnwantedBookmark order)
    {
        var bookmarks = session.Role.Bookmarks;
        // Deleting a place that isn't bookmarked changes nothing and gets no answer.
        if (BookmarkAt(bookmarks, order.X, order.Y) is not { } bookmark)
            return;
        bookmarks.Remove(bookmark);
        session.Reply(BookmarkAnswers.SC_SUB_MSG_CANCEL_SUC);
    }

    void SendHolders(Session session)
    {
        var bookmarks = session.Role.Bookmarks;
        // The answer has names without coordinates, in the order of the bookmarks, so the third
        // name belongs to the third bookmark. Leaving out places without a holder would shift the
        // names after them.
        session.Reply(
            BookmarkAnswers.SC_SUB_MSG_REGION_OWNER,
            new BookmarkHolders { Names = [.. bookmarks.Select(bookmark => GetHolderName(bookmark.X, bookmark.Y))] }
        );
    }

    /// <summary>Returns the name of the player who holds a place, or else of the alliance.</summary>
    string GetHolderName(int x, int y)
    {
        var (player, alliance) = server.Rules.Feature<TileFeature>().GetHolderNames(x, y);
        return player.Length > 0 ? player : alliance;
    }

    /// <summary>
    /// OnSave searches here before it adds, which keeps it to one bookmark per place.
    /// </summary>
    static Bookmark? BookmarkAt(Table<Bookmark> bookmarks, int x, int y) =>
        bookmarks.Find(bookmark => bookmark.X == x && bookmark.Y == y);
}

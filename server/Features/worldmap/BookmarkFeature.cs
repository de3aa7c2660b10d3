using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>Bookmarks, which are places on the map that players have saved.</summary>
sealed class BookmarkFeature(LocalServer server) : IFeature
{
    const string Places = "CollectPosRec";

    public void Register(Router router)
    {
        router.On(BookmarkOrders.CS_SUB_MSG_COLLECT_POS, (session, args) =>
        {
            var x = args.Int();
            var y = args.Int();
            var name = args.Text().Trim();
            var usual = args.Text().Trim();
            if (x is < 0 or >= AreaGrid.MapSize || y is < 0 or >= AreaGrid.MapSize)
                return;
            var places = session.Role.Table(Places);
            var place = RowAt(places, x, y);
            if (place is null && places.Rows.Count >= Bookmarks.Most)
            {
                session.Refuse("UICollect_Full", Bookmarks.Most);
                return;
            }
            place ??= places.Add(("x", x), ("y", y));
            place["name"] = PlayerNames.Cut(name.Length > 0 ? name : usual, Bookmarks.LongestName);
            session.Reply(BookmarkAnswers.SC_SUB_MSG_COLLECT_POS_SUC);
        });
        router.On(BookmarkOrders.CS_SUB_MSG_CANCEL_COLLECT_POS, (session, args) =>
        {
            // Skip the number of the row. Rows move up when one is deleted, so it could mean another place by now.
            args.Int();
            var places = session.Role.Table(Places);
            if (RowAt(places, args.Int(), args.Int()) is not { } place)
                return;
            places.Remove(place);
            session.Reply(BookmarkAnswers.SC_SUB_MSG_CANCEL_SUC);
        });
        router.On(BookmarkOrders.CS_SUB_MSG_REGION_OWNER, (session, _) =>
            session.Reply(
                BookmarkAnswers.SC_SUB_MSG_REGION_OWNER,
                [
                    .. session
                        .Role.Table(Places)
                        .Rows.Select(place => new WideText(HolderOf(place.Int("x"), place.Int("y")))),
                ]
            )
        );
    }

    string HolderOf(int x, int y) =>
        server.Rules.Feature<TileFeature>().HolderOf(x, y) is var (player, alliance) && player.Length > 0
            ? player
            : alliance;

    static Row? RowAt(Table places, int x, int y) =>
        places.Rows.FirstOrDefault(place => place.Int("x") == x && place.Int("y") == y);
}

/*
 * Starts, cancels and completes the surrender of land and cities. A request only writes an end
 * time into the "abandon time" of the row, and a cancellation sets it back to 0. A check every
 * second then removes the rows whose time has come, first for the players and then for the
 * alliances. The rows themselves hold this state, so requests and the check share nothing else.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>Giving up land and cities. This takes a while, during which players can change their mind.</summary>
sealed class HoldingsFeature(LocalServer server) : IFeature
{
    const long FieldSeconds = 600;
    const long CitySeconds = 3600;
    /// <summary>
    /// Serves both as the stored value of a row that isn't being given up and as the duration that
    /// marks an order as a cancellation.
    /// </summary>
    const long NotGivenUp = 0;
    const string Fields = "player_grid_rec";
    const string Cities = "city_rec";
    const string Outposts = "city_rec_extra";

    public void Register(Router router)
    {
        On(MapOrders.CS_SUB_MSG_DROP_GRID, MapAnswers.SC_SUB_MSG_DROP_GRID, FieldSeconds, Fields);
        On(MapOrders.CS_SUB_MSG_CANCEL_DROP, MapAnswers.SC_SUB_MSG_CANCEL_DROP, NotGivenUp, Fields);
        On(MapOrders.CS_SUB_MSG_DROP_CITY, MapAnswers.SC_SUB_MSG_DROP_CITY, CitySeconds, Outposts, Cities);
        On(MapOrders.CS_SUB_MSG_CANCEL_DROP_CITY, MapAnswers.SC_SUB_MSG_CANCEL_DROP_CITY, NotGivenUp, Outposts, Cities);
        server.Events.Listen(GameEvent.Entered, static (player, _, _) => Holdings.Fields.CorrectKinds(player));
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            foreach (var table in (string[])[Fields, Outposts, Cities])
            {
                // The list is copied first because Lose removes rows from the table being
                // searched. Rows with 0 don't match, or they would count as long overdue.
                var due = player
                    .Thing.Table(table)
                    .Rows.Where(row => row.Long("abandon time") is > NotGivenUp and var end && end <= now)
                    .ToList();
                foreach (var row in due)
                    Lose(player, table, row);
            }
            foreach (var alliance in server.World.All(Alliances.Kind))
            foreach (
                var land in AllianceLand
                    .Of(alliance)
                    .Where(land => land.Long("abandon time") is > NotGivenUp and var end && end <= now)
                    .ToList()
            )
            {
                // If no player is found for the stored uid, the news names the alliance instead.
                var officer = server.World.PlayerBy(land.Text("given up by"))?.Name ?? alliance.Text("name");
                Alliances.Tell(
                    alliance,
                    now,
                    AllianceNews.LandGivenUp,
                    NewsKind.War,
                    officer,
                    $"{land.Int("kind")}",
                    $"{land.Int("x")}",
                    $"{land.Int("y")}"
                );
                land.Table.Remove(land);
            }
        });

        // Registers one order. The duration decides its direction: above 0 it starts giving up,
        // and 0 cancels.
        void On(MapOrders order, MapAnswers answer, long seconds, params string[] tables) =>
            router.On(order, (session, args) =>
            {
                var x = args.Int();
                var y = args.Int();
                var mainCity = session.Role.Text("MainCityUID");
                // The main city is left out, so it can't be given up this way. Rows of fields skip
                // that test.
                var held = tables
                    .SelectMany(table =>
                        session.Role.Table(table).Rows.Where(row => table == Fields || row.Text("city uid") != mainCity)
                    )
                    .FirstOrDefault(row => row.Int("x") == x && row.Int("y") == y);
                // Only orders for fields fall back to the alliance's land, and only if the player
                // has no field of their own there.
                var isAllied = held is null && tables.Contains(Fields);
                if (isAllied)
                    held = OfAlliance(session, x, y);
                // The comparison drops orders that change nothing: giving up again, which would
                // restart the time, or cancelling what isn't being given up. Protection only
                // blocks the start for a field, not its cancellation.
                if (
                    held is null
                    || held.Long("abandon time") > NotGivenUp == seconds > NotGivenUp
                    || order == MapOrders.CS_SUB_MSG_DROP_GRID && Holdings.Fields.IsProtected(server, x, y)
                )
                    return;
                // For example, a field given up at 1000 gets 1600 and goes at the first check from
                // then on.
                held["abandon time"] = seconds == NotGivenUp ? NotGivenUp : session.Clock.Now + seconds;
                if (isAllied)
                    held["given up by"] = session.Me.Uid;
                // The map shows how long the player will keep a city. For the alliance's land all members see it.
                if (isAllied || order is MapOrders.CS_SUB_MSG_DROP_CITY or MapOrders.CS_SUB_MSG_CANCEL_DROP_CITY)
                    server.Rules.Feature<MapFeature>().Changed.Add((x, y));
                // The time for the player's own land is already in their records.
                session.Reply(answer, isAllied ? [x, y, held["abandon time"]] : [x, y]);
            });
    }

    /// <summary>Returns land of the player's alliance, if the player has the right to give it up.</summary>
    static Row? OfAlliance(Session session, int x, int y)
    {
        // Land of others is ignored silently, while a member without the right gets a message.
        if (!AllianceLand.IsOurs(session.Me, x, y))
            return null;
        if (Alliances.HasRight(session.Me, AllianceRight.GiveUpLand))
            return AllianceLand.At(session.World, x, y)?.Row;
        session.Refuse("UIAlliance_NoRight");
        return null;
    }

    /// <summary>
    /// Fields are handed over to TakeAway entirely. For cities the row goes first, then the city is
    /// cleared if the player has one with that uid, and production is updated either way.
    /// </summary>
    void Lose(Player player, string table, Row row)
    {
        if (table == Fields)
        {
            Holdings.Fields.TakeAway(server, player, row);
            return;
        }
        player.Thing.Table(table).Remove(row);
        if (player.City(row.Text("city uid")) is { } city)
            Holdings.Cities.Clear(server, player, city);
        server.Rules.UpdateProduction(player);
    }
}

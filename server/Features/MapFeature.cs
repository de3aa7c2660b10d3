/*
 * Answers a client's request for two rectangles of the map with the player cities inside them.
 * Each corner is one number that packs x and y, and Split unpacks it for the size check and the
 * search. Players and cities are gathered in separate lists, because their counts come before them
 * in the reply.
 */
using Common;
using Server.Wire;
using Server.World;

namespace Server.Features;

/// <summary>Tells a client which players' cities stand in the part of the map that it looks at. What nature put there it knows itself.</summary>
sealed class MapFeature : IFeature
{
    /// <summary>No view is wider; this keeps the answer small.</summary>
    const int MostTiles = 256;
    const int Unhurt = 100, NoAlliance = 0;
    const long Never = 0;

    public void Register(Router router) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_NEW_MAP_GRIDS, (session, args) =>
    {
        // The arguments are read in this order: top left and bottom right of the first rectangle,
        // then of the second.
        int[] corners = [args.Int(), args.Int(), args.Int(), args.Int()];
        if (TooLarge(corners[0], corners[1]) || TooLarge(corners[2], corners[3])) throw new BadMessage("the part of the map is too large");

        List<object> players = [], cities = [];
        var (playerCount, cityCount) = (0, 0);
        foreach (var player in session.World.Players)
        {
            // One condition covers both rectangles, so a city in their overlap is listed once.
            var seen = player.Thing.Table("city_rec").Rows
                .Where(city => Within(corners[0], corners[1], city.Int("x"), city.Int("y")) || Within(corners[2], corners[3], city.Int("x"), city.Int("y"))).ToList();
            if (seen.Count == 0) continue;
            // The count doubles as the player's position in the reply, from 1 on; each city below
            // carries it to refer to its owner.
            playerCount++;
            players.AddRange([NoAlliance, new WideText(player.Name), player.Uid]);
            foreach (var city in seen)
            {
                var (x, y) = (city.Int("x"), city.Int("y"));
                cityCount++;
                cities.AddRange([x << 16 | y, playerCount, session.Server.Places.CityKind(x, y), city.Int("level"), city.Int("city kind"), player.Thing.Int("OuterCityStyle"), Unhurt,
                    new WideText(city.Text("name")), Never, 0, Never, Never]);
            }
        }
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_NEW_MAP_GRIDS, [.. corners, playerCount, 0, 0, 0, 0, cityCount, 0, 0, 0, .. players, .. cities]);
    });

    /// <summary>
    /// x is in the upper 16 bits, y in the lower: 196613 is 3 * 65536 + 5, thus x 3 and y 5.
    /// </summary>
    static (int X, int Y) Split(int packed) => (packed >>> 16, packed & 0xFFFF);

    /// <summary>
    /// A difference of exactly 256 still passes. So do swapped corners, whose difference is
    /// negative, but Within then finds nothing.
    /// </summary>
    static bool TooLarge(int topLeft, int bottomRight) =>
        (Split(topLeft), Split(bottomRight)) is var (from, to) && (to.X - from.X > MostTiles || to.Y - from.Y > MostTiles);

    static bool Within(int topLeft, int bottomRight, int x, int y) =>
        (Split(topLeft), Split(bottomRight)) is var (from, to) && x >= from.X && x <= to.X && y >= from.Y && y <= to.Y;
}

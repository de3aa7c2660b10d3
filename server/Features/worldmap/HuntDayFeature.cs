using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Treasure hunts, on certain days. The player's scouts find treasures west or south of their city, which others can
/// take, too.
/// </summary>
sealed class HuntDayFeature(LocalServer server) : IFeature
{
    // The properties that say how often the player can still hunt today.
    const string West = "TWW_Count";
    const string South = "TTP_Count";

    /// <summary>The distance from the city to the land that scouts search, in tiles in each direction.</summary>
    const int Distance = 25;

    /// <summary>The radius of the land that scouts search, in tiles.</summary>
    const int Range = 12;

    const int Chest = 139;
    const int Camp = 140;
    static readonly Dictionary<string, string> letterTitles = new()
    {
        [West] = "UI_AmericaTreasureOpen",
        [South] = "UI_OceaniaTreasureOpen",
    };
    static readonly (int Kind, int Level)[] finds = [(Chest, 2), (Camp, 2), (Chest, 4)];

    public void Register(Router router)
    {
        router.EveryDay(static player => player.Role.TWWCount = (int)(player.Role.TTPCount = 1));
        // The map is displayed rotated: on the screen, left means a smaller x and a larger y.
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_WW, (session, _) =>
            OnHunt(session, HuntDays.WestSetting, West, (-Distance, Distance))
        );
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_TP, (session, _) =>
            OnHunt(session, HuntDays.SouthSetting, South, (Distance, Distance))
        );
    }

    /// <param name="days">The setting with the days of this hunt.</param>
    /// <param name="count">The property that says how often the player can still hunt today.</param>
    /// <param name="direction">From the city to the centre of the searched land.</param>
    void OnHunt(Session session, string days, string count, (int X, int Y) direction)
    {
        var player = session.Me;
        var now = server.Clock.LocalTime;
        if (!HuntDays.IsHuntDay(GameTables.Get<GameConfig>().Find(days)?.Value, now) || player.Role.GetInt(count) < 1)
            session.Refuse("Hunt_NotToday");
        else if (Cities.HomeOf(player) is not var (x, y))
            session.Refuse("March_NoHome");
        else
        {
            var places = finds
                .Select(find =>
                    server
                        .Rules.Feature<TreasureFeature>()
                        .PlaceOnce(player, find.Kind, find.Level, (x + direction.X, y + direction.Y), Range)
                )
                .OfType<(int X, int Y)>()
                .ToList();
            // Don't count this hunt. There may be only sea around, and the player can try again after moving the city.
            if (places.Count == 0)
                session.Refuse("Hunt_Nothing");
            else
            {
                player.Role[count] = player.Role.GetInt(count) - 1;
                foreach (var place in places)
                    News.TellIfOnline(server, player, "Hunt_Found", place.X, place.Y);
                // Send the places by mail as well, because an army can only visit them one after the other.
                var list = string.Join(
                    $"{ChatText.BetweenPieces}\n{ChatText.BetweenPieces}",
                    places.Select(static place => News.Write("Hunt_Found", [place.X, place.Y]))
                );
                Mails.Send(
                    player,
                    SYETEM_MAIL_TYPE.MAIL_TYPE_SYSTEM,
                    "Letter_Realm",
                    letterTitles[count],
                    list,
                    server.Clock.Now
                );
            }
        }
    }
}

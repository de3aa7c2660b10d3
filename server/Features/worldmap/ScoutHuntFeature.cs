using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Treasure hunts of single players, on certain days. Their scouts find treasures west or south of their city, which
/// others can take, too. <see cref="AllianceHuntFeature"/> has the hunts of alliances.
/// </summary>
sealed class ScoutHuntFeature(LocalServer server) : IFeature
{
    /// <summary>The distance from the city to the land that scouts search, in tiles in each direction.</summary>
    const int Distance = 25;

    /// <summary>The radius of the land that scouts search, in tiles.</summary>
    const int Range = 12;

    /// <param name="DaysSetting">The setting with the days of this hunt.</param>
    /// <param name="MailTitle">The text key for the title of the mail about the treasures.</param>
    /// <param name="Direction">The way from the city to the centre of the searched land, in tiles.</param>
    /// <param name="GetCount">Returns how often a player can still go on this hunt today.</param>
    sealed record Hunt(
        string DaysSetting,
        string MailTitle,
        (int X, int Y) Direction,
        Func<Role, int> GetCount,
        Action<Role, int> SetCount
    );

    // The map is displayed rotated: on the screen, left means a smaller x and a larger y.
    static readonly Hunt west = new(
        ScoutHuntDays.WestSetting,
        "UI_AmericaTreasureOpen",
        (-Distance, Distance),
        static role => role.TWWCount,
        static (role, count) => role.TWWCount = count
    );

    static readonly Hunt south = new(
        ScoutHuntDays.SouthSetting,
        "UI_OceaniaTreasureOpen",
        (Distance, Distance),
        static role => role.TTPCount,
        static (role, count) => role.TTPCount = count
    );

    /// <summary>The treasures that scouts find on a hunt.</summary>
    static readonly (int Kind, int Level)[] finds =
    [
        (TreasureFeature.Chest, 2),
        (TreasureFeature.Camp, 2),
        (TreasureFeature.Chest, 4),
    ];

    public void Register(Router router)
    {
        router.EveryDay(static player =>
        {
            player.Role.TTPCount = 1;
            player.Role.TWWCount = 1;
        });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_WW, (session, _) => OnHunt(session, west));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_TRANSFER_TP, (session, _) => OnHunt(session, south));
    }

    void OnHunt(Session session, Hunt hunt)
    {
        var player = session.Me;
        var days = GameTables.Get<GameConfig>().Find(hunt.DaysSetting)?.Value;
        if (!ScoutHuntDays.CanSendScouts(days, hunt.GetCount(player.Role), server.Clock.LocalTime))
            session.Refuse("Hunt_NotToday");
        else if (Cities.HomeOf(player) is not { } home)
            session.Refuse(MarchRefusals.NoHome);
        else
        {
            var places = PlaceTreasures(player, (home.X + hunt.Direction.X, home.Y + hunt.Direction.Y));
            // Don't count this hunt. There may be only sea around, and the player can try again after moving the city.
            if (places.Count == 0)
            {
                session.Refuse("Hunt_Nothing");
                return;
            }
            hunt.SetCount(player.Role, hunt.GetCount(player.Role) - 1);
            TellPlaces(player, hunt, places);
        }
    }

    List<(int X, int Y)> PlaceTreasures(Player player, (int X, int Y) centre)
    {
        var treasures = server.Rules.Feature<TreasureFeature>();
        return
        [
            .. finds
                .Select(find => treasures.PlaceOnce(player, find.Kind, find.Level, centre, Range))
                .OfType<(int X, int Y)>(),
        ];
    }

    void TellPlaces(Player player, Hunt hunt, List<(int X, int Y)> places)
    {
        foreach (var place in places)
            News.TellIfOnline(server, player, "Hunt_Found", place.X, place.Y);
        // Send the places by mail as well, because an army can only visit them one after the other.
        var list = string.Join(
            $"{CodedTexts.Separator}\n{CodedTexts.Separator}",
            places.Select(static place => News.Write("Hunt_Found", [place.X, place.Y]))
        );
        Mails.Send(player, hunt.MailTitle, list, server.Clock.Now);
    }
}

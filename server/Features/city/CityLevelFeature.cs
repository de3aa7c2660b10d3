using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The levels of cities on the world map. Each requires a certain castle, costs resources and time, and strengthens the
/// walls.
/// </summary>
sealed class CityLevelFeature(LocalServer server) : IFeature
{
    /// <summary>The value that clients get instead of the end time while no upgrade is in progress.</summary>
    const long NoWork = -1;

    public void Register(Router router)
    {
        router.On<string>(ClientMsgDefine.CLIENT_CUSTOMMSG_CCG_ASK_INFO, (session, uid) =>
        {
            if (Cities.Of(session.Me, uid) is { } city)
                SendLevel(session, city);
        });
        router.On<string>(ClientMsgDefine.CLIENT_CUSTOMMSG_ASK_CCG_UPLEVEL, OnUpgrade);
        router.On<string>(ClientMsgDefine.CLIENT_CUSTOMMSG_CANCEL_UPLEVEL, OnCancel);
        router.EverySecond(now =>
        {
            foreach (var player in server.World.Players)
            foreach (var city in Cities.Of(player))
                if (EndOf(city) != NoWork && EndOf(city) <= now)
                    Finish(player, city);
        });
    }

    static void OnUpgrade(Session session, string uid)
    {
        if (
            Cities.Of(session.Me, uid) is not { } city
            || EndOf(city) != NoWork
            || Cities.StepOf(city) is not { } terms
            || terms.NextDes == ""
        )
            return;
        if (CastleOf(city) < terms.NextCastleLevel)
            session.Refuse("UIPreBuildNotBuild");
        else if (!Purse.Pay(session.Me, CostOf(terms)))
            session.Refuse("UILessRes");
        else
        {
            var end = session.Clock.Now + terms.NeedTime;
            // The column is a signed number. Stored without a sign, the seconds fit until the year 2106.
            city.LevelRaisedAt = unchecked((int)(uint)end);
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_CCG_UPLEVEL_REC,
                new CityUpgradeStarted { City = city.CityUid, UpgradeEnd = end }
            );
        }
    }

    /// <summary>Cancels the work and refunds half of its cost, as with buildings.</summary>
    static void OnCancel(Session session, string uid)
    {
        if (Cities.Of(session.Me, uid) is not { } city || EndOf(city) == NoWork)
            return;
        city.LevelRaisedAt = 0;
        foreach (var (kind, amount) in CostOf(Cities.StepOf(city)!))
            Purse.GiveBeyondLimit(session.Me, kind, amount / 2);
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_CCG_CANCEL_UPLEVEL,
            new CityUpgradeCancelled { City = city.CityUid }
        );
    }

    void Finish(Player player, CityRow city)
    {
        city.LevelOnTheMap = Cities.LevelOnMap(city) + 1;
        city.LevelRaisedAt = 0;
        if (server.Sessions.TryGetValue(player, out var session))
            SendLevel(session, city);
        News.Tell(server, player, "UpgradeCity_Done", city.Name, city.X, city.Y, Cities.LevelOnMap(city));
    }

    static void SendLevel(Session session, CityRow city) =>
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_CCG_CITYINFO,
            new CityLevel
            {
                City = city.CityUid,
                Level = Cities.LevelOnMap(city),
                Castle = CastleOf(city),
                UpgradeEnd = EndOf(city),
            }
        );

    /// <summary>
    /// Returns the level of the city's castle. An outpost has no castle: its column contains the size of the former
    /// town.
    /// </summary>
    static int CastleOf(CityRow city) => city.Table.Name == Cities.Outposts ? 0 : city.Level;

    /// <summary>Returns when the upgrade ends, or <see cref="NoWork"/>.</summary>
    static long EndOf(CityRow city)
    {
        var end = (uint)city.LevelRaisedAt;
        return end == 0 ? NoWork : end;
    }

    static List<(int Resource, long Amount)> CostOf(UpgradeCityConfig terms) =>
        [.. terms.ResStr.Select(static part => (int.Parse(part.Name), part.Value))];
}

/*
 * Runs timed upgrades of a player's cities on the world map. The state of an upgrade is
 * LevelWorkEnd in the city's row: 0 means none, otherwise it is the server time in seconds at
 * which the work ends. OnUpgrade sets it after the checks and the payment, OnCancel clears it, and
 * a check every second passes due cities to Finish, which raises the level.
 */
using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The levels of cities on the world map. Each requires a certain castle, costs resources and time, and strengthens the
/// walls.
/// </summary>
sealed class CityLevelFeature(LocalServer server) : IFeature
{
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
            // Idle cities hold 0, which is also before now, so without the first test they would
            // gain a level every second.
            foreach (var player in server.World.Players)
            foreach (var city in Cities.Of(player))
                if (city.LevelWorkEnd > 0 && city.LevelWorkEnd <= now)
                    Finish(player, city);
        });
    }

    static void OnUpgrade(Session session, string uid)
    {
        // Unknown cities, running work and the highest level end the request without an answer.
        if (
            Cities.Of(session.Me, uid) is not { } city
            || city.LevelWorkEnd > 0
            || Cities.LevelRowOf(city) is not { IsHighest: false } terms
        )
            return;
        // Payment comes last, so a refused upgrade costs nothing. An outpost counts as castle 0
        // here.
        if (CastleOf(city) < terms.NextCastleLevel)
            session.Refuse(BuildingRules.NeedsBuilding);
        else if (!Purse.Pay(session.Me, terms.ResStr))
            session.Refuse(BuildingRules.NeedsResources);
        else
        {
            city.LevelWorkEnd = session.Clock.Now + terms.NeedTime;
            session.Reply(
                ServerMsgDefine.SERVER_CUSTOMMSG_CCG_UPLEVEL_REC,
                new CityUpgradeStarted { City = city.CityUid, UpgradeEnd = city.LevelWorkEnd }
            );
        }
    }

    /// <summary>Cancels the work and refunds half of its price, as with buildings.</summary>
    static void OnCancel(Session session, string uid)
    {
        if (Cities.Of(session.Me, uid) is not { } city || city.LevelWorkEnd == 0)
            return;
        city.LevelWorkEnd = 0;
        // The level rises only in Finish, so this is still the row whose price was paid.
        Purse.RefundHalf(session.Me, Cities.LevelRowOf(city)!.ResStr);
        session.Reply(
            ServerMsgDefine.SERVER_CUSTOMMSG_CCG_CANCEL_UPLEVEL,
            new CityUpgradeCancelled { City = city.CityUid }
        );
    }

    void Finish(Player player, CityRow city)
    {
        city.LevelOnTheMap = Cities.LevelOnMap(city) + 1;
        // Must be cleared before SendLevel, which would otherwise report an upgrade still in
        // progress.
        city.LevelWorkEnd = 0;
        // Players without a session still get their level, since the work ends on the server's
        // clock.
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
                UpgradeEnd = city.LevelWorkEnd > 0 ? city.LevelWorkEnd : CityLevel.NoUpgrade,
            }
        );

    /// <summary>
    /// Returns the level of the city's castle. An outpost has no castle: its column contains the size of the former
    /// town.
    /// </summary>
    static int CastleOf(CityRow city) => city.IsOutpost ? 0 : city.Level;
}

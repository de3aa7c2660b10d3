using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The orders to give up land and cities. The holder loses a place only after a while, and can still decide to keep it.
/// </summary>
sealed class GivingUpFeature(LocalServer server) : IFeature
{
    const long FieldSeconds = 600;
    const long CitySeconds = 3600;

    /// <summary>The "abandon time" of places that haven't been given up.</summary>
    const long Never = 0;

    public void Register(Router router)
    {
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_DROP_GRID, OnGiveUpField);
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_CANCEL_DROP, OnKeepField);
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_DROP_CITY, OnGiveUpCity);
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_CANCEL_DROP_CITY, OnKeepCity);
        router.EverySecond(RemoveGivenUpPlaces);
    }

    // ---------- fields

    void OnGiveUpField(Session session, MapPoint place)
    {
        if (!Fields.IsProtected(server, place.X, place.Y))
            ChangeField(session, place, session.Clock.Now + FieldSeconds, MapAnswers.SC_SUB_MSG_DROP_GRID);
    }

    void OnKeepField(Session session, MapPoint place) =>
        ChangeField(session, place, Never, MapAnswers.SC_SUB_MSG_CANCEL_DROP);

    /// <summary>Sets when a field of the player or of their alliance is lost.</summary>
    void ChangeField(Session session, MapPoint place, long lostAt, MapAnswers answer)
    {
        var (x, y) = (place.X, place.Y);
        if (Fields.RowOf(session.Me, x, y) is { } field)
        {
            if (SetLostAt(field, lostAt))
                session.Reply(answer, new GivenUpPlace { X = x, Y = y });
            return;
        }
        if (AllianceFieldAt(session, x, y) is not { } allianceField || !SetLostAt(allianceField, lostAt))
            return;
        allianceField.GivenUpBy = session.Me.Uid;
        server.Rules.Feature<MapFeature>().MarkChanged(x, y);
        session.Reply(
            answer,
            new GivenUpPlace
            {
                X = x,
                Y = y,
                LostAt = lostAt,
            }
        );
    }

    /// <summary>Returns a field of the player's alliance, if the player has the right to give it up.</summary>
    static SharedField? AllianceFieldAt(Session session, int x, int y)
    {
        if (!AllianceLand.IsOurs(session.Me, x, y))
            return null;
        if (Alliances.HasRight(session.Me, EAllianceRight.GUILD_AUZ_DROP_GUILD_GRID))
            return AllianceLand.At(session.World, x, y)?.Row;
        session.Refuse(AllianceRefusals.NoRight);
        return null;
    }

    // ---------- cities

    void OnGiveUpCity(Session session, MapPoint place) =>
        ChangeCity(session, place, session.Clock.Now + CitySeconds, MapAnswers.SC_SUB_MSG_DROP_CITY);

    void OnKeepCity(Session session, MapPoint place) =>
        ChangeCity(session, place, Never, MapAnswers.SC_SUB_MSG_CANCEL_DROP_CITY);

    /// <summary>
    /// Sets when the player loses a city. They can't give up their main city. The client only offers this for outposts:
    /// players must first turn a branch city into one.
    /// </summary>
    void ChangeCity(Session session, MapPoint place, long lostAt, MapAnswers answer)
    {
        var (x, y) = (place.X, place.Y);
        var mainCity = session.Role.MainCityUID;
        var city = Cities.Of(session.Me).FirstOrDefault(city => (city.X, city.Y) == (x, y) && city.CityUid != mainCity);
        if (city is null || !SetLostAt(city, lostAt))
            return;
        // The map shows how long the player will keep the city.
        server.Rules.Feature<MapFeature>().MarkChanged(x, y);
        session.Reply(answer, new GivenUpPlace { X = x, Y = y });
    }

    // ---------- loss

    /// <returns>
    /// False if nothing changes: the place has already been given up, or should be kept and was never given up.
    /// </returns>
    static bool SetLostAt(ILosable place, long lostAt)
    {
        var isGivenUp = place.AbandonTime != Never;
        var isToBeGivenUp = lostAt != Never;
        if (isGivenUp == isToBeGivenUp)
            return false;
        place.AbandonTime = lostAt;
        return true;
    }

    void RemoveGivenUpPlaces(long now)
    {
        foreach (var player in server.World.Players)
        {
            foreach (var field in Fields.Of(player).Where(IsLost).ToList())
                Fields.TakeAway(server, player, field);
            foreach (var city in Cities.Of(player).Where(IsLost).ToList())
                TakeCityAway(player, city);
        }
        foreach (var alliance in server.World.All<Alliance>())
        foreach (var field in AllianceLand.Of(alliance).Where(IsLost).ToList())
        {
            AddToLog(alliance, field, now);
            field.Table.Remove(field);
        }

        bool IsLost(ILosable place)
        {
            var lostAt = place.AbandonTime;
            return lostAt != Never && lostAt <= now;
        }
    }

    void TakeCityAway(Player player, CityRow city)
    {
        city.Table.Remove(city);
        if (player.City(city.CityUid) is { } branchCity)
            Cities.RemoveHome(server, player, branchCity);
        server.Rules.UpdateYieldsAndLimits(player);
    }

    /// <summary>Tells the alliance which officer has given up a field.</summary>
    void AddToLog(Alliance alliance, SharedField field, long now)
    {
        var officer = server.World.PlayerBy(field.GivenUpBy)?.Name ?? alliance.Name;
        Alliances.AddToLog(
            alliance,
            now,
            AllianceLogEvent.LandGivenUp,
            officer,
            $"{field.Kind}",
            $"{field.X}",
            $"{field.Y}"
        );
    }
}

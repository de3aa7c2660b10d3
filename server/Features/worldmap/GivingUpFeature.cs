using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The orders to give up land and outposts. The holder loses a place only after a while, and can still decide to keep
/// it.
/// </summary>
sealed class GivingUpFeature(LocalServer server) : IFeature
{
    const long FieldSeconds = 600;
    const long OutpostSeconds = 3600;

    /// <summary>The "abandon time" of places that haven't been given up.</summary>
    const long Never = 0;

    public void Register(Router router)
    {
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_DROP_GRID, OnGiveUpField);
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_CANCEL_DROP, OnKeepField);
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_DROP_CITY, OnGiveUpOutpost);
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_CANCEL_DROP_CITY, OnKeepOutpost);
        router.EverySecond(RemoveGivenUpPlaces);
    }

    // ---------- fields

    void OnGiveUpField(Session session, MapPoint place)
    {
        // The client doesn't offer to give up a protected field, so no refusal is needed.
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

    // ---------- outposts

    void OnGiveUpOutpost(Session session, MapPoint place) =>
        ChangeOutpost(session, place, session.Clock.Now + OutpostSeconds, MapAnswers.SC_SUB_MSG_DROP_CITY);

    void OnKeepOutpost(Session session, MapPoint place) =>
        ChangeOutpost(session, place, Never, MapAnswers.SC_SUB_MSG_CANCEL_DROP_CITY);

    /// <summary>
    /// Sets when the player loses an outpost. To give up a branch city, they must first turn it into an outpost.
    /// </summary>
    void ChangeOutpost(Session session, MapPoint place, long lostAt, MapAnswers answer)
    {
        var (x, y) = (place.X, place.Y);
        if (session.Role.ExtraCities.Find(city => (city.X, city.Y) == (x, y)) is not { } outpost)
            return;
        if (!SetLostAt(outpost, lostAt))
            return;
        // The map shows how long the player will keep the outpost.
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
            foreach (var outpost in player.Role.ExtraCities.Where(IsLost).ToList())
            {
                outpost.Table.Remove(outpost);
                server.Rules.UpdateYieldsAndLimits(player);
            }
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

using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// Truces. Players can ask for one for a single city or for all. Officers of an alliance can ask for one on behalf of
/// its members.
/// </summary>
/// <remarks>
/// During a truce, <see cref="Targets"/> refuses attacks on the city, unless it is away for a battle.
/// <see cref="MarchFeature"/> refuses attacks by the city's armies on others, and <see cref="Roads"/> leads attacks on
/// neighbouring places around the city.
/// </remarks>
sealed class TruceFeature(LocalServer server) : IFeature
{
    public void Register(Router router)
    {
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_INIT_AVOID_WAR, (session, place) =>
            TryBeginTruce(session, FindManageableCity(session, place))
        );
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_INIT_ALL_AVOID_WAR, (session, place) =>
        {
            // The chosen city must be able to begin a truce. The player's other cities join in if they can.
            var own = Cities.Of(session.Me).ToList();
            if (TryBeginTruce(session, own.Find(city => (city.X, city.Y) == (place.X, place.Y))))
                foreach (var other in own.Where(other => CanBeginTruce(session, other) && !IsAway(other)))
                    BeginTruce(session, other);
        });
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_CANCEL_INIT_AVOID_WAR, (session, place) =>
        {
            if (
                FindManageableCity(session, place) is not { } city
                || !Cities.HasTruce(city, AvoidWarState.AVOID_WAR_MANUAL, session.Clock.Now)
            )
                return;
            Cities.SetTruce(city, AvoidWarState.AVOID_WAR_NULL, 0);
            session.Reply(MapAnswers.SC_SUB_MSG_CANCEL_INIT_AVOID_WAR);
            TellLord(session.Me, city, "City_TruceEndedFor");
        });
    }

    /// <summary>
    /// Returns the city at a place if the player can start and end its truces, because they hold it or are an officer
    /// of the holder's alliance. Otherwise returns null.
    /// </summary>
    CityRow? FindManageableCity(Session session, MapPoint place)
    {
        if (Cities.At(server, place.X, place.Y) is not { Owner: { } owner, State: { } city })
            return null;
        return
            owner == session.Me
            || Alliances.AreAllies(owner, session.Me)
                && Alliances.HasRight(session.Me, EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD)
            ? city
            : null;
    }

    /// <summary>Begins a truce for a city, or tells the player why it can't have one.</summary>
    /// <param name="city">Null if the player can't decide about the city that they have chosen.</param>
    bool TryBeginTruce(Session session, CityRow? city)
    {
        if (city is null)
        {
            session.Refuse(MarchRefusals.Foreign);
            return false;
        }
        if (IsAway(city))
        {
            session.Refuse("Ruins_Inside");
            return false;
        }
        if (!CanBeginTruce(session, city))
        {
            session.Refuse(
                Truces.TooSoon,
                TimeArgument.Of(Math.Max(city.NextTruce, city.TruceUntil) - session.Clock.Now)
            );
            return false;
        }
        BeginTruce(session, city);
        session.Reply(MapAnswers.SC_SUB_MSG_INIT_AVOID_WAR);
        TellLord(session.Me, city, "City_TruceFor");
        return true;
    }

    /// <summary>Tells the city's lord what an officer has decided for them.</summary>
    void TellLord(Player officer, CityRow city, string text)
    {
        var lord = server.World.PlayerOf(city);
        if (lord != officer)
            News.Tell(server, lord, text, officer.Name, city.X, city.Y);
    }

    /// <summary>
    /// Returns whether the city is away for a battle. It can't have a truce there, whoever asks for it.
    /// </summary>
    bool IsAway(CityRow city) => Away.IsBattlefield(server, city.X, city.Y);

    /// <summary>
    /// Returns whether the city can begin a truce. It can't while it is still protected, for example after a defeat, or
    /// too soon after its last truce.
    /// </summary>
    static bool CanBeginTruce(Session session, CityRow city) =>
        city.NextTruce <= session.Clock.Now && !Cities.HasTruce(city, session.Clock.Now);

    static void BeginTruce(Session session, CityRow city)
    {
        var now = session.Clock.Now;
        Cities.SetTruce(city, AvoidWarState.AVOID_WAR_MANUAL, now + Truces.Length);
        city.NextTruce = now + Truces.Pause;
    }
}

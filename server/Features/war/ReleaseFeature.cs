using Common;
using Server.World;

namespace Server.Features;

/// <summary>
/// The release of a member's outpost or branch city by an officer, so that others in the alliance can take it over.
/// Officers can also revoke it.
/// </summary>
sealed class ReleaseFeature(LocalServer server) : IFeature
{
    /// <summary>The price of a release, in the currency "alliance orders".</summary>
    const int Price = 2;

    public void Register(Router router)
    {
        router.NeedsRight(
            EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP,
            MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE,
            MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL
        );
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_QUERY, (session, place) =>
            SendChoice(session, place.X, place.Y)
        );
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE, (session, place) =>
            OnChoice(session, place.X, place.Y, ReleaseOption.Release)
        );
        router.On<MapPoint>(MapOrders.CS_SUB_MSG_FORCEFULLY_DECLARE_CANCEL, (session, place) =>
            OnChoice(session, place.X, place.Y, ReleaseOption.Revoke)
        );
    }

    /// <summary>
    /// Returns the city at a place if the player can release it or revoke its release, and otherwise null.
    /// </summary>
    MapCity? FindCity(Session session, int x, int y) =>
        Alliances.HasRight(session.Me, EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP)
        && Cities.At(server, x, y) is { Owner: { } owner } city
        && Cities.IsFurtherCity(city)
        && Alliances.AreAllies(owner, session.Me)
            ? city
            : null;

    /// <summary>
    /// Returns the officer's choice for a city now: to release it, to revoke the release, or neither.
    /// </summary>
    static ReleaseOption GetChoice(MapCity? city)
    {
        if (city is null)
            return ReleaseOption.None;
        return Cities.IsReleased(city) ? ReleaseOption.Revoke : ReleaseOption.Release;
    }

    void SendChoice(Session session, int x, int y)
    {
        var choice = GetChoice(FindCity(session, x, y));
        session.Reply(
            MapAnswers.SC_SUB_MSG_FORCEFULLY_DECLARE_QUERY,
            new ReleaseChoice
            {
                X = x,
                Y = y,
                Choice = choice,
                Price = choice == ReleaseOption.Release ? Price : 0,
                Orders = Alliances.Of(session.Me)?.Orders ?? 0,
            }
        );
    }

    void OnChoice(Session session, int x, int y, ReleaseOption choice)
    {
        var isRelease = choice == ReleaseOption.Release;
        if (
            FindCity(session, x, y) is not { } city
            || GetChoice(city) != choice
            || Alliances.Of(session.Me) is not { } alliance
        )
            session.Refuse("UIWar_NotLeft");
        else if (isRelease && OldNations.IsCore(server, server.Places.AreaAt(x, y).Province))
            session.Refuse("system_cant_declare_ancient_core_city");
        else if (!isRelease || Alliances.PayOrders(session, alliance, Price))
        {
            city.State!.Left = isRelease;
            SendChoice(session, x, y);
            Announce(session.Me, alliance, city, isRelease ? "UIWar_LeftToAllies" : "UIWar_KeptAfterAll");
        }
    }

    /// <summary>
    /// Tells the owner of a city and the other members what an officer has decided. Only the owner is also told while
    /// offline.
    /// </summary>
    void Announce(Player officer, Alliance alliance, MapCity city, string text)
    {
        foreach (var (member, _) in Alliances.MembersOf(server.World, alliance))
        {
            if (member == officer)
                continue;
            if (member == city.Owner)
                News.Tell(server, member, text, officer.Name, city.X, city.Y);
            else
                News.TellIfOnline(server, member, text, officer.Name, city.X, city.Y);
        }
    }
}

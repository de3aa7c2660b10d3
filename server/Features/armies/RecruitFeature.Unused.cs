/*
 * Reads the reserves of three soldier classes city by city and sends them in one reply, without
 * changing anything.
 */
using Common;
using Server.World;

namespace Server.Features;

// The answer to a request that no client window sends: the reserves in each of the player's cities.
sealed partial class RecruitFeature
{
    /// <summary>
    /// Register calls this along with its own registrations. The request's arguments are ignored,
    /// because the reply covers the player's cities as a whole.
    /// </summary>
    static void RegisterUnused(Router router) =>
        router.On(C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT_COUNT, static (session, _) => SendReserves(session));

    /// <summary>
    /// A player without cities gets a reply with an empty list.
    /// </summary>
    static void SendReserves(Session session) =>
        session.Reply(
            SCBuildConstuct.SC_BUILD_REDIF_COUNT,
            new ReserveList
            {
                Cities =
                [
                    .. session
                        .Me.Own<City>()
                        .Select(static city => new CityReserves
                        {
                            City = city.Uid,
                            Infantry = Reserves.Count(city, SoldierClass.Infantry),
                            Cavalry = Reserves.Count(city, SoldierClass.Cavalry),
                            Archers = Reserves.Count(city, SoldierClass.Archers),
                        }),
                ],
            }
        );
}

using Common;
using Server.World;

namespace Server.Features;

/// <summary>The names that players give their cities.</summary>
sealed class CityNameFeature : IFeature
{
    const int Accepted = 0;
    const int Refused = 1;

    public void Register(Router router)
    {
        router.On(CS_CHANGENAME.CS_NAME_CAN_CHANGE, (session, args) =>
            session.Reply(
                SC_CHANGENAME.SC_NAME_CAN_CHANGE,
                Cities.Of(session.Me, args.Text()) is null ? Refused : Accepted
            )
        );
        router.On(CS_CHANGENAME.CS_NAME_CHANGE, (session, args) => OnRename(session, args.Text(), args.Text().Trim()));
    }

    static void OnRename(Session session, string uid, string name)
    {
        var city = Cities.Of(session.Me, uid);
        if (city is null || !PlayerNames.Fits(name, PlayerNames.LongestCity))
        {
            session.Refuse("UIRedeploy_BadName");
            session.Reply(SC_CHANGENAME.SC_NAME_CHANGE, Refused);
            return;
        }
        city.Name = name;
        // The rows of armies contain the name of their home, so update them.
        if (session.Me.City(uid) is { } home)
            Armies.UpdatePlaces(session.Me, home);
        session.Reply(SC_CHANGENAME.SC_NAME_CHANGE, Accepted);
    }
}

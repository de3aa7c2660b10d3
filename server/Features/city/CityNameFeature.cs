using Common;

namespace Server.Features;

/// <summary>
/// The names that players give their cities. The server accepts one for each city of the player, but the client only
/// offers it for branch cities.
/// </summary>
sealed class CityNameFeature : IFeature
{
    public void Register(Router router)
    {
        router.On<string>(CS_CHANGENAME.CS_NAME_CAN_CHANGE, (session, uid) =>
            Answer(
                session,
                SC_CHANGENAME.SC_NAME_CAN_CHANGE,
                Cities.Of(session.Me, uid) is null ? RenameAnswer.Refused : RenameAnswer.Accepted
            )
        );
        router.On<RenameCity>(CS_CHANGENAME.CS_NAME_CHANGE, OnRename);
    }

    static void OnRename(Session session, RenameCity order)
    {
        var city = Cities.Of(session.Me, order.City);
        var name = order.Name.Trim();
        if (city is null || !PlayerNames.Fits(name, PlayerNames.LongestCity))
        {
            session.Refuse("UIRedeploy_BadName");
            Answer(session, SC_CHANGENAME.SC_NAME_CHANGE, RenameAnswer.Refused);
            return;
        }
        city.Name = name;
        // The rows of armies contain the name of their home, so update them.
        if (session.Me.City(order.City) is { } home)
            Armies.UpdateSlots(session.Me, home);
        Answer(session, SC_CHANGENAME.SC_NAME_CHANGE, RenameAnswer.Accepted);
    }

    static void Answer(Session session, SC_CHANGENAME kind, RenameAnswer answer) => session.Reply(kind, (int)answer);
}

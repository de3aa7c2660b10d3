using Common;
using Server.World;

namespace Server.Features;

/// <summary>The names that players give their cities.</summary>
sealed class CityNameFeature : IFeature
{
    const int Yes = 0;
    const int No = 1;

    public void Register(Router router)
    {
        router.On(CS_CHANGENAME.CS_NAME_CAN_CHANGE, (session, args) =>
            session.Reply(SC_CHANGENAME.SC_NAME_CAN_CHANGE, CityOf(session, args.Text()) is null ? No : Yes)
        );
        router.On(CS_CHANGENAME.CS_NAME_CHANGE, (session, args) =>
        {
            var city = CityOf(session, args.Text());
            var name = args.Text().Trim();
            var fits = city is not null && PlayerNames.Fits(name, PlayerNames.LongestCity);
            if (fits)
            {
                city!["name"] = name;
                // Armies carry the name of their home for lists that show it.
                if (session.Me.City(city.Text("city uid")) is { } home)
                    Armies.FillPlaces(session.Me, home);
            }
            else
                session.Refuse("UIRedeploy_BadName");
            session.Reply(SC_CHANGENAME.SC_NAME_CHANGE, fits ? Yes : No);
        });
    }

    static Row? CityOf(Session session, string uid) =>
        session.Role.Table("city_rec").RowBy("city uid", uid)
        ?? session.Role.Table("city_rec_extra").RowBy("city uid", uid);
}

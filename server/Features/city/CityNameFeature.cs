using Common;
using Server.World;

namespace Server.Features;

/// <summary>Players name their cities.</summary>
sealed class CityNameFeature : IFeature
{
    const int MayChange = 0, Change = 1;
    const int Yes = 0, No = 1;

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_SUBCITY_NAME_CHANGE, MayChange, (session, args) =>
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_SUBCITY_NAME_CHANGE, MayChange, CityOf(session, args.Text()) is null ? No : Yes));
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_SUBCITY_NAME_CHANGE, Change, (session, args) =>
        {
            var city = CityOf(session, args.Text());
            var name = args.Text().Trim();
            var fits = city is not null && PlayerNames.Fits(name, PlayerNames.LongestCity);
            if (fits) city!["name"] = name;
            else session.Refuse("UIRedeploy_BadName");
            session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_SUBCITY_NAME_CHANGE, Change, fits ? Yes : No);
        });
    }

    static Row? CityOf(Session session, string uid) =>
        session.Role.Table("city_rec").RowBy("city uid", uid) ?? session.Role.Table("city_rec_extra").RowBy("city uid", uid);
}

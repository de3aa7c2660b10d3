using Common;

namespace Server.Features;

/// <summary>Which world this is: a client with another one reports it.</summary>
sealed class MapFeature : IFeature
{
    const int Versions = 7;

    public void Register(Router router) => router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, Versions, (session, _) =>
        session.Reply(ServerMsgDefine.SERVER_CUSTOMMSG_MAP, Versions, "", Realm.Version, "", Realm.Version, "", Realm.Version));
}

using Common;

namespace Server.Features;

/// <summary>Which events a player's device may tell him of. This server tells no devices; it keeps his choice.</summary>
sealed class NoticeFeature : IFeature
{
    const int Device = 0, Choose = 2;

    public void Register(Router router)
    {
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_PUSH, Device, static (_, _) => { });
        router.On(ClientMsgDefine.CLIENT_CUSTOMMSG_PUSH, Choose, static (session, args) =>
        {
            if (session.Role.Table("push_event_rec").RowBy("notice id", args.Int()) is { } notice) notice["state"] = args.Int() == 0 ? 0 : 1;
        });
    }
}

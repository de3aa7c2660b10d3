using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.Service;

/// <summary>The window with the alliance's offices and their rights.</summary>
public sealed class AllianceAuthorService : AllianceWindowService<AllianceAuthor>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_TABLE_MODIFY;

    const int First = 3;

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.SC_GUILD_RESPONSE_POS_INFO, OnResponsePosInfo);
        Listen(EventDefine.SC_GUILD_RESPONSE_POS_RIGHT, OnResponsePosRight);
        Listen(EventDefine.SC_GUILD_MODIFY_PRIV, _ => Shown?.QueryRights());
        Listen(EventDefine.SC_GUILD_CREATE_POS, e =>
        {
            if (e.data is not { } args || args.GetInt(First) != 1)
                return;
            Shown?.OnOfficeCreated(args.GetInt(First + 1));
            Query();
        });
        Listen(EventDefine.SC_GUILD_DELETE_POS, e =>
        {
            if (e.data?.GetInt(First) == 1)
                Query();
        });
        // A higher alliance level allows more offices.
        Listen(EventDefine.SC_GUILD_GUILD_INFO, _ => Shown?.ShowRoom());
        FollowMembers(Query);
        Request(Query);
        Request(static () => Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO));
    }

    static void Query() => Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_POS_INFO);

    void OnResponsePosInfo(ObjectEvent e)
    {
        const int values = 4;
        if (e.data is not { } args || API.DataService.Running<AllianceService>() is not { } hub)
            return;
        var offices = new List<AllianceAuthor.PositionCellInfo>();
        // Read only the announced number of offices, because the portraits of their holders follow.
        for (var at = First + 1; offices.Count < args.GetInt(First) && at + values <= args.GetCount(); at += values)
            offices.Add(
                new(
                    args.GetInt(at),
                    hub.ConvertGuildPos(args.GetWideStr(at + 1)),
                    args.GetInt(at + 2),
                    args.GetWideStr(at + 3)
                )
            );
        Shown?.InsertPositionItems(offices);
    }

    void OnResponsePosRight(ObjectEvent e)
    {
        if (e.data is not { } args)
            return;
        var rights = new HashSet<int>();
        for (var at = First + 2; at < args.GetCount(); at++)
            rights.Add(Tolerant.Int(args.GetString(at)));
        Shown?.OnResponsePrivRight(args.GetInt(First), rights);
    }
}

using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.Service;

/// <summary>The window with the alliances that have a relation to the player's own, and with open offers.</summary>
public sealed class AllianceDiplomacyPanelService : AllianceWindowService<AllianceDiplomacyPanel>
{
    const int First = 3;

    /// <summary>An alliance and its relation to the player's own.</summary>
    /// <param name="Apply">1 if the player's alliance made the offer, 0 if the other one did, null if there is no
    /// offer.</param>
    /// <param name="Peace">The server time when the war between the two ends, or 0. They stay enemies until
    /// then.</param>
    public sealed record AllianceRelationInfo(
        string Name,
        int Level,
        int Power,
        int MemberCount,
        int RelationType,
        string regionName,
        int? Apply = null,
        long Peace = 0
    ) : IRowAbout
    {
        object IRowAbout.About => Name;
    }

    static readonly EventDefine[] changes =
    [
        EventDefine.SC_GUILD_REQUEST_RELATION_RESULT,
        EventDefine.SC_GUILD_CANCEL_REQUEST_RELATION,
        EventDefine.SC_GUILD_MAKE_RELATION_RESULT,
        EventDefine.SC_GUILD_REFUSE_RELATION_RESULT,
        EventDefine.SC_GUILD_CANCEL_RELATION_RESULT,
    ];

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.SC_GUILD_REQUEST_GUILD_RELATION_INFO, e =>
            Shown?.OnResponseAllianceList(Read(e.data, offers: false))
        );
        Listen(EventDefine.SC_GUILD_REQUEST_RELATION_APPLY_INFO, e =>
            Shown?.OnResponseApplyList(Read(e.data, offers: true))
        );
        foreach (var change in changes)
            Listen(change, static e =>
            {
                if (e.data?.GetInt(First) == 1)
                    Query();
            });
        FollowRequests(Query);
        // A relation has changed, for example to friendship or enmity.
        Receive(RegionAnswers.SC_SUB_MSG_UPDATE_RELATION, static _ => Query());
        // Another officer can make or withdraw an offer at any time.
        RequestOften(Query);
    }

    static void Query()
    {
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION_INFO);
        if (API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP))
            Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_RELATION_APPLY_INFO);
    }

    static List<AllianceRelationInfo> Read(VarStore? args, bool offers)
    {
        var list = new List<AllianceRelationInfo>();
        var values = offers ? 8 : 7;
        var count = args?.GetInt(First) ?? 0;
        for (var at = First + 1; list.Count < count && at + values <= args!.GetCount(); at += values)
            list.Add(
                new(
                    args.GetWideStr(at),
                    args.GetInt(at + 1),
                    args.GetInt(at + 3),
                    args.GetInt(at + 4),
                    args.GetInt(at + 5),
                    API.DataService.Running<AllianceService>()?.parseCityName(args.GetString(at + values - 1)) ?? "",
                    offers ? args.GetInt(at + 6) : null,
                    offers ? 0 : args.GetInt64(First + 1 + values * count + list.Count)
                )
            );
        return [.. list.OrderByDescending(static row => row.Level)];
    }
}

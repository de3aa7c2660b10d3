using static Ordovan.GameLogic.Service.AllianceFortMainPanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>The alliance's resources for its buildings, and the state of the building in question.</summary>
/// <param name="End">The server time at which the current work on it ends, or 0.</param>
/// <param name="Built">How many buildings of its kind the alliance has.</param>
public sealed record AllianceMeans(int Level = 0, int Orders = 0, int Built = 0, int BuildLevel = 0, long End = 0)
{
    public IReadOnlyDictionary<int, (long Held, long Most)> Stock { get; init; } = new Dictionary<int, (long, long)>();
}

/// <summary>
/// The window that builds or upgrades an alliance building. Its arguments are a <see cref="UIType"/>, x, y and the kind
/// of building.
/// </summary>
public sealed class AllianceBuildUPanelSvr : AllianceWindowService<AllianceBuildUPanel>
{
    public enum UIType
    {
        NewBuild,
        UpgradeBuild,
    }

    const int SubAt = 2;
    const int First = 3;

    AllianceMeans means = new();

    /// <summary>Whether the server has answered. The window shows no conditions before that.</summary>
    bool known;

    /// <summary>Whether the window is about a new building, not an upgrade.</summary>
    bool isNew;

    protected override EAllianceRight? Right =>
        isNew ? EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD : EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD;

    protected override void OnStart(VarStore? varStore)
    {
        isNew = (UIType)(varStore?.GetInt(0) ?? 0) == UIType.NewBuild;
        var x = varStore?.GetInt(1) ?? 0;
        var y = varStore?.GetInt(2) ?? 0;
        var kind = varStore?.GetInt(3) ?? 0;
        Receive<AllianceOverview>(AllianceAnswers.SC_GUILD_GUILD_INFO, alliance =>
            Take(means with { Level = alliance.Level, Orders = alliance.Orders })
        );
        Receive<AlliancePlaceList>(AllianceAnswers.SC_GUILD_REQUEST_GUILD_CITY_INFO, list =>
            Take(means with { Built = list.Places.Count(place => place.Kind == kind) })
        );
        Receive(SC_SUB_MSG_UNION.SC_SUB_MSG_QUERY_RES, args =>
        {
            if (!isNew)
                Take(means with { Stock = ReadStock(args) });
        });
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_FORT, args =>
        {
            var what = (FortAnswers)args.GetInt(SubAt);
            if (what == FortAnswers.SC_SUB_MSG_FORT_LEVEL_INFO && !isNew)
                Take(means with { End = args.GetInt64(First), BuildLevel = args.GetInt(First + 1) });
            else if (
                what == FortAnswers.SC_SUB_MSG_BUILD_FORT
                && (args.GetInt(First + 1), args.GetInt(First + 2)) == (x, y)
            )
                Leave();
        });
        if (!isNew)
        {
            FollowBuilding(x, y, AskFort);
            // Members can bring goods and work can end at any time.
            RequestOften(AskFort);
        }
        foreach (
            var change in (EventDefine[])
                [
                    EventDefine.ResourceRecord_Change,
                    EventDefine.CapitalRecord_Change,
                    EventDefine.MaterialInfoDataView_Change,
                    EventDefine.OnWorldTrendChange,
                ]
        )
            Listen(change, _ => Refresh());
        FollowOrders(static () => Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO));
        FollowMembers(AskAlliance);
        Request(AskAlliance);

        static void AskAlliance()
        {
            Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_CITY_INFO);
            // Ask for this last: the conditions are shown once its answer arrives, and need the other answer too.
            Helper.Net.Send(AllianceOrders.CS_GUILD_GUILD_INFO);
        }

        void AskFort()
        {
            Helper.Net.Send(CS_SUB_MSG_UNION.CS_SUB_MSG_QUERY_RES, x, y);
            Helper.Net.Send(FortOrders.CS_SUB_MSG_FORT_LEVEL_INFO, x, y);
        }
    }

    void Take(AllianceMeans now)
    {
        known |= now.Level > 0;
        means = now;
        Refresh();
    }

    void Refresh()
    {
        if (known)
            Shown?.Refresh(means);
    }

    protected override void OnPanel(AllianceBuildUPanel panel)
    {
        panel.On(AllianceBuildUPanel.CLICK_BUILDING_ALLIANCE, order => Send(panel.BuildButton, order));
        panel.On(AllianceBuildUPanel.CLICK_UPGRADE, order => Send(panel.UpgradeButton, order));
    }

    protected override void OnShown(AllianceBuildUPanel panel) => Refresh();

    /// <summary>Sends an order. The result arrives as an answer, or as a change of the building.</summary>
    void Send(SceneObject button, VarStore order) =>
        Spending.Send(
            button,
            () => means.End,
            () => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_FORT, order)
        );

    void Leave()
    {
        API.UIService.Close(this);
        API.UIService.Close<AllianceBuildPanelService>();
    }
}

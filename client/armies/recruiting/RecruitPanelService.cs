namespace Ordovan.GameLogic.Service;

/// <summary>The resources and reserves for refilling an army.</summary>
/// <param name="Resources">Crop, wood, metal, stone, and the player's contribution to the alliance.</param>
/// <param name="Reserves">Infantry, cavalry and archers.</param>
public sealed record RecruitStock(long[] Resources, long[] Reserves);

/// <summary>
/// The service for refilling an army from the reserves of its city. The window closes by itself when the army is full.
/// </summary>
public sealed class RecruitPanelService : WindowService<RecruitPanel>
{
    string strArmyId = "";

    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();
    int Soldiers => API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(strArmyId)?.nSoldiers ?? 0;

    /// <param name="varStore">The UIDs of the city and the army.</param>
    protected override void OnStart(VarStore? varStore)
    {
        strArmyId = varStore?.GetCount() > 1 ? varStore.GetString(1) : "";
        Receive(ArmyAnswers.SC_SUB_MSG_ARMY_QUERY_RECRUIT, OnRecruitTimes);
        // Reserves, resources and the heroes' limits can change while the window is open.
        OnNextEnterFrameDelegate ask = _ => QueryRecruit();
        foreach (
            var change in (EventDefine[])
                [
                    EventDefine.CityReserves_Change,
                    EventDefine.GeneralInfoDataView_Change,
                    EventDefine.ResourceRecord_Change,
                ]
        )
            Listen(change, _ => API.NextFrame.Next(ask));
        AtEnd(() => API.NextFrame?.Remove(ask));
        Listen(EventDefine.ArmyInfoDataView_Change, e =>
        {
            if (API.DataService.Running<ArmyInfoService>()?.IsGone(e, strArmyId) == true)
                Dismiss();
        });
    }

    protected override void OnPanel(RecruitPanel panel)
    {
        panel.On(RecruitPanel.RecruitSoldier, order =>
            Spending.Send(
                panel.SureButton,
                () => Soldiers,
                () => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_ARMY_MGT, order)
            )
        );
    }

    protected override void OnShown(RecruitPanel panel) => QueryRecruit();

    void QueryRecruit() => Helper.Net.Send(ArmyOrders.CS_SUB_MSG_QUERY_RECRUIT, strArmyId);

    void OnRecruitTimes(VarStore args)
    {
        const int valuesOfHero = 5;
        const int firstReserve = (int)ResType.CITY_RESOURCE_TYPE_REDIF_INFANTRY;
        args.Position = 3;
        var heroes = new List<General>();
        for (var left = args.GetInt(); left > 0 && args.Position < args.GetCount(); left--)
        {
            var at = args.Position;
            if (Heroes?.GetGeneralByUID(args.GetString(at)) is { } owned && owned.strArmyID == strArmyId)
            {
                var hero = owned.Clone();
                (hero.nCurSoldiers, hero.nMaxSoldiers) = (args.GetInt(at + 2), args.GetInt(at + 4));
                heroes.Add(hero);
            }
            args.Position = at + valuesOfHero;
        }
        // The answer is about another army and belongs to another window.
        if (heroes.Count == 0)
            return;
        var stock = new RecruitStock(new long[5], new long[3]);
        for (var left = args.GetInt(); left > 0 && args.Position < args.GetCount(); left--)
        {
            var type = args.GetInt();
            var amount = args.GetInt64();
            if (type is >= 1 and <= 4)
                stock.Resources[type - 1] += amount;
            else if (type - firstReserve is >= 0 and < 3 and var soldiers)
                stock.Reserves[soldiers] += amount;
        }
        stock.Resources[^1] = args.GetInt();
        if (heroes.TrueForAll(static hero => hero.nCurSoldiers >= hero.nMaxSoldiers))
            API.UIService.Close(this);
        else
            Shown?.ShowRecruitInfo(strArmyId, stock, heroes);
    }
}

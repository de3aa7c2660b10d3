namespace Ordovan.GameLogic.Service;

/// <summary>The resources and reserves for refilling an army.</summary>
/// <param name="Resources">Crop, wood, metal, stone, and the player's contribution to the alliance.</param>
/// <param name="Reserves">Infantry, cavalry and archers.</param>
public sealed record RecruitStock(long[] Resources, long[] Reserves);

/// <summary>
/// The window for filling an army with soldiers from the reserves of its home. It closes by itself when the army is
/// full.
/// </summary>
public sealed class RecruitPanelService : WindowService<RecruitPanel>
{
    /// <param name="City">The id of the city or fort where the army lives.</param>
    /// <param name="Army">The army's id.</param>
    public sealed record Arguments(string City, string Army);

    string strArmyId = "";

    static GeneralInfoService? Heroes => API.DataService.Running<GeneralInfoService>();
    int Soldiers => API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(strArmyId)?.nSoldiers ?? 0;

    protected override void OnStart(VarStore? varStore)
    {
        strArmyId = varStore?.Get<Arguments>()?.Army ?? "";
        Receive<RecruitingState>(ArmyAnswers.SC_SUB_MSG_ARMY_QUERY_RECRUIT, OnRecruitTimes);
        // Reserves, resources and the heroes' limits can change while the window is open.
        OnNextEnterFrameDelegate requestState = _ => QueryRecruit();
        foreach (
            var eventId in new EventDefine[]
            {
                EventDefine.CityReserves_Change,
                EventDefine.GeneralInfoDataView_Change,
                EventDefine.ResourceRecord_Change,
            }
        )
            Listen(eventId, _ => API.NextFrame.Next(requestState));
        AtEnd(() => API.NextFrame?.Remove(requestState));
        Listen(EventDefine.ArmyInfoDataView_Change, e =>
        {
            if (API.DataService.Running<ArmyInfoService>()?.IsGone(e, strArmyId) == true)
                Dismiss();
        });
    }

    protected override void OnPanel(RecruitPanel panel)
    {
        panel.On<List<NewSoldiers>>(RecruitPanel.RecruitSoldier, heroes =>
            Spending.Send(panel.SureButton, () => Soldiers, () => ArmyInfoService.OrderSoldiers(strArmyId, heroes))
        );
    }

    protected override void OnShown(RecruitPanel panel) => QueryRecruit();

    void QueryRecruit() => Helper.Net.Send(ArmyOrders.CS_SUB_MSG_QUERY_RECRUIT, strArmyId);

    /// <summary>Shows how many soldiers the army's heroes have, or closes the window if all of them are full.</summary>
    void OnRecruitTimes(RecruitingState state)
    {
        var heroes = new List<General>();
        foreach (var row in state.Heroes)
        {
            if (Heroes?.GetGeneralByUID(row.Hero) is not { } ownedHero || ownedHero.strArmyID != strArmyId)
                continue;
            var hero = ownedHero.Clone();
            hero.nCurSoldiers = row.Soldiers;
            hero.nMaxSoldiers = row.MaxSoldiers;
            heroes.Add(hero);
        }
        // An empty list means that the answer is about another army, which another window has requested.
        if (heroes.Count == 0)
            return;
        if (heroes.TrueForAll(static hero => hero.nCurSoldiers >= hero.nMaxSoldiers))
            API.UIService.Close(this);
        else
            Shown?.ShowRecruitInfo(ReadStock(state), heroes);
    }

    static RecruitStock ReadStock(RecruitingState state)
    {
        var resources = new long[5];
        var reserves = new long[Recruits.Classes.Count];
        foreach (var goods in state.Stock)
            if (goods.Kind is >= 1 and <= 4)
                resources[goods.Kind - 1] += goods.Amount;
            else if (Recruits.ClassOfReserve(goods.Kind) is { } soldierClass)
                reserves[(int)soldierClass] += goods.Amount;
        resources[^1] = state.Contribution;
        return new(resources, reserves);
    }
}

namespace Ordovan.GameLogic.Service;

/// <summary>The means that the player has for filling an army with soldiers.</summary>
/// <param name="Resources">The player's resources, in the order of <see cref="TroopCost.ResourceKinds"/>.</param>
/// <param name="Reserves">The reserves of the army's home, in the order of <see cref="SoldierClass"/>.</param>
/// <param name="Contribution">The player's contribution to the alliance, which soldiers cost in a fort.</param>
public sealed record RecruitStock(long[] Resources, long[] Reserves, long Contribution);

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

    int Soldiers => API.DataService.Running<ArmyInfoService>()?.GetArmyInfoByUID(strArmyId)?.nSoldiers ?? 0;

    protected override void OnStart(VarStore? varStore)
    {
        strArmyId = varStore?.Get<Arguments>()?.Army ?? "";
        Receive<RecruitingState>(ArmyAnswers.SC_SUB_MSG_ARMY_QUERY_RECRUIT, OnRecruitTimes);
        // Reserves, resources and the heroes' limits can change while the window is open.
        ListenToAll(
            OncePerFrame(QueryRecruit),
            EventDefine.CityReserves_Change,
            EventDefine.GeneralInfoDataView_Change,
            EventDefine.ResourceRecord_Change
        );
        Listen(EventDefine.ArmyInfoDataView_Change, e =>
        {
            if (API.DataService.Running<ArmyInfoService>()?.IsGone(e, strArmyId) == true)
                RequestClose();
        });
    }

    protected override void OnPanel(RecruitPanel panel)
    {
        panel.On<List<NewSoldiers>>(RecruitPanel.RecruitSoldier, heroes =>
            SingleRequest.Send(panel.SureButton, () => Soldiers, () => ArmyInfoService.OrderSoldiers(strArmyId, heroes))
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
            if (GeneralInfoService.FindByUID(row.Hero) is not { } ownedHero || ownedHero.strArmyID != strArmyId)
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
        return new(
            [.. TroopCost.ResourceKinds.Select(static kind => (int)kind).Select(CountGoods)],
            [.. Recruits.Classes.Select(Recruits.ReserveOf).Select(CountGoods)],
            state.Contribution
        );

        long CountGoods(int kind) => state.Stock.Where(goods => goods.Kind == kind).Sum(static goods => goods.Amount);
    }
}

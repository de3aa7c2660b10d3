namespace Ordovan.GameLogic.Service;

/// <summary>The ranked challenge of the season.</summary>
public sealed class RankChallengePanelService : WindowService<RankChallengePanel>
{
    readonly RankChallengeRecord season = new();

    RankChallengeData? State => season.GetRankChallengeData(ChallengeDataService.CHALLENGE_FORMATION_RANK);
    HeroManager.NpcArmyGeneralInfo? Army => State is { NPCArmyID: > 0 } state ? HeroManager.Instance.GetGeneralsByNpcArmyId(state.NPCArmyID) : null;
    DRankChallengeInfo? Rules => State is { } state ? DSerMgr.Ins.GetByNpcGroupID((Xml.Serializer.DRankChaLevel)state.RankChaLv, state.NPCGroupID) : null;

    protected override void OnStart(VarStore? varStore)
    {
        Keep(season, Refresh);
        Follow(RolePropertyManager.RANKCHALLENGEVECNUM, () => Shown?.ShowRankData());
        Listen(EventDefine.OnReceiveRankChange, e => Shown?.TakeOwnRank(e.data));
    }

    protected override void OnPanel(RankChallengePanel panel)
    {
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ =>
        {
            if (State is null)
            {
                API.CommonUI.ShowSystemText(API.Text.GetSysString("RankChallengeUnopened"));
                API.NextFrame.Next(_ => API.UIService.Close(this));
                return;
            }
            Refresh();
            Shown?.ShowRankData();
        });
        panel.AddEventListener(RankChallengePanel.Attack, _ => TryChallenge());
    }

    void Refresh()
    {
        if (State is { } state) Shown?.ShowByRecordData(state, Army, Rules);
    }

    void TryChallenge()
    {
        if (State is not { } state) return;
        if (state.TotalChallengeCount - state.ChallengeCount < 1) API.CommonUI.ShowSystemText(API.Text.GetSysString("UIChallenge002"));
        else if (API.DataService.Running<CityInfoService>()?.GetCityByUID(MainCitySceneService.Shown?.CityUID ?? API.Role.MainCityUID) is { } city)
        {
            const bool inCity = true, realArmy = false;
            API.UIService.Open<ChooseArmyPanelService>(VarStores.Of(new ChooseArmyLogicChallenge(VarStores.Of(
                (int)MarchType.PURPOSE_TYPE_FIGHT, inCity, realArmy, city.nPosX, city.nPosY, Army?.soldierCount ?? 0, Army?.level ?? 0,
                new ArmyForbidden(Rules?.SoldierNo, Rules?.FormationNo), ChallengeDataService.CHALLENGE_FORMATION_RANK))));
        }
    }
}

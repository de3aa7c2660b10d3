using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for teaching a hero to lead new soldiers, which costs money and a card. The server chooses the soldiers
/// at random. The arguments are whether they come in addition or in place of others, the hero, and soldiers of the
/// class to learn; in the second case these are the ones to give up.
/// </summary>
public sealed class SoldierLearnPanelService : WindowService<SoldierLearnPanel>
{
    public enum LearnType
    {
        Learn = 0,
        Switch = 1,
    }

    public static void OpenFor(General hero) =>
        API.UIService.Open<SoldierLearnPanelService>(
            VarStores.Of(
                (int)LearnType.Learn,
                hero,
                HeroManager.Instance.GetHeroInfoByHeroId(hero.strID)?.SoldierLvType ?? hero.nSoldierLvType
            )
        );

    protected override void OnStart(VarStore? varStore)
    {
        // The window shows how many heroes lead each type, and therefore needs the soldiers of all heroes.
        API.DataService.Running<HeroSoldierDataService>()?.QueryAllHeroSoldiersRecordData(true);
    }

    protected override void OnPanel(SoldierLearnPanel panel)
    {
        panel.On(SoldierLearnPanel.OnClickLearnH, data => Ask(HeroOrders.CS_SUB_MSG_SOLDIER_STUDY, data));
        panel.On(SoldierLearnPanel.OnClickSwitchH, data => Ask(HeroOrders.CS_SUB_MSG_SOLDIER_REPLACE, data));
    }

    void Ask(HeroOrders what, VarStore data)
    {
        if (data.GetObject(0) is General hero)
            Helper.Net.Send(what, hero.strUID, data.GetInt(1));
        API.UIService.Close(this);
    }

    /// <summary>
    /// Handles the server's answers for the hero's page. The windows for learning are already closed by then.
    /// </summary>
    /// <param name="givenUp">The soldiers that the player wanted to replace.</param>
    public static void OnAnswer(General hero, SoldierLvTypeInfo? givenUp, VarStore args)
    {
        const int what = 2;
        const int first = 3;
        const int who = 5;
        if (args.GetInt(what) == (int)HeroAnswers.SC_SUB_MSG_SOLDIER_STUDY)
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString(
                    "UI_LearnSoldier07",
                    API.Text.GetNameString(hero.strID),
                    HeroSoldierInfoPanel.NameOf(args.GetInt(first))
                ),
                MessageBoxType.OK
            );
        else if (
            args.GetInt(what) == (int)HeroAnswers.SC_SUB_MSG_SOLDIER_REPLACE
            && args.GetString(who) == hero.strUID
            && givenUp is not null
            && args.GetInt(first) == givenUp.SoldierLvType
        )
            API.UIService.Open<ConfirmChangeSoldierPanelService>(
                VarStores.Of(hero, args.GetInt(first), args.GetInt(first + 1), givenUp.Level)
            );
    }
}

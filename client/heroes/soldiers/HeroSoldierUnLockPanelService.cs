using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The service for unlocking soldiers from a hero's card. The arguments are the hero and the soldiers.
/// </summary>
public sealed class HeroSoldierUnLockPanelService : WindowService<HeroSoldierUnLockPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CULTIVATE, args =>
        {
            const int what = 2;
            if (args.GetInt(what) == (int)HeroAnswers.SC_SUB_MSG_SOLDIER_UNLOCK)
                API.UIService.Close(this);
        });
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected override void OnPanel(HeroSoldierUnLockPanel panel) =>
        panel.On(HeroSoldierUnLockPanel.SOLDIER_UNLOCK, static data =>
        {
            if (data.GetObject(0) is General hero)
                Helper.Net.Send(HeroOrders.CS_SUB_MSG_UNLOCK_SOLIDIER, hero.strUID, data.GetInt(1));
        });
}

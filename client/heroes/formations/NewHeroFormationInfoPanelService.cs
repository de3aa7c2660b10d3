using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>The formations that a hero knows. From a certain level on, the player can replace them by others.</summary>
public sealed class NewHeroFormationInfoPanelService : HeroFormationInfoService<NewHeroFormationInfoPanel>;

/// <summary>One formation of a hero. The arguments are the formation and the hero.</summary>
public sealed class HeroFormationInfoPanelService : HeroFormationInfoService<HeroFormationInfoPanel>;

public abstract class HeroFormationInfoService<TPanel> : WindowService<TPanel>
    where TPanel : HeroFormationInfoBase, new()
{
    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
        Listen(EventDefine.ArmyInfoDataView_Change, _ => Shown?.Refresh());
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CULTIVATE, args =>
        {
            const int what = 2;
            if (
                (HeroAnswers)args.GetInt(what)
                is HeroAnswers.SC_SUB_MSG_FORMATION_UP_SUCESS
                    or HeroAnswers.SC_SUB_MSG_FORMATION_RESET_SUCESS
            )
                Shown?.ShowChanged();
        });
    }

    protected override void OnPanel(TPanel panel)
    {
        panel.On(NewFormationUpgradeSubPanel.OnSwitchFormation, static data =>
            Send(HeroOrders.CS_SUB_MSG_FORMATION_UP, data)
        );
        panel.On(NewFormationUpgradeSubPanel.OnResetFormation, static data =>
            Send(HeroOrders.CS_SUB_MSG_FORMATION_RESET, data)
        );
    }

    static void Send(HeroOrders what, VarStore data)
    {
        if (data.GetObject(0) is General hero)
            Helper.Net.Send(what, hero.strUID, data.GetInt(1));
    }
}

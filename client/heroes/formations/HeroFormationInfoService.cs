/*
 * Connects a formation window with the server. The panel's events become orders, and a successful
 * answer leads to ShowChanged, with its effect. Changes of the hero or army data only lead to
 * Refresh.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>The base of the services for the windows about a hero's formations.</summary>
public abstract class HeroFormationInfoService<TPanel> : WindowService<TPanel>
    where TPanel : NewHeroFormationInfoPanel, new()
{
    protected override void OnStart(VarStore? varStore)
    {
        ListenToAll(
            () => Shown?.Refresh(),
            EventDefine.GeneralInfoDataView_Change,
            EventDefine.ArmyInfoDataView_Change
        );
        Receive(HeroAnswers.SC_SUB_MSG_FORMATION_UP_SUCESS, () => Shown?.ShowChanged());
        Receive(HeroAnswers.SC_SUB_MSG_FORMATION_RESET_SUCESS, () => Shown?.ShowChanged());
    }

    protected override void OnPanel(TPanel panel)
    {
        panel.On<General, int>(NewFormationUpgradeSubPanel.OnSwitchFormation, static (hero, formation) =>
            Helper.Net.Send(
                HeroOrders.CS_SUB_MSG_FORMATION_UP,
                new ReplaceFormation { Hero = hero.strUID, NewFormation = formation }
            )
        );
        // A reset carries the same message as a switch, and only the order code tells them apart.
        // NewFormation is then the basic formation to which the hero returns.
        panel.On<General, int>(NewFormationUpgradeSubPanel.OnResetFormation, static (hero, formation) =>
            Helper.Net.Send(
                HeroOrders.CS_SUB_MSG_FORMATION_RESET,
                new ReplaceFormation { Hero = hero.strUID, NewFormation = formation }
            )
        );
    }
}

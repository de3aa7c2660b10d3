using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The base of services for windows about a hero's soldiers. The arguments are the hero and the soldiers.
/// </summary>
public abstract class HeroSoldierService<TPanel> : WindowService<TPanel>
    where TPanel : HeroSoldierChangeBase, new()
{
    protected override void OnStart(VarStore? varStore)
    {
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CULTIVATE, args =>
        {
            const int what = 2;
            if (Shown is not null)
                OnAnswer((HeroAnswers)args.GetInt(what));
        });
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected abstract void OnAnswer(HeroAnswers what);

    protected static void Send(HeroOrders what, VarStore data)
    {
        if (data.GetObject(0) is General hero)
            Helper.Net.Send(what, hero.strUID, data.GetInt(1));
    }
}

using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.Service;

/// <summary>A window about soldiers that a hero could lead. The arguments are the hero and the soldiers.</summary>
public abstract class HeroSoldierService<TPanel> : WindowService<TPanel> where TPanel : HeroSoldierChangeBase, new()
{
    protected override void OnStart(VarStore? varStore)
    {
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_HERO_CULTIVATE, args =>
        {
            const int what = 2;
            if (Shown is not null) OnAnswer((CS_SUB_MSG)args.GetInt(what));
        });
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected abstract void OnAnswer(CS_SUB_MSG what);

    protected static void Send(CS_SUB_MSG what, VarStore data)
    {
        if (data.GetObject(0) is General hero) Cultivate(what, hero, data.GetInt(1));
    }
}

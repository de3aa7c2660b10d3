/*
 * Connects the soldier windows with the server through one base class. A panel raises an event
 * with the hero and the soldiers' id, Send passes them on to Cultivate, and the server's answer
 * comes back through OnAnswer, where each service reacts to its own order. Training keeps its
 * window open, changing closes it, and promotion closes it and opens training for the new
 * soldiers.
 */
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
            // Answers to different orders arrive in this same message, and the argument at index 2
            // tells which order it was. Without a shown window, the answer is ignored.
            if (Shown is not null) OnAnswer((CS_SUB_MSG)args.GetInt(what));
        });
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected abstract void OnAnswer(CS_SUB_MSG what);

    protected static void Send(CS_SUB_MSG what, VarStore data)
    {
        // The panels must put the hero at index 0 and the soldiers' id at index 1. Without a hero,
        // nothing is sent.
        if (data.GetObject(0) is General hero) Cultivate(what, hero, data.GetInt(1));
    }
}

/// <summary>Trains soldiers. A third argument celebrates that they were promoted just now.</summary>
public sealed class HeroSoldierUpgradePanelService : HeroSoldierService<HeroSoldierUpgradePanel>
{
    protected override void OnPanel(HeroSoldierUpgradePanel panel) =>
        panel.On(HeroSoldierUpgradePanel.SOLDIER_UPGRADE, static data => Send(CS_SUB_MSG.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP, data));

    protected override void OnAnswer(CS_SUB_MSG what)
    {
        if (what != CS_SUB_MSG.CS_SUB_MSG_SOLDIER_TYPE_LEVEL_UP) return;
        Shown?.PlayEffect();
        Shown?.Refresh();
    }
}

/// <summary>Promotes soldiers, and goes on with those that they have become.</summary>
public sealed class HeroSoldierEvoPanelService : HeroSoldierService<HeroSoldierEvoPanel>
{
    /// <summary>
    /// A copy of the opening arguments, needed again when the answer arrives: the hero, and the
    /// soldiers' id from before the promotion.
    /// </summary>
    VarStore? about;

    protected override void OnStart(VarStore? varStore)
    {
        base.OnStart(varStore);
        about = varStore?.Clone();
    }

    protected override void OnPanel(HeroSoldierEvoPanel panel) => panel.On(HeroSoldierEvoPanel.SOLDIER_EVO, static data => Send(CS_SUB_MSG.CS_SUB_MSG_SOLDIER_EVOLUTION, data));

    protected override void OnAnswer(CS_SUB_MSG what)
    {
        if (what != CS_SUB_MSG.CS_SUB_MSG_SOLDIER_EVOLUTION || about?.GetObject(0) is not General hero) return;
        // The table is searched by the old id, and its row names what the soldiers become. Without
        // a row, the id is 0.
        var now = API.Serial.GetXmlSerializer<DSoldierEvoSer>()?.GetBySoldierLvType(about.GetInt(1))?.TargetSoldierLvType ?? 0;
        API.UIService.Close(this);
        API.UIService.Open<HeroSoldierUpgradePanelService>(VarStores.Of(hero, now, true));
    }
}

/// <summary>Changes soldiers for others that the hero knows.</summary>
public sealed class HeroSoldierChangePanelService : HeroSoldierService<HeroSoldierChangePanel>
{
    protected override void OnPanel(HeroSoldierChangePanel panel) => panel.On(HeroSoldierChangePanel.SOLDIER_CHANGE, static data => Send(CS_SUB_MSG.CS_SUB_MSG_CHANGE_SOLIDER, data));

    protected override void OnAnswer(CS_SUB_MSG what)
    {
        // Closes only on the server's answer, not on the click, so the window stays open until
        // then.
        if (what == CS_SUB_MSG.CS_SUB_MSG_CHANGE_SOLIDER) API.UIService.Close(this);
    }
}

using static Ordovan.GameLogic.Service.HeroTalentTreePanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>Teaches a hero a talent from a book. The arguments are the hero and his place for it.</summary>
public sealed class TalentTreeLearnPanelService : WindowService<TalentTreeLearnPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        // Who knows what is known once all heroes have been asked.
        API.DataService.Running<HeroTalentDataService>()?.QueryAllHeroTalentRecordData();
        Listen(EventDefine.GeneralInfoDataView_Change, _ => Shown?.Refresh());
    }

    protected override void OnPanel(TalentTreeLearnPanel panel) => panel.On(TalentTreeLearnPanel.ON_CLICK_FREE_LEARN, about =>
    {
        SendBook(CS_TALENT_BOOK_LEARN, about.GetString(0), about.GetInt(1), about.GetString(2));
        API.UIService.Close(this);
    });
}

/// <summary>Shows which talent books may come out of something. The arguments are their number and the books.</summary>
public sealed class TalentTreePreviewPanelService : WindowService<TalentTreePreviewPanel>
{
    protected override TalentTreePreviewPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigh<TalentTreePreviewPanel>(varStore);
    protected override void OnStart(VarStore? varStore) => API.DataService.Running<HeroTalentDataService>()?.QueryAllHeroTalentRecordData();
}

/// <summary>Tells of a talent book that the player has just got; the argument is its id.</summary>
public sealed class ObtainFreeTalentPanelService : WindowService<ObtainFreeTalentPanel>
{
    public override bool TakesTurns => true;

    protected override ObtainFreeTalentPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigh<ObtainFreeTalentPanel>(varStore);
}

using static Ordovan.GameLogic.Service.HeroTalentTreePanelService;

namespace Ordovan.GameLogic.Service;

/// <summary>Shows which talent books may come out of something. The arguments are their number and the books.</summary>
public sealed class TalentTreePreviewPanelService : WindowService<TalentTreePreviewPanel>
{
    protected override TalentTreePreviewPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigh<TalentTreePreviewPanel>(varStore);
}

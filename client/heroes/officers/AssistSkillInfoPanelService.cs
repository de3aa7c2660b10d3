namespace Ordovan.GameLogic.Service;

/// <summary>Shows what the job skill in the argument does.</summary>
public sealed class AssistSkillInfoPanelService : WindowService<UI.AssistSkillInfoPanel>
{
    protected override UI.AssistSkillInfoPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigh<UI.AssistSkillInfoPanel>(varStore);
}

namespace Ordovan.GameLogic.Service;

/// <summary>The service for the description of a profession's skill. The argument is the skill.</summary>
public sealed class AssistSkillInfoPanelService : WindowService<UI.AssistSkillInfoPanel>
{
    protected override UI.AssistSkillInfoPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigh<UI.AssistSkillInfoPanel>(varStore);
}

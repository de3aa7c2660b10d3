namespace Ordovan.GameLogic.Service;

/// <summary>Tells what a skill for an office does; it is the argument.</summary>
public sealed class AssistSkillInfoPanelService : WindowService<UI.AssistSkillInfoPanel>
{
    protected override UI.AssistSkillInfoPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigh<UI.AssistSkillInfoPanel>(varStore);
}

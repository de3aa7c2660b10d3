namespace Ordovan.GameLogic.Service;

/// <summary>Not in use. Started with a text.</summary>
public sealed class PropRewardPanelService : WindowService<PropRewardPanel>
{
    protected override PropRewardPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigher<PropRewardPanel>(varStore);
}

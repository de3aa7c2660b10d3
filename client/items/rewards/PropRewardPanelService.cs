namespace Ordovan.GameLogic.Service;

/// <summary>Shows a text about a reward, which is its argument. Not in use.</summary>
public sealed class PropRewardPanelService : WindowService<PropRewardPanel>
{
    protected override PropRewardPanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelHigher<PropRewardPanel>(varStore);
}

namespace Ordovan.GameLogic.Service;

/// <summary>Not in use. The window with a text about a reward, which is its argument.</summary>
public sealed class PropRewardPanelService : WindowService<PropRewardPanel>
{
    protected override PropRewardPanel? ShowPanel(VarStore? varStore) =>
        Helper.GUI.ShowPanelHigher<PropRewardPanel>(varStore);
}

namespace Ordovan.GameLogic.Service;

/// <summary>The service for the window in which the player donates medals to the alliance.</summary>
public sealed class CollectionsDonatePanelService : WindowService<CollectionsDonatePanel>
{
    /// <summary>The ID of the medal to donate.</summary>
    public sealed record Arguments(string Medal);

    protected override void OnStart(VarStore? varStore) =>
        Listen(EventDefine.MaterialInfoDataView_Change, _ => Shown?.ShowOwnedCopies());

    protected override void OnPanel(CollectionsDonatePanel panel) =>
        panel.On<string, int>(CollectionsDonatePanel.Donate, static (medal, count) =>
            Helper.Net.Send(CS_ITEM.CS_SUB_MSG_USE_DONATE_ITEM, new DonateMedals { Medal = medal, Amount = count })
        );
}

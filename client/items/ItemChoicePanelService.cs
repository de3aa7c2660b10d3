namespace Ordovan.GameLogic.Service;

/// <summary>The window in which players choose what they get for an item, such as a chest.</summary>
public sealed class ItemChoicePanelService : WindowService<ItemChoicePanel>
{
    /// <summary>The ID of the item that is used.</summary>
    public sealed record Arguments(string Item);

    const string RefreshTimer = "EQUP_DELAYUPDUI";
    const float RefreshSeconds = 0.3f;

    protected override void OnStart(VarStore? varStore) =>
        // Several items often change together, so wait a moment and update only once.
        Listen(EventDefine.MaterialInfoDataView_Change, _ =>
            Helper.Timer.CreateNormalTimer(RefreshTimer, RefreshSeconds, _ => Shown?.UpdateUI())
        );

    protected override void OnPanel(ItemChoicePanel panel) =>
        panel.On<string, int, string>(ItemChoicePanel.ON_CHOOSE, (item, amount, choice) =>
        {
            API.DataService.Running<MaterialInfoService>()?.SendUseItem(item, amount, choice);
            API.UIService.Close(this);
        });

    protected override void OnStop() => Helper.Timer.DestroyTimer(RefreshTimer);
}

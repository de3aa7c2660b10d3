namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that renames one of the player's cities. It is opened after the server has allowed a new name.
/// </summary>
public sealed class RenameCityPanelService : WindowService<RenameCityPanel>
{
    string strCityUID = "";

    protected override void OnStart(VarStore? varStore)
    {
        strCityUID = varStore?.Get<string>() ?? "";
        FollowCity(() => strCityUID);
    }

    protected override void OnPanel(RenameCityPanel panel) =>
        panel.On<string>(RenameCityPanel.CLICK_SURECHANGENAME, name =>
        {
            Helper.Net.Send(CS_CHANGENAME.CS_NAME_CHANGE, strCityUID, new WideText(name));
            API.UIService.Close(this);
        });
}

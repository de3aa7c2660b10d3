namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that renames one of the player's cities. It is opened after the server has allowed a new name.
/// </summary>
public sealed class RenameCityPanelService : WindowService<RenameCityPanel>
{
    /// <summary>The ID of the city to rename.</summary>
    public sealed record Arguments(string City);

    string strCityUID = "";

    protected override void OnStart(VarStore? varStore)
    {
        strCityUID = varStore?.Get<Arguments>()?.City ?? "";
        FollowCity(() => strCityUID);
    }

    protected override void OnPanel(RenameCityPanel panel) =>
        panel.On<string>(RenameCityPanel.CLICK_SURECHANGENAME, name =>
        {
            Helper.Net.Send(CS_CHANGENAME.CS_NAME_CHANGE, new RenameCity { City = strCityUID, Name = name });
            API.UIService.Close(this);
        });
}

namespace Ordovan.GameLogic.Service;

/// <summary>Gives one of the player's cities a new name, once the server has said that it may take one.</summary>
public sealed class RenameCityPanelService : WindowService<RenameCityPanel>
{
    public enum CS_CHANGENAME { CS_NAME_CAN_CHANGE = 0, CS_NAME_CHANGE = 1 }
    public enum SC_CHANGENAME { SC_NAME_CAN_CHANGE = 0, SC_NAME_CHANGE = 1 }

    string strCityUID = "";

    protected override void OnStart(VarStore? varStore) => strCityUID = varStore?.GetCount() > 0 ? varStore.GetString(0) : "";

    protected override void OnPanel(RenameCityPanel panel) => panel.On(RenameCityPanel.CLICK_SURECHANGENAME, data =>
    {
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_SUBCITY_NAME_CHANGE,
            VarStores.Of(CS_CHANGENAME.CS_NAME_CHANGE, strCityUID, new Wide(data.GetWideStr(0))));
        API.UIService.Close(this);
    });
}

namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class WorldSceneService
{
    /// <summary>Sends a request about a tile. Nothing raises the event for it yet.</summary>
    static void OnQueryTileInfo(VarStore? request) =>
        Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_MAP, request);

    public void SetCityNameActive(bool active)
    {
        if (mWorldCity is not null && !active)
            API.CommonUI.ClearCountdowns();
    }
}

namespace Ordovan.GameLogic.Service;

/// <summary>The service of the window with the map of the whole world, which keeps that map up to date.</summary>
public sealed class WorldMapPanelService : WindowService<WorldMapPanel>
{
    protected override void OnStart(VarStore? varStore)
    {
        WorldMapManager.Instance.AllowMousePan(false);
        ListenToAll(
            () => Shown?.ShowMarches(),
            EventDefine.March_Create,
            EventDefine.March_Update,
            EventDefine.March_Destroy
        );
        ListenToAll(
            OncePerFrame(() =>
            {
                Shown?.ShowHolders();
                RequestNationColours();
            }),
            EventDefine.Region_State_Change,
            EventDefine.Region_State_All_Change,
            EventDefine.Region_Relation_State_Change
        );
        ListenToAll(OncePerFrame(() => Shown?.UpdateLabels()), EventDefine.FogWarStateChange);
        Listen(EventDefine.ScreenSize_Change, _ => Shown?.Fit());
        Follow(RolePropertyManager.MAINCITYPOS, () => Shown?.ShowHome());
        Request(RequestNationColours);
    }

    /// <summary>Asks the server which nation holds each province.</summary>
    static void RequestNationColours() => Helper.Net.Send(AllianceOrders.CS_GUILD_STATE_REGION_COLOUR);

    protected override void OnStop()
    {
        if (API.Scene.CurSceneType == SceneType.MainScene)
            WorldMapManager.Instance.AllowMousePan(true);
    }
}

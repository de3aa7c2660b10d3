namespace Ordovan.GameLogic.Service;

/// <summary>The service of the window with the map of the whole world, which keeps that map up to date.</summary>
public sealed class WorldMapPanelService : WindowService<WorldMapPanel>
{
    // Updates that run once in the next frame, because much can change in one frame.
    readonly OnNextEnterFrameDelegate showHolders;
    readonly OnNextEnterFrameDelegate showExplored;

    public WorldMapPanelService()
    {
        showHolders = _ =>
        {
            Shown?.ShowHolders();
            RequestNationColours();
        };
        showExplored = _ => Shown?.UpdateLabels();
    }

    protected override void OnStart(VarStore? varStore)
    {
        WorldMapManager.Instance.AllowMousePan(false);
        foreach (
            var change in new EventDefine[]
            {
                EventDefine.March_Create,
                EventDefine.March_Update,
                EventDefine.March_Destroy,
            }
        )
            Listen(change, _ => Shown?.ShowMarches());
        foreach (
            var change in new EventDefine[]
            {
                EventDefine.Region_State_Change,
                EventDefine.Region_State_All_Change,
                EventDefine.Region_Relation_State_Change,
            }
        )
            Listen(change, _ => API.NextFrame.Next(showHolders));
        Listen(EventDefine.FogWarStateChange, _ => API.NextFrame.Next(showExplored));
        AtEnd(() => API.NextFrame?.Remove(showHolders));
        AtEnd(() => API.NextFrame?.Remove(showExplored));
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

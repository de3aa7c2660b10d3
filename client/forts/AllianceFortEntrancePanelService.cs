/*
 * Locks the world map onto one fort while its window is open: OnStart settles the fort's position
 * and registers RestoreMap, OnShown moves the camera and switches off map input, and RestoreMap
 * switches it on again.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that shows a fort close up. The map can't be moved while it is open. Argument: the place of any tile
/// of the fort.
/// </summary>
public sealed partial class AllianceFortEntrancePanelService : AllianceWindowService<AllianceFortEntrancePanel>
{
    int nDatax;
    int nDatay;

    static WorldMapManager? Map => WorldMapManager.Instance;

    protected override void OnStart(VarStore? varStore)
    {
        (nDatax, nDatay) = varStore?.Get<IntVector2>() ?? default;
        // Rewrites both fields through ref, so it must precede their use in FollowBuilding and
        // OnShown; without a map they keep the passed tile.
        Map?.GetBuildPosByPos(ref nDatax, ref nDatay);
        FollowBuilding(nDatax, nDatay);
        API.UIService.Close<MainPanelService>();
        AtEnd(RestoreMap);
    }

    protected override void OnShown(AllianceFortEntrancePanel panel)
    {
        if (Map is not { } map)
            return;
        map.MoveTo(nDatax, nDatay, openCard: false);
        map.AllowMousePan(false);
        map.AllowZoom(false);
        map.SetCameraDistance(RtsCameraDistance.Near);
        map.eCurMode = WorldMapManager.ClickMode.DontClick;
        map.ResetAllTileBg();
        if (map.WorldBuild.GetBuildInfo(nDatax, nDatay) is { } build)
            panel.SetTitle(build.Name);
    }

    /// <summary>
    /// Sets fixed values, since OnShown saves none; a further map setting changed there needs its
    /// counterpart here.
    /// </summary>
    static void RestoreMap()
    {
        if (Map is not { } map)
            return;
        // In other scenes the main panel stays closed and panning stays as it is.
        if (API.Scene.CurSceneType == SceneType.MainScene)
        {
            API.UIService.OpenGround<MainPanelService>();
            map.AllowMousePan(true);
        }
        map.AllowZoom(true);
        map.SetCameraDistance(RtsCameraDistance.Normal);
        map.eCurMode = WorldMapManager.ClickMode.None;
        map.ShowMarksAgain();
    }
}

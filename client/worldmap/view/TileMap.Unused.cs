/*
 * Gives the map's handlers second names, loads atlases and configs on first demand, and forwards
 * calls for fog, zoom and redrawing. Each alias shares its storage with the property behind it, so
 * assigning through either name replaces the handler for both. A loaded asset is kept for later
 * calls, while a failed load leaves nothing behind and is tried again.
 */
namespace Ordovan.GameLogic.Scene.World;

// Other names for handlers, and members that nothing calls yet.
public sealed partial class TileMap
{
    public OnClickTileHandler? SetOnClickTileHandler
    {
        get => TileClicked;
        set => TileClicked = value;
    }

    public OnClickMarchArmyHandler? SetOnClickMarchArmyHandler
    {
        get => MarchClicked;
        set => MarchClicked = value;
    }

    public OnNewGridHandler? SetMouseMovingHandler
    {
        get => Dragged;
        set => Dragged = value;
    }

    public OnNewGridHandler? SetMouseStopMovingHandler
    {
        get => DragPaused;
        set => DragPaused = value;
    }

    /// <summary>
    /// Despite its name, this handler runs when a drag ends, because it is stored in DragEnded.
    /// </summary>
    public OnClickTileHandler? SetMouseOverHandler
    {
        get => DragEnded;
        set => DragEnded = value;
    }

    readonly Dictionary<string, Atlas> customResAtlasMap = [];
    Atlas? m_CityAtlas;
    CityConfig? m_CityConfig;
    FortressConfig? m_FortressConfig;

    public UIPanel GetTouchPanel() => mTouchPanel;

    public Atlas? GetCityAtlas() => m_CityAtlas ??= GetCustomResAtlas(TileMapResDefine.CityBuilds);

    public CityConfig? GetCityConfig() =>
        m_CityConfig ??= DelegateProxy.Instance.OnLoadAsset(TileMapResDefine.CityConfig) as CityConfig;

    public FortressConfig? GetFortressConfig() =>
        m_FortressConfig ??= DelegateProxy.Instance.OnLoadAsset(TileMapResDefine.FortressConfig) as FortressConfig;

    public Atlas? GetCustomResAtlas(string? path)
    {
        if (string.IsNullOrEmpty(path))
            return null;
        if (customResAtlasMap.TryGetValue(path, out var atlas))
            return atlas;
        // The result is null if the asset isn't a SceneObject or has no Atlas. That is logged on
        // each call, as only found atlases enter the map.
        atlas = (DelegateProxy.Instance.OnLoadAsset(path) as SceneObject)?.Get<Atlas>();
        if (atlas is null)
            LogHelper.LogError("Check Res Atlas Path ", path, " Correct!");
        else
            customResAtlasMap[path] = atlas;
        return atlas;
    }

    public void FourceUpdate() => UpdateView(fource: true);

    Rect UpdateView(Vector3 point) => FindBlocksAround(point);

    public void SetWarFog(List<ushort> areaIDs, bool value, float alpha)
    {
        // ApplyWarFog follows the loop, so it is called here once for the whole list, even an
        // empty one.
        foreach (var area in areaIDs)
            SetWarFog(area, value, alpha);
        ApplyWarFog();
    }

    public void ZoomSpeed(float val)
    {
        // Without mRtsMouse the value is dropped, not remembered, so it must be set again later.
        if (mRtsMouse is not null)
            mRtsMouse.ZoomSpeed = val;
    }

    // The last argument of these functions has no effect.

    public void SetWarFog(int tileX, int tileY, bool value, float alpha) => SetFog(tileX, tileY, value);

    public void SetWarFog(ushort areaIndex, bool value, float alpha) => SetFog(areaIndex, value);
}

namespace Ordovan.GameLogic.Scene.World;

// The fog on the map, and what the player's side currently sees.
public sealed partial class TileMap
{
    WarFog? m_WarFog;

    /// <summary>Whether the fog must be drawn again. Several changes in one frame are drawn together.</summary>
    bool hasFogChanged;

    /// <summary>The layer above the fog, for everything that it doesn't hide.</summary>
    public SceneObject OverFog
    {
        get
        {
            var layer = GetCustomLayer(nameof(OverFog), LayerSetting.Fog + 1);
            layer.GetAbove<UIPanel>()!.SortingLayer = LayerSetting.GetRenderLayerName(LayerSetting.Fog);
            return layer;
        }
    }

    /// <summary>Covers a tile with fog, or uncovers it. Tiles are counted from the lower left.</summary>
    public void SetFog(int tileX, int tileY, bool value) => m_WarFog?.SetFog(tileX, tileY, value);

    /// <summary>Covers the visible tiles of an area with fog, or uncovers them.</summary>
    public void SetFog(ushort areaIndex, bool value)
    {
        if (areaIndex != 0)
            mapData.GetAreaByIndex(areaIndex)?.SetFog(value);
    }

    /// <summary>Draws the fog again after changes, at most once in each frame.</summary>
    public void ApplyWarFog() => hasFogChanged = true;

    /// <summary>
    /// Draws changes by <see cref="SetVisible"/>. They are a part of the fog's picture, so this is the same as <see
    /// cref="ApplyWarFog"/>.
    /// </summary>
    public void ApplyAreaVisibleSet() => ApplyWarFog();

    void PaintFog()
    {
        if (hasFogChanged)
            m_WarFog?.AppyFogChange();
        else
            m_WarFog?.UpdateFogLerp();
        hasFogChanged = false;
    }

    /// <summary>Sets whether the player's side currently sees a tile. Tiles are counted from the lower left.</summary>
    public void SetVisible(int tileX, int tileY, bool value) => m_WarFog?.SetVisible(tileX, tileY, value);

    /// <summary>Sets whether the player's side currently sees a tile. Tiles are counted from the upper left.</summary>
    public static void SetPosVisible(int dataX, int dataY, bool value)
    {
        if (list is [var map, ..])
            map.SetVisible(dataX, TILEMAPSIZE - 1 - dataY, value);
    }

    public void SetAreaVisible(ushort areaIndex, bool value)
    {
        if (areaIndex != 0)
            mapData.GetAreaByIndex(areaIndex)?.SetVisible(value);
    }

    /// <summary>
    /// Not in use. Returns whether a tile near the camera is covered by fog. All others count as uncovered.
    /// </summary>
    public bool GetWarFogValue(int tileX, int tileY) => m_WarFog?.GetWarFogValue(tileX, tileY) ?? false;

    /// <summary>Moves the square of fog to the middle of the view.</summary>
    public void ForceUpdateWarFog()
    {
        GetTileCoordByUIPos((int)camCenterUIPos.X, (int)camCenterUIPos.Y, out var x, out var y);
        m_WarFog?.Update(x, y, force: true);
    }
}

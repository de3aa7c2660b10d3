namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The fog over a square of 64 by 64 tiles around the camera. Each tile is covered by fog or not, and currently seen or
/// not. A texture with one pixel per tile passes this to the shader. When the camera has moved far enough, the square
/// follows it and is cleared, so its tiles have to be set again.
/// </summary>
public sealed partial class WarFog
{
    const int Side = 64;

    /// <summary>The distance in tiles from the camera to the middle of the square at which the square moves.</summary>
    const int FollowDistance = 8;

    /// <summary>The number of tiles around each clear tile in which the fog is thinner.</summary>
    const int SoftBorder = 2;

    /// <summary>The opacity of the shade over land that the player's side doesn't see.</summary>
    const float ShadeOfUnseenLand = 0.2f;

    /// <summary>The time that the shade takes to fade in or out.</summary>
    const float FadeSeconds = 1.6f;

    /// <summary>The time after the square has moved in which the shade changes at once.</summary>
    const float SecondsWithoutFading = 1;

    static readonly int mask = Shader.IdOf("_WarFog_Mask");
    static readonly int offsetTileX = Shader.IdOf("OffsetTileX");
    static readonly int offsetTileY = Shader.IdOf("OffsetTileY");

    /// <summary>The greatest opacity of the fog, up to each distance in tiles from a clear tile.</summary>
    static readonly (float Distance, float Alpha)[] opacitySteps = [(1.15f, 0.5f), (2.4f, 0.8f), (3.2f, 1)];

    readonly bool[] fogData = new bool[Side * Side];
    readonly bool[] visibleData = new bool[Side * Side];

    /// <summary>The opacity of the fog on each tile in red, and that of the shade in green.</summary>
    readonly Color[] fogAndShade = new Color[Side * Side];
    readonly Color32[] pixels = new Color32[Side * Side];

    /// <summary>The tiles whose shade is changing, with the time when this began and whether they are seen.</summary>
    readonly Dictionary<int, (float Time, bool IsVisible)> fadingTiles = [];
    readonly Texture fogTex = new(Side, Side) { Exact = true };
    readonly TileMap mTileMap;
    readonly SceneObject fogGO;
    readonly FogPicture picture;
    int offsetX;
    int offsetY;
    int mCenterX = int.MinValue / 2;
    int mCenterY = int.MinValue / 2;
    float movedAt;
    bool isPainted;

    public WarFog(TileMap tileMap)
    {
        mTileMap = tileMap;
        var layer = tileMap.GetLayer(LayerSetting.Fog)!;
        fogGO = new("WarFog", TileMap.AddTurnedPlane("WarFogScaleGo", "WarFogRotGo", layer.Transform).Transform)
        {
            Layer = Regin.UILayer,
        };
        var material = DelegateProxy.Instance.OnLoadAsset(TileMapResDefine.WarFog) as Material ?? Material.Sprites;
        picture = new(fogGO, Side, new Vector2(TileMap.tileWidth, TileMap.tileHeight) * Side, material);
        Clear();
    }

    /// <summary>Moves the square of fog to a tile and clears it, unless that tile is still near its middle.</summary>
    /// <param name="force">Whether to do this even if the tile is near the middle.</param>
    public void Update(int tileX, int tileY, bool force)
    {
        if (!force && Math.Abs(tileX - mCenterX) < FollowDistance && Math.Abs(tileY - mCenterY) < FollowDistance)
            return;
        fadingTiles.Clear();
        mCenterX = tileX;
        mCenterY = tileY;
        offsetX = tileX - Side / 2;
        offsetY = tileY - Side / 2;
        fogGO.Transform.LocalPosition = mTileMap.GetUIPosByTileCoord(tileX, tileY);
        Clear();
        Draw.SetGlobal(mask, fogTex);
        Draw.SetGlobal(offsetTileX, offsetX);
        Draw.SetGlobal(offsetTileY, offsetY);
        movedAt = Time.RealNow;
    }

    public void SetFog(int tileX, int tileY, bool val)
    {
        var cell = GetCell(tileX, tileY);
        if (cell >= 0)
            fogData[cell] = val;
    }

    /// <summary>Sets whether the player's side currently sees a tile. Tiles far from the camera are ignored.</summary>
    public void SetVisible(int tileX, int tileY, bool val)
    {
        var cell = GetCell(tileX, tileY);
        if (cell < 0 || visibleData[cell] == val)
            return;
        visibleData[cell] = val;
        fadingTiles[cell] = (Time.RealNow, val);
    }

    /// <summary>Draws the fog and the shade again.</summary>
    public void AppyFogChange()
    {
        FilterEdge();
        var hasChanged = !isPainted;
        for (var i = 0; i < pixels.Length; i++)
        {
            var pixel = fogAndShade[i].ToColor32();
            hasChanged |= pixel != pixels[i];
            pixels[i] = pixel;
        }
        // Stop if nothing has changed. While the map is moved this runs in each frame, and writing to the texture would
        // wait for the last frame to finish using it.
        if (!hasChanged)
            return;
        isPainted = true;
        fogTex.SetAll(pixels);
        fogTex.Apply();
        picture.Show(pixels);
    }

    /// <summary>
    /// Draws the fog again while something is fading. Called in each frame without other changes of the fog.
    /// </summary>
    public void UpdateFogLerp()
    {
        if (fadingTiles.Count > 0)
            AppyFogChange();
    }

    public void SetActive(bool bShow) => fogGO.SetActive(bShow);

    void Clear()
    {
        Array.Clear(fogData);
        Array.Clear(visibleData);
        for (var i = 0; i < fogAndShade.Length; i++)
            fogAndShade[i].R = 1;
    }

    /// <summary>Returns the index of a tile in the square, or -1 if it is outside.</summary>
    int GetCell(int tileX, int tileY)
    {
        var x = tileX - offsetX;
        var y = tileY - offsetY;
        return (uint)x < Side && (uint)y < Side ? x + Side * y : -1;
    }

    /// <summary>Calculates the fog and the shade of all tiles.</summary>
    void FilterEdge()
    {
        for (var i = 0; i < fogAndShade.Length; i++)
        {
            ref var pixel = ref fogAndShade[i];
            pixel.G = visibleData[i]
                ? Math.Min(pixel.G, GetFadingShade(i, 0))
                : Math.Max(pixel.G, GetFadingShade(i, ShadeOfUnseenLand));
            if (fogData[i])
                pixel.G = Math.Min(pixel.G, GetFadingShade(i, 0));
            pixel.R = fogData[i] ? 1 : 0;
        }
        for (var y = 0; y < Side; y++)
        for (var x = 0; x < Side; x++)
            if (!fogData[x + Side * y])
                Soften(x, y);
    }

    /// <summary>Makes the fog around a clear tile thinner.</summary>
    void Soften(int x, int y)
    {
        for (var dy = -SoftBorder; dy <= SoftBorder; dy++)
        for (var dx = -SoftBorder; dx <= SoftBorder; dx++)
        {
            if ((uint)(x + dx) >= Side || (uint)(y + dy) >= Side || !fogData[x + dx + Side * (y + dy)])
                continue;
            var distanceFromTile = MathF.Sqrt(dx * dx + dy * dy);
            foreach (var (distance, alpha) in opacitySteps)
            {
                if (distanceFromTile >= distance)
                    continue;
                ref var pixel = ref fogAndShade[x + dx + Side * (y + dy)];
                pixel.R = Math.Min(pixel.R, alpha);
                break;
            }
        }
    }

    /// <summary>Returns the shade of a tile while it fades to a new value.</summary>
    float GetFadingShade(int cell, float target)
    {
        if (Time.RealNow - movedAt < SecondsWithoutFading || !fadingTiles.TryGetValue(cell, out var change))
            return target;
        var progress = (Time.RealNow - change.Time) / FadeSeconds;
        if (progress < 1)
            return ShadeOfUnseenLand * (change.IsVisible ? 1 - progress : progress);
        fadingTiles.Remove(cell);
        return target;
    }
}

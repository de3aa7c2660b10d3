namespace Ordovan.GameLogic.Scene.World;

// Older names, a constructor that nothing calls, and a member that only tests need.
public sealed partial class WarFog
{
    static int updateDistance => FollowDistance;
    static int maxDis => SoftBorder;
    static float updateVisibleGap => FadeSeconds;
    static float unVisibleAreaAlpha => ShadeOfUnseenLand;
    Dictionary<int, (float Time, bool IsVisible)> updateVisibleDic => fadingTiles;
    Color[] fogAlphaData => fogAndShade;
    float lastUpdateTime => movedAt;

    /// <param name="mapWidth">Has no effect.</param>
    /// <param name="mapHeight">Has no effect.</param>
    public WarFog(int mapWidth, int mapHeight, TileMap tileMap)
        : this(tileMap) { }

    /// <summary>Returns whether a tile near the camera is covered by fog. All others count as uncovered.</summary>
    public bool GetWarFogValue(int tileX, int tileY)
    {
        var cell = GetCell(tileX, tileY);
        return cell >= 0 && fogData[cell];
    }
}

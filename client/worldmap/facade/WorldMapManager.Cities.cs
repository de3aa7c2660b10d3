namespace Ordovan.GameLogic.Scene.World;

// Functions that show buildings and effects on the map.
public sealed partial class WorldMapManager
{
    /// <summary>How far from the middle of the view flying stones are shown, in tiles.</summary>
    const int MaxStoneDistance = 40;

    /// <summary>
    /// Returns the number with which a building of this level is drawn. <see cref="MapCity"/> draws nothing above level
    /// 10, so 32 is subtracted from the levels 4 to 31. This keeps the lowest five bits, which choose the picture.
    /// </summary>
    static int GetHexConvert(int num) =>
        num switch
        {
            0 => 1,
            >= 4 and < 32 => num - 32,
            _ => num,
        };

    /// <summary>Shows a city or another building, unless it is already shown there in the same way.</summary>
    /// <param name="style">The building's style. Negative for that of its province.</param>
    public static void CreatCity(
        int posX,
        int posY,
        int cityType,
        ushort subType,
        MapBuildType mapBuildType,
        int nLevel,
        int region,
        int style
    )
    {
        var level = GetHexConvert(nLevel);
        if (style < 0)
        {
            region = -1;
            style = -1;
        }
        if (MapCity.Get(posX, posY, mapBuildType) is { } shownCity)
        {
            var looksTheSame =
                shownCity.cityType == cityType
                && shownCity.m_SubType == subType
                && shownCity.customStyleID == style
                && shownCity.level == level;
            if (looksTheSame && shownCity.IsDisplaying())
            {
                shownCity.ShowName();
                return;
            }
            shownCity.Destroy();
        }
        MapCity.New(posX, posY, cityType, subType, mapBuildType, region, style)?.Init(level);
    }

    /// <summary>Removes the picture of a building from the map.</summary>
    public static void DeleteBuild(int dataX, int dataY, MapBuildType type) =>
        MapCity.Get(dataX, dataY, type)?.Destroy();

    // ---------- effects

    public void AddEffect(DynamicEffect dynamicEffect) => mDynamicEffects?.AddEffect(dynamicEffect);

    public void RemoveEffect(DynamicEffect dynamicEffect) => mDynamicEffects?.RemoveEffect(dynamicEffect);

    public T? GetEffect<T>(string effectId)
        where T : DynamicEffect => mDynamicEffects?.GetEffect<T>(effectId);

    public void RemoveEffect<T>(string effectId)
        where T : DynamicEffect => mDynamicEffects?.RemoveEffect<T>(effectId);

    /// <summary>Shows stones that fall on the given tiles, as far as the player can see them.</summary>
    public void CreateCatapultEffect(List<IntVector2>? attackPosList)
    {
        if (API.Scene.CurSceneType != SceneType.MainScene)
            return;
        foreach (var target in attackPosList ?? [])
        {
            if (
                Math.Abs(mQueryGridPos.x - target.x) > MaxStoneDistance
                || Math.Abs(mQueryGridPos.y - target.y) > MaxStoneDistance
            )
                continue;
            if (GetTileByDataCoord(target.x, target.y) is { } tile)
                mMapEffectMgr?.ShowToneEffect(tile.localPostion, target);
        }
    }
}

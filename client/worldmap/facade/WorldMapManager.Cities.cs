namespace Ordovan.GameLogic.Scene.World;

// Functions that show buildings and effects on the map.
public sealed partial class WorldMapManager
{
    /// <summary>How far from the middle of the view flying stones are shown, in tiles.</summary>
    const int MaxStoneDistance = 40;

    /// <summary>Shows a city or another building, unless it is already shown there in the same way.</summary>
    /// <param name="style">The building's style. Negative for that of its province.</param>
    public static void ShowBuilding(
        int posX,
        int posY,
        int cityType,
        ushort subType,
        MapBuildType mapBuildType,
        int level,
        int style
    )
    {
        level = Math.Max(level, 1);
        style = Math.Max(style, -1);
        if (MapCity.Get(posX, posY) is { } shownCity)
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
        MapCity.New(posX, posY, cityType, subType, mapBuildType, style)?.Draw(level);
    }

    /// <summary>Removes the picture of a building from the map.</summary>
    public static void RemoveBuilding(int dataX, int dataY) => MapCity.Get(dataX, dataY)?.Destroy();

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

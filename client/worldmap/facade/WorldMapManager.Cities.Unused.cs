namespace Ordovan.GameLogic.Scene.World;

// Other names for members, and members that nothing calls yet.
public sealed partial class WorldMapManager
{
    /// <summary>Shows a building. The region has no effect, because the style of a building decides alone.</summary>
    public static void CreatCity(
        int posX,
        int posY,
        int cityType,
        ushort subType,
        MapBuildType mapBuildType,
        int nLevel,
        int region,
        int style
    ) => ShowBuilding(posX, posY, cityType, subType, mapBuildType, nLevel, style);

    /// <summary>
    /// Returns the number with which a building of this level was drawn. Subtracting 32 keeps the lowest five bits,
    /// which choose the picture.
    /// </summary>
    static int GetHexConvert(int num) =>
        num switch
        {
            0 => 1,
            >= 4 and < 32 => num - 32,
            _ => num,
        };

    public static void DeleteBuild(int dataX, int dataY, MapBuildType type) => RemoveBuilding(dataX, dataY);

    /// <summary>Returns the object to which a city's name and bars are attached, or null if there is none.</summary>
    public static SceneObject? GetCityInfoRootObj(int posX, int posY, MapBuildType mapBuildType)
    {
        if (MapCity.Get(posX, posY) is { } city)
            return city.GetCityInfoRoot();
        LogHelper.Log("GetCityInfoRootObj posX=", posX, ",posY=", posY);
        return null;
    }

    public void RemoveAll<T>()
        where T : DynamicEffect
    {
        foreach (var effect in mDynamicEffects?.GetEffects<T>() ?? [])
            RemoveEffect(effect);
    }
}

namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class WorldMapManager
{
    /// <summary>Returns the object to which a city's name and bars are attached.</summary>
    public static SceneObject? GetCityInfoRootObj(int posX, int posY, MapBuildType mapBuildType)
    {
        if (MapCity.Get(posX, posY, mapBuildType) is { } city)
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

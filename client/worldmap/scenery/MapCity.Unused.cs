namespace Ordovan.GameLogic.Scene.World;

// Members that nothing calls yet.
public sealed partial class MapCity
{
    const int m_MaxLevel = 10;

    /// <summary>The province whose style the building has: -1 for the province where it stands.</summary>
    public int customSubRegionID => -1;

    /// <summary>Returns the building whose middle is on this tile, or null. The type has no effect.</summary>
    public static MapCity? Get(int dataX, int dataY, MapBuildType type) => Get(dataX, dataY);

    /// <summary>Draws the building, unless the level is too high. Its lowest five bits choose the picture.</summary>
    public void Init(int level)
    {
        if (level <= m_MaxLevel)
            Draw(level & 31);
    }

    public SceneObject? GetCityInfoRoot() => tile?.GetCityInfoRoot();
}

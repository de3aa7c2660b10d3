namespace Ordovan.GameLogic.Scene.World;

/// <summary>The map's data while a player chooses a province and no scene shows the map.</summary>
public sealed class TileMapDataCreateRole
{
    RegionClass? m_RegioncClass;

    static TileMapDataCreateRole() => StaticState.OnReset(static () => INSTANCE = new());

    public static TileMapDataCreateRole INSTANCE { get; private set; } = new();

    public TileMapData? mapData { get; private set; }

    /// <summary>Prepares the map's data before a player chooses a province.</summary>
    public void StartInit()
    {
        if (mapData is not null)
            return;
        mapData = MapResInitManager.INSTANCE.GetTileMapData();
        mapData?.MappingArea2ReginClass(GetRegionClass());
    }

    public RegionClass? GetRegionClass() => m_RegioncClass ??= MapResInitManager.INSTANCE.GetRegionClass();
}

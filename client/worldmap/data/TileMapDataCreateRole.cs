namespace Ordovan.GameLogic.Scene.World;

/// <summary>The map while a role chooses its province: the same world, before its scene is open.</summary>
public sealed class TileMapDataCreateRole
{
    RegionClass? m_RegioncClass;

    static TileMapDataCreateRole() => StaticState.OnReset(static () => INSTANCE = new());

    public static TileMapDataCreateRole INSTANCE { get; private set; } = new();

    public void StartInit() => GetRegionClass();

    public RegionClass? GetRegionClass() => m_RegioncClass ??= Helper.Asset.LoadAsset<RegionClass>(TileMapResDefine.RegionClassPath);

    /// <summary>The area of a tile; 0 beyond the edge of the world.</summary>
    public ushort GetAreaAt(int x, int y) =>
        (uint)x < AreaGrid.MapSize && (uint)y < AreaGrid.MapSize ? (ushort)RegionClassSource.Realm.Grid.AreaAt(x, y) : (ushort)0;
}

namespace Ordovan.GameLogic.Scene.World;

/// <summary>The marches that the world map shows.</summary>
public sealed class MarchLogic(TileMap tileMap)
{
    readonly List<MarchObject> moving = [];

    public TileMap tileMap { get; } = tileMap;
    public Atlas? Atlas { get; set; }
    /// <summary>Marches that begin while the map is being loaded wait.</summary>
    public bool mbDelayCreateMarch { get; set; }

    public List<MarchObject> GetMovingMarchObjects() => moving;
    public void OnDelayCreateMarch() => mbDelayCreateMarch = false;
    /// <summary>Shows that armies wait on a tile for their battle.</summary>
    public void TryCreateDrawState(int nCoolCount, uint coord) { }
    public void Clear() => moving.Clear();
    public void Destroy() => Clear();
}

/// <summary>One march on the map.</summary>
public sealed class MarchObject(MarchInfo data)
{
    public MarchInfo data { get; } = data;
    /// <summary>What moves along the march's way.</summary>
    public SceneObject? follow { get; set; }
    /// <summary>The tile where it is, packed.</summary>
    public uint tileId { get; set; }
    public Vector3 WorldPos { get; set; }
    /// <summary>What is left of its way.</summary>
    public float Distance => 0;
}

/// <summary>Tells a march from everything else that can be tapped. The object above is named by the army's id, "-" and an ending.</summary>
public sealed class WorldMarchPaths : Component;

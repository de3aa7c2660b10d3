namespace Ordovan.GameLogic.Scene.World;

/// <summary>The marches that the world map shows.</summary>
public sealed class MarchLogic
{
    /// <summary>Marches that begin while the map is being loaded wait.</summary>
    public bool mbDelayCreateMarch { get; set; }
}

/// <summary>One march on the map.</summary>
public sealed class MarchObject(MarchInfo data)
{
    public MarchInfo data { get; } = data;
    public Vector3 WorldPos { get; set; }
    /// <summary>What is left of its way.</summary>
    public float Distance => 0;
}

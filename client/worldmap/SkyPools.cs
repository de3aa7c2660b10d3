using Ordovan.Core.Pools;

namespace Ordovan.GameLogic.Scene.World;

/// <summary>Clouds above the world map.</summary>
public class CloudPools : PrefabPools;

/// <summary>Birds above the world map.</summary>
public class BirdsPools : PrefabPools;

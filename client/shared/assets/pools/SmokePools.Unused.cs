namespace Ordovan.Core.Pools;

/// <summary>Not in use: the pools for copies of smoke.</summary>
public class SmokePools : PrefabPools;

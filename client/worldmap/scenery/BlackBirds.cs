namespace Ordovan.GameLogic.Scene.World;

/// <summary>A single black bird that crosses the map.</summary>
public sealed class BlackBirds(string name, BirdsPools pool)
    : BaseBirds(name, pool, life: 200, range: 4500, count: 1, scale: SkyTools.RandomBetween(0.5f, 0.8f));

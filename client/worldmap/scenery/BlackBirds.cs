namespace Ordovan.GameLogic.Scene.World;

/// <summary>A single black bird that crosses the map.</summary>
public sealed class BlackBirds(string name, BirdsPools pool)
    : BaseBirds(name, pool, 200, 4500, 1, SkyTools.RandomBetween(0.5f, 0.8f));

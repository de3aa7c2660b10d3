namespace Ordovan.GameLogic.Scene.World;

public sealed class BlackBirds(string name, BirdsPools pool)
    : BaseBirds(name, pool, 200, 4500, 1, SkyTools.RandomBetween(0.5f, 0.8f));

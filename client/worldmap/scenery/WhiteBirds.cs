namespace Ordovan.GameLogic.Scene.World;

public sealed class WhiteBirds(string name, BirdsPools pool)
    : BaseBirds(name, pool, 250, 2000, 1 + (int)SkyTools.RandomBetween(0, 3.99f), SkyTools.RandomBetween(0.3f, 0.6f));

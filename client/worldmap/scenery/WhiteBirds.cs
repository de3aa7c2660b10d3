namespace Ordovan.GameLogic.Scene.World;

/// <summary>One to four white birds that cross the map.</summary>
public sealed class WhiteBirds(string name, BirdsPools pool)
    : BaseBirds(name, pool, 250, 2000, 1 + (int)SkyTools.RandomBetween(0, 3.99f), SkyTools.RandomBetween(0.3f, 0.6f));

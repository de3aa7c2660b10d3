namespace Ordovan.GameLogic.Scene.World;

/// <summary>One to four white birds that cross the map.</summary>
public sealed class WhiteBirds(string name, BirdsPools pool)
    : BaseBirds(
        name,
        pool,
        life: 250,
        range: 2000,
        count: Random.Shared.Next(1, 5),
        scale: SkyTools.RandomBetween(0.3f, 0.6f)
    );

namespace Ordovan.GameLogic.Scene.World;

/// <summary>Birds that cross the city within a minute.</summary>
public sealed class InnerBirds(string name, BirdsPools pool, int count, float scale)
    : BaseBirds(name, pool, life: 60, range: 16, count, scale)
{
    protected override Vector2 Speed => new(0.012f, 0.005f);
}

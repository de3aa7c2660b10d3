/*
 * Takes birds from a shared pool, scatters them around this effect's own object, and gives them
 * back when the effect is disabled.
 */
namespace Ordovan.GameLogic.Scene.World;

/// <summary>One or more birds that cross the map or the city. Their pictures come from a pool.</summary>
public class BaseBirds(string name, BirdsPools pool, float life, float range, int count, float scale)
    : StaticEffectBase(name, life, range)
{
    /// <summary>
    /// Each bird uses up one offset, so count must not exceed the number of entries here.
    /// </summary>
    static readonly Vector3[] positions =
    [
        new(0, 0, 0),
        new(0.32f, 0, 0),
        new(-0.37f, 0.25f, 0),
        new(-0.16f, -0.223f, 0),
        new(-0.3f, -0.54f, 0),
    ];

    readonly List<SceneObject> birds = [];

    protected override Vector2 Speed => new(0.004f, 0.002f);

    public override void Actived()
    {
        // Birds already shown stay as they are, so a repeated call takes no more from the pool.
        if (birds.Count > 0)
            return;
        var freePositions = positions.ToList();
        for (var i = 0; i < count; i++)
        {
            // When the pool yields nothing, the birds placed so far remain.
            if (pool.PopItem(IsNew, EffectSortLayer) is not { } bird)
                return;
            var index = Random.Shared.Next(freePositions.Count);
            bird.Transform.SetParent(gameObject.Transform, keepWorld: false);
            bird.Transform.LocalPosition = freePositions[index];
            bird.Transform.LocalScale = new(scale);
            bird.Layer = gameObject.Layer;
            freePositions.RemoveAt(index);
            birds.Add(bird);
        }
    }

    public override void Disabled()
    {
        foreach (var bird in birds)
            if (bird.Alive)
                pool.PushItem(bird);
        birds.Clear();
    }
}

/*
 * Tests ray casts against colliders. Put places a collider, and CastAt sends a ray along +Z from z
 * = -10 and returns the name and distance of the hit, or an empty string. A distance is therefore
 * the z of the surface that was hit, plus 10.
 */
using System.Numerics;
using Engine;
using TestKit;
using Xunit;

public class RayTests : ErrorWatch
{
    public RayTests() => GameLoop.Boot(new EngineOptions());

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    static T Put<T>(string name, Vector3 position = default)
        where T : Collider, new()
    {
        var collider = new SceneObject(name).Add<T>();
        collider.Transform.Position = position;
        return collider;
    }

    /// <summary>
    /// Casts a ray straight ahead from 10 units in front of the screen's plane. Returns what it hits, and the distance.
    /// </summary>
    static string CastAt(float x, float y, float length = 100, int mask = -1) =>
        Rays.Cast(new(new(x, y, -10), Vector3.UnitZ), length, mask, out var hit)
            ? $"{hit.Collider.Name} {hit.Distance:0.##}"
            : "";

    [Fact]
    public void Each_shape_is_hit_where_it_is_turned_and_scaled_to()
    {
        var box = Put<BoxCollider>("box");
        box.Center = new(1, 0, 0);
        box.Size = new(2, 2, 1);
        box.Transform.LocalAngles = new(0, 0, 90); // turned like this, the box lies above its position
        // The box's local X from 0 to 2 becomes the world's Y from 0 to 4, and its local Y the
        // world's X from -1 to 1. Its depth of 4 puts the front at z = -2, so the distance is 8.
        box.Transform.LocalScale = new(2, 1, 4);
        Put<SphereCollider>("sphere", new(10, 0, 0)).Radius = 2;
        var mesh = Put<MeshCollider>("mesh", new(20, 0, 0));
        mesh.Mesh = new() { Points = [new(0, 0, 1), new(0, 2, 1), new(2, 0, 1)], Triangles = [0, 1, 2] };
        Put<PolygonCollider>("polygon", new(30, 0, 3)).Points = [new(0, 0), new(4, 0), new(4, 4), new(2, 1), new(0, 4)];

        Assert.Equal("box 8", CastAt(0, 3.9f));
        Assert.Equal("", CastAt(0, -0.1f));
        Assert.Equal("", CastAt(1.1f, 1));
        Assert.Equal("sphere 8", CastAt(10, 0));
        // This point is 2.12 from the centre: outside the radius of 2, but inside the square
        // around the sphere.
        Assert.Equal("", CastAt(11.5f, 1.5f));
        Assert.Equal("mesh 11", CastAt(20.5f, 0.5f));
        Assert.Equal("", CastAt(21.5f, 1.5f));
        Assert.Equal("polygon 13", CastAt(30.5f, 2));
        Assert.Equal("", CastAt(32, 2)); // in the notch
        // The polygon is 13 away, beyond the ray's length of 12.
        Assert.Equal("", CastAt(30.5f, 2, length: 12));
    }

    [Fact]
    public void A_ray_hits_the_nearest_object_or_the_topmost_of_equally_near_ones()
    {
        SpriteRenderer Unit(string name, int order, float z = 0)
        {
            // The sprite sits on the collider's own object, and its sorting order decides between
            // equal distances.
            var picture = Put<BoxCollider>(name, new(0, 0, z)).Owner.Add<SpriteRenderer>();
            picture.SortingOrder = order;
            return picture;
        }
        Unit("below", order: 1);
        var above = Unit("above", order: 5);
        Unit("between", order: 3);
        // All three boxes have their front at z = -0.5, so the highest order wins.
        Assert.Equal("above 9.5", CastAt(0, 0));
        above.Owner.SetActive(false);
        Assert.Equal("between 9.5", CastAt(0, 0));
        // A nearer box wins despite its lower order, unless the mask leaves out its layer.
        Unit("near", order: 0, z: -2).Owner.Layer = Layers.Of("March");
        Assert.Equal("near 7.5", CastAt(0, 0));
        Assert.Equal("between 9.5", CastAt(0, 0, mask: Layers.Mask("Default")));
    }
}

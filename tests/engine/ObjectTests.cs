/*
 * Tests scene objects: their angles, parents, copies and the rectangle of canvas parts. The
 * expected numbers rest on +Z as forward and on angles in degrees. The tests work on objects
 * directly and never step the loop, so what they check must hold as soon as a call returns.
 */
using System.Numerics;
using Engine;
using TestKit;
using Xunit;

public class ObjectTests : ErrorWatch
{
    public ObjectTests() => GameLoop.Boot(new EngineOptions());

    public override void Dispose()
    {
        GameLoop.Close();
        base.Dispose();
    }

    /// <summary>
    /// A turn of 90 about X points forward down, and 90 about Y points it to +X. In the last case,
    /// Y is sin 22 = 0.3746, and X and Z are each cos 22 × sin 45 = 0.6556.
    /// </summary>
    [Theory]
    [InlineData(90, 0, 0, 0, -1, 0)]
    [InlineData(0, 90, 0, 1, 0, 0)]
    [InlineData(-22, 45, 0, 0.6556f, 0.3746f, 0.6556f)]
    public void Angles_turn_the_forward_direction(
        float x,
        float y,
        float z,
        float forwardX,
        float forwardY,
        float forwardZ
    )
    {
        var turn = Space.FromAngles(new(x, y, z));
        var forward = Vector3.Transform(Vector3.UnitZ, turn);
        Assert.True(Vector3.Distance(forward, new(forwardX, forwardY, forwardZ)) < 1e-3f, $"{forward}");
        // Angles come back in the range from 0 to 360, so -22 is expected as 338.
        Assert.True(
            Vector3.Distance(Space.ToAngles(turn), new((x + 360) % 360, y, z)) < 0.1f,
            $"{Space.ToAngles(turn)}"
        );
        // Only the direction is compared, since a direction alone does not fix the roll.
        Assert.True(Vector3.Distance(Vector3.Transform(Vector3.UnitZ, Space.Looking(forward)), forward) < 1e-3f);
    }

    [Fact]
    public void A_new_parent_keeps_the_world_place_or_the_local_one()
    {
        var holder = new SceneObject("holder").Transform;
        holder.Position = new(10, 0, 0);
        holder.LocalAngles = new(0, 90, 0);
        holder.LocalScale = new(2, 2, 2);
        var child = new SceneObject("child").Transform;
        // The child lies 4 behind the holder on Z. The holder's turn maps its local X to the
        // world's -Z and its scale doubles lengths, so the local place is (2, 0, 0).
        child.Position = new(10, 0, -4);
        child.SetParent(holder);
        Assert.True(
            Vector3.Distance(child.Position, new(10, 0, -4)) < 1e-4f
                && Vector3.Distance(child.LocalPosition, new(2, 0, 0)) < 1e-4f,
            $"{child.LocalPosition}"
        );
        holder.Position = default;
        Assert.True(Vector3.Distance(child.Position, new(0, 0, -4)) < 1e-4f);
        // Without keepWorld, the local place (2, 0, 0) stays and becomes the world place.
        child.SetParent(null, keepWorld: false);
        Assert.True(Vector3.Distance(child.Position, new(2, 0, 0)) < 1e-4f);
        Assert.Throws<InvalidOperationException>(() => holder.SetParent(holder));
    }

    class Link : Component
    {
        [Saved]
        public SceneObject? Inside,
            Outside;

        [Saved]
        public List<Component> Parts = [];

        [Saved]
        public int[] Numbers { get; set; } = [];
        /// <summary>
        /// Has no Saved attribute, so a copy starts with 0 instead of the source's 5.
        /// </summary>
        public int Running;
        public static readonly List<int> SeenWhenCreated = [];

        protected override void WhenCreated() => SeenWhenCreated.Add(Numbers.Length);
    }

    [Fact]
    public void A_copy_has_its_own_links_and_values_before_it_wakes()
    {
        var outside = new SceneObject("outside");
        var root = new SceneObject("root");
        var deep = new SceneObject("deep", new SceneObject("middle", root.Transform).Transform);
        deep.Transform.LocalPosition = new(1, 2, 3);
        var link = root.Add<Link>();
        link.Inside = deep;
        link.Outside = outside;
        link.Numbers = [1, 2];
        link.Running = 5;
        link.Parts.Add(deep.Add<Link>());

        // Drops the entries of the source's own links, which were created before they had numbers.
        Link.SeenWhenCreated.Clear();
        var copy = EngineObject.Copy(link);
        Assert.Equal(("root(Clone)", 0, 2), (copy.Name, copy.Running, copy.Numbers.Length));
        // Links to objects outside the copied tree stay as they are, while links into it lead to
        // the copied counterparts.
        Assert.Same(outside, copy.Outside);
        Assert.Same(copy.Transform.Find("middle/deep")!.Owner, copy.Inside);
        Assert.Same(copy.Inside!.Get<Link>(), copy.Parts.Single());
        Assert.Equal(new(1, 2, 3), copy.Inside.Transform.LocalPosition);
        Assert.NotSame(link.Numbers, copy.Numbers);
        // The root's link wakes before the deeper one, and each already has its copied numbers: 2
        // for the root, 0 for the other.
        Assert.Equal([2, 0], Link.SeenWhenCreated);
        EngineObject.Copy(link.Owner, outside.Transform);
        Assert.Equal("root(Clone)", outside.Transform[0].Name);
    }

    class Part : CanvasPart;

    [Fact]
    public void A_canvas_part_brings_its_rectangle()
    {
        var plain = new SceneObject("plain");
        var child = new SceneObject("child", plain.Transform);
        // The child is made first, to show that parent and child still find each other once the
        // parent has a CanvasRect.
        plain.Add<Part>();
        Assert.IsType<CanvasRect>(plain.Transform);
        Assert.Same(plain.Transform, child.Transform.Parent);
        Assert.Same(child.Transform, plain.Transform.Find("child"));
        Assert.IsType<CanvasRect>(new SceneObject("below", plain.Transform).Transform);
    }
}

/*
 * Draws the particles of its object as rotated, tinted quads in a canvas mesh. WhenFrame advances
 * the simulation by real time and marks the mesh, and Fill rebuilds the quads from the current
 * particles. Both reach the simulation through the Particles property, which finds or adds that
 * component on first use and keeps it.
 */
using System.Numerics;

namespace Engine;

/// <summary>A graphic that draws the particles of its object on a canvas.</summary>
public class CanvasParticles : Graphic
{
    /// <summary>
    /// The longest time by which particles move in one frame. After a delay they continue from where they were.
    /// </summary>
    const float MaxStepSeconds = 0.1f;

    Particles? particles;
    int drawnParticles;

    public CanvasParticles() => TouchTarget = false;

    public Particles Particles => particles ??= Find();
    public override Texture? MainTexture => Particles.Sprite?.Texture;

    protected internal override void WhenFrame()
    {
        Particles.Advance(Math.Min(Time.RealDelta, MaxStepSeconds));
        // Redraw also if the particles were cleared since the last frame.
        if (drawnParticles + Particles.Living > 0)
            MarkMesh();
        // Stored after the check above, so when 5 particles drop to 0, 5 + 0 still rebuilds the
        // mesh once, now empty; the next frame has 0 + 0 and leaves it alone.
        drawnParticles = Particles.Living;
    }

    protected internal override bool Mirrored => true;

    protected override void Fill(MeshBuilder mesh)
    {
        foreach (ref readonly var particle in Particles.All)
        {
            var (sin, cos) = MathF.SinCos(particle.Angle * MathF.PI / 180);
            // Half edges of the quad, turned by an angle in degrees: size 2 at 90 degrees gives x
            // = (0, 1, 0) and y = (-1, 0, 0).
            var x = new Vector3(cos, sin, 0) * (particle.Size / 2);
            var y = new Vector3(-sin, cos, 0) * (particle.Size / 2);
            var uv = Particles.UvOf(particle);
            var color = new Color(
                particle.Color.R * Color.R,
                particle.Color.G * Color.G,
                particle.Color.B * Color.B,
                particle.Color.A * Color.A
            ).ToColor32();
            // Unrotated, the corners run bottom left, top left, top right, bottom right; positions
            // and Uv must keep the same order.
            mesh.AddQuad(
                new()
                {
                    Position = particle.Position - x - y,
                    Uv = new(uv.X, uv.Y),
                    Color = color,
                },
                new()
                {
                    Position = particle.Position - x + y,
                    Uv = new(uv.X, uv.Y + uv.Height),
                    Color = color,
                },
                new()
                {
                    Position = particle.Position + x + y,
                    Uv = new(uv.X + uv.Width, uv.Y + uv.Height),
                    Color = color,
                },
                new()
                {
                    Position = particle.Position + x - y,
                    Uv = new(uv.X + uv.Width, uv.Y),
                    Color = color,
                }
            );
        }
    }

    Particles Find()
    {
        var found = Owner.Get<Particles>() ?? Owner.Add<Particles>();
        found.Driven = true;
        return found;
    }
}

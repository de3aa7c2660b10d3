using System.Numerics;

namespace Engine;

/// <summary>
/// How particles are created and how they change. Each <see cref="Vector2"/> is a minimum and a maximum, except for
/// <see cref="Pull"/>. Lengths are in units of the object.
/// </summary>
public sealed class ParticleStyle
{
    /// <summary>The number of new particles per second.</summary>
    public float Rate;

    /// <summary>The number of particles that are created together at the start of each round.</summary>
    public int Burst;

    /// <summary>The length of one round in seconds.</summary>
    public float Duration = 1;

    public bool Loop;

    public Vector2 Life = Vector2.One;

    /// <summary>The distance from the middle within which particles are created.</summary>
    public float Radius;

    /// <summary>The direction of flight in degrees, from the x axis towards the y axis.</summary>
    public float Direction = 90;

    /// <summary>The maximum deviation from the direction to either side, in degrees.</summary>
    public float Spread = 180;

    public Vector2 Speed;

    /// <summary>The change of speed per second, along the x axis and the y axis.</summary>
    public Vector2 Pull;

    /// <summary>The size of a new particle. Until its end it changes by the factor <see cref="EndSize"/>.</summary>
    public Vector2 Size = Vector2.One;

    public float EndSize = 1;

    /// <summary>The initial angle in degrees.</summary>
    public Vector2 Turn;

    /// <summary>The rotation in degrees per second.</summary>
    public Vector2 Spin;

    /// <summary>The colours during the lifetime, at positions from 0 to 1 in ascending order.</summary>
    public (float At, Color Color)[] Colors = [];

    // The number of animation pictures in the texture, across and down, and how often the animation plays in a
    // lifetime.
    public int TilesAcross = 1;
    public int TilesDown = 1;

    public float Cycles = 1;
}

using System.Numerics;
namespace Engine;

/// <summary>How particles are born and what becomes of them. Pairs are the least and the most; lengths are units of the object.</summary>
public sealed class ParticleStyle
{
    /// <summary>Born in each second while it plays.</summary>
    public float Rate;
    /// <summary>Born all at once when it starts, and at each new round.</summary>
    public int Burst;
    /// <summary>Seconds of one round.</summary>
    public float Duration = 1;
    public bool Loop;

    public Vector2 Life = Vector2.One;
    /// <summary>Born within this distance of the middle.</summary>
    public float Radius;
    /// <summary>Degrees from the x axis towards the y axis, and how far to either side of it they may fly.</summary>
    public float Direction = 90, Spread = 180;
    public Vector2 Speed;
    /// <summary>Added to the speed in each second.</summary>
    public Vector2 Pull;
    /// <summary>At birth, and at the end of the life as a part of that.</summary>
    public Vector2 Size = Vector2.One;
    public float EndSize = 1;
    /// <summary>Degrees, at birth and in each second.</summary>
    public Vector2 Turn, Spin;
    /// <summary>Colours at parts of the life, from 0 to 1 in ascending order.</summary>
    public (float At, Color Color)[] Colors = [];

    /// <summary>Pictures in the texture, across and down, shown one after another, so many times in a life.</summary>
    public int TilesAcross = 1, TilesDown = 1;
    public float Cycles = 1;
}

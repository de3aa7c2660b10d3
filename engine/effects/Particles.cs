using System.Numerics;

namespace Engine;

/// <summary>One particle of an effect.</summary>
public struct Particle
{
    // Position and speed are in units of the object, or of the world if InWorld is set. The speed is per second.
    public Vector3 Position;
    public Vector3 Speed;

    /// <summary>The angle in degrees.</summary>
    public float Angle;

    /// <summary>The rotation in degrees per second.</summary>
    public float Spin;

    public float Size;
    public float StartSize;
    public Color Color;

    /// <summary>The remaining lifetime in seconds.</summary>
    public float RemainingSeconds;

    /// <summary>The whole lifetime in seconds.</summary>
    public float TotalSeconds;

    /// <summary>The part of the lifetime that is over, from 0 to 1.</summary>
    public readonly float Age => 1 - RemainingSeconds / TotalSeconds;
}

/// <summary>
/// Many small moving pictures, such as sparks, dust or smoke. Starts to play whenever its object is enabled.
/// </summary>
public sealed class Particles : Renderer
{
    const int MaxParticles = 14_000;

    Particle[] all = [];
    float toEmit;
    int maxCount = 1000;
    Vector3 min;
    Vector3 max;

    [Saved]
    public ParticleStyle Style { get; set; } = new();

    /// <summary>The sprite of a particle, or null to use the texture of the material.</summary>
    [Saved]
    public Sprite? Sprite { get; set; }

    [Saved]
    public int Max
    {
        get => maxCount;
        set => maxCount = Math.Clamp(value, 0, MaxParticles);
    }

    /// <summary>Whether particles stay in place when their object moves on.</summary>
    [Saved]
    public bool InWorld { get; set; }

    /// <summary>Whether another component, such as a canvas graphic, updates and draws the particles.</summary>
    [Saved]
    public bool Driven { get; set; }

    public bool Playing { get; private set; }

    /// <summary>
    /// Seconds since the start of this round. While particles are created, setting it to 0 starts a new round.
    /// </summary>
    public float Clock { get; set; }

    public int Living { get; private set; }
    public ReadOnlySpan<Particle> All => all.AsSpan(0, Living);

    public override Bounds Bounds =>
        InWorld ? new((min + max) / 2, (max - min) / 2) : Bounding.Box(min, max, Transform.ToWorld);

    /// <summary>Continues to create particles, or starts a new round if the last one has ended.</summary>
    public void Play()
    {
        if (!Playing && Clock >= Style.Duration)
            Clock = 0;
        Playing = true;
    }

    /// <summary>Creates no more particles. The existing ones live on.</summary>
    public void Stop() => Playing = false;

    /// <summary>
    /// Creates this many particles immediately, at the current position of the object. Stops when there are <see
    /// cref="Max"/> particles.
    /// </summary>
    public void Burst(int count)
    {
        for (; count > 0 && Living < maxCount; count--)
            Add();
    }

    public void Clear()
    {
        Living = 0;
        toEmit = 0;
    }

    public void Advance(float seconds)
    {
        Age(seconds);
        if (Playing)
            Emit(seconds);
        UpdateBounds();
    }

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        Clear();
        Clock = 0;
        Playing = true;
    }

    protected internal override void WhenFrame()
    {
        if (!Driven)
            Advance(Time.Delta);
    }

    /// <summary>Returns the part of the texture that a particle shows at its age.</summary>
    public Rect UvOf(in Particle particle)
    {
        var spriteUv = Sprite?.Uv ?? new(0, 0, 1, 1);
        var count = Style.TilesAcross * Style.TilesDown;
        if (count <= 1)
            return spriteUv;
        var cycles = particle.Age * Style.Cycles;
        var tile = Math.Min(count - 1, (int)((cycles - MathF.Floor(cycles)) * count));
        var width = spriteUv.Width / Style.TilesAcross;
        var height = spriteUv.Height / Style.TilesDown;
        return new(
            spriteUv.X + tile % Style.TilesAcross * width,
            spriteUv.Y + spriteUv.Height - (tile / Style.TilesAcross + 1) * height,
            width,
            height
        );
    }

    private protected override bool AddTriangles(DrawStream stream)
    {
        if (Driven || Living == 0 || !IsInView(stream, out var material, out var key))
            return false;
        var toWorld = Transform.ToWorld;
        var cameraRotation = stream.Camera!.Transform.Rotation;
        var right = Vector3.Transform(Vector3.UnitX, cameraRotation);
        var up = Vector3.Transform(Vector3.UnitY, cameraRotation);
        var scale = InWorld ? 1 : toWorld.X.AsVector3().Length();
        var corners = stream.AddQuads(key, material, Sprite?.Texture, Living, this);
        for (var i = 0; i < Living; i++)
        {
            ref readonly var particle = ref all[i];
            var position = (InWorld ? particle.Position : Vector3.Transform(particle.Position, toWorld)) - stream.Eye;
            var (sin, cos) = MathF.SinCos(particle.Angle * MathF.PI / 180);
            var x = (right * cos + up * sin) * (particle.Size * scale / 2);
            var y = (up * cos - right * sin) * (particle.Size * scale / 2);
            var uv = UvOf(particle);
            var color = particle.Color.ToColor32();
            var quad = corners.Slice(i * Quad.Corners, Quad.Corners);
            quad[0].Set(position - x - y, uv.X, uv.Y, color);
            quad[1].Set(position - x + y, uv.X, uv.Y + uv.Height, color);
            quad[2].Set(position + x + y, uv.X + uv.Width, uv.Y + uv.Height, color);
            quad[3].Set(position + x - y, uv.X + uv.Width, uv.Y, color);
        }
        return true;
    }

    void Age(float seconds)
    {
        var livingCount = 0;
        for (var i = 0; i < Living; i++)
        {
            ref var particle = ref all[i];
            particle.RemainingSeconds -= seconds;
            if (particle.RemainingSeconds <= 0)
                continue;
            particle.Speed += new Vector3(Style.Pull, 0) * seconds;
            particle.Position += particle.Speed * seconds;
            particle.Angle += particle.Spin * seconds;
            particle.Size = particle.StartSize * (1 + (Style.EndSize - 1) * particle.Age);
            particle.Color = Colors.OfGradient(Style.Colors, particle.Age);
            all[livingCount++] = particle;
        }
        Living = livingCount;
    }

    void Emit(float seconds)
    {
        if (Clock <= 0)
            toEmit += Style.Burst;
        Clock += seconds;
        toEmit += Style.Rate * seconds;
        for (; toEmit >= 1 && Living < maxCount; toEmit--)
            Add();
        toEmit = Math.Min(toEmit, 1);
        if (Clock < Style.Duration)
            return;
        if (Style.Loop)
            Clock = 0;
        else
            Playing = false;
    }

    void Add()
    {
        if (Living == all.Length)
            Array.Resize(ref all, Math.Min(maxCount, Math.Max(16, Living * 2)));
        var life = Math.Max(0.001f, Between(Style.Life));
        var size = Between(Style.Size);
        var (sin, cos) = MathF.SinCos(
            (Style.Direction + (GameLoop.Random.NextSingle() * 2 - 1) * Style.Spread) * MathF.PI / 180
        );
        var (offsetSin, offsetCos) = MathF.SinCos(GameLoop.Random.NextSingle() * MathF.Tau);
        var position = new Vector3(offsetCos, offsetSin, 0) * (Style.Radius * MathF.Sqrt(GameLoop.Random.NextSingle()));
        var speed = new Vector3(cos, sin, 0) * Between(Style.Speed);
        if (InWorld)
            (position, speed) = (Transform.PointToWorld(position), Vector3.TransformNormal(speed, Transform.ToWorld));
        all[Living++] = new()
        {
            Position = position,
            Speed = speed,
            Angle = Between(Style.Turn),
            Spin = Between(Style.Spin),
            Size = size,
            StartSize = size,
            Color = Colors.OfGradient(Style.Colors, position: 0),
            RemainingSeconds = life,
            TotalSeconds = life,
        };
    }

    static float Between(Vector2 range) => range.X + (range.Y - range.X) * GameLoop.Random.NextSingle();

    void UpdateBounds()
    {
        (min, max) = (new(float.MaxValue), new(float.MinValue));
        foreach (ref readonly var particle in All)
            (min, max) = (
                Vector3.Min(min, particle.Position - new Vector3(particle.Size)),
                Vector3.Max(max, particle.Position + new Vector3(particle.Size))
            );
        if (Living == 0)
            (min, max) = (default, default);
    }
}

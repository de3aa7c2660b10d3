using System.Numerics;

namespace Engine;

/// <summary>A shader with its values. Objects with the same material and texture can be drawn in one call.</summary>
public sealed class Material : EngineObject
{
    /// <summary>
    /// The default for <see cref="Queue"/>. Within a sorting layer and order, materials with a higher queue are drawn
    /// later.
    /// </summary>
    public const int DefaultQueue = 3000;

    static readonly int mainTexture = Shader.IdOf("_MainTex");
    static readonly int color = Shader.IdOf("_Color");
    static readonly Dictionary<string, Material> standard = [];
    readonly SmallMap<Vector4> numbers = new();
    readonly SmallMap<Texture?> textures = new();
    Shader shader;

    public Material(Shader shader) => this.shader = shader ?? Missing();

    public Material(Material source)
    {
        shader = source.shader;
        Queue = source.Queue;
        Name = source.Name;
        numbers.CopyFrom(source.numbers);
        textures.CopyFrom(source.textures);
    }

    /// <summary>The default material of sprites, meshes and lines.</summary>
    public static Material Sprites => sprites ??= Standard("Sprites/Default");

    static Material? sprites;

    /// <summary>Returns a shared material with the default values of a shader. Copy it before changing it.</summary>
    public static Material Standard(string shader)
    {
        if (!standard.TryGetValue(shader, out var material))
            standard[shader] = material = new(Engine.Shader.Named(shader)!) { Name = shader };
        return material;
    }

    public Shader Shader
    {
        get => shader;
        set
        {
            shader = value ?? Missing();
            Version++;
        }
    }
    public Texture? Main
    {
        get => GetTexture(mainTexture);
        set => Set(mainTexture, value);
    }
    public Color Color
    {
        get
        {
            var v = Get(color);
            return new(v.X, v.Y, v.Z, v.W);
        }
        set => Set(color, new Vector4(value.R, value.G, value.B, value.A));
    }
    public int Queue { get; set; } = DefaultQueue;

    /// <summary>A number that grows with each change.</summary>
    internal int Version { get; private set; }

    public void Set(int id, float value) => Set(id, new Vector4(value, 0, 0, 0));

    public void Set(int id, Vector4 value)
    {
        if (numbers.Find(id, out var old) && old == value)
            return;
        numbers.Set(id, value);
        Version++;
    }

    public void Set(int id, Texture? value)
    {
        textures.Set(id, value);
        Version++;
    }

    public Texture? GetTexture(int id) => textures.Find(id, out var texture) ? texture : null;

    /// <summary>Whether a switch is on. In the code of the shader, a switch is a <c>uniform bool</c>.</summary>
    public bool this[string keyword]
    {
        get => numbers.Find(Shader.IdOf(keyword), out var v) && v.X != 0;
        set => Set(Shader.IdOf(keyword), value ? 1 : 0);
    }

    /// <summary>Returns the value of this material, or the shader's default.</summary>
    Vector4 Get(int id)
    {
        if (numbers.Find(id, out var value))
            return value;
        foreach (var property in shader.Properties)
            if (property.Id == id)
                return property.Default;
        return default;
    }

    internal bool Find(int id, out Vector4 value) => numbers.Find(id, out value);

    internal bool Find(int id, out Texture? value) => textures.Find(id, out value);

    internal static void ForgetShared()
    {
        sprites = null;
        standard.Clear();
    }

    static Shader Missing()
    {
        Log.Error("A material was made without a shader.");
        return Shader.Named("Missing")!;
    }

    protected internal override EngineObject CopyAsset() => new Material(this);

    // ---------- not in use

    /// <summary>Returns whether the shader has a property.</summary>
    public bool Has(int id) => Array.Exists(shader.Properties, property => property.Id == id);

    public float GetFloat(int id) => Get(id).X;
}

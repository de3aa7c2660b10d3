namespace Engine;

/// <summary>
/// A fragment shader in GLSL. Its uniforms are the properties of its materials, and a <c>uniform bool</c> is a switch.
/// The files are in content/shaders. Prelude.glsl there declares what all of them can use.
/// </summary>
public sealed class Shader : EngineObject
{
    static readonly Dictionary<string, int> ids = [];
    static readonly Dictionary<string, Shader> shadersByName = [];
    int handle;
    int era;

    /// <param name="source">The code of the shader. It is appended to the prelude, so it begins with its
    /// uniforms.</param>
    public Shader(string name, string source) => (Name, Source, Properties) = (name, source, ShaderProperty.In(source));

    internal string Source { get; }
    internal ShaderProperty[] Properties { get; }
    internal int Handle
    {
        get
        {
            if (handle == 0 || era != Painter.Era)
                (handle, era) = (Painter.Graphics.MakeShader(Name, Source), Painter.Era);
            return handle;
        }
    }

    /// <summary>The names of all shaders that come with the game.</summary>
    public static IEnumerable<string> Names => ShaderFiles.Names;

    /// <summary>Returns the id of a property name, which is the same for all shaders.</summary>
    public static int IdOf(string property)
    {
        lock (ids)
        {
            if (!ids.TryGetValue(property, out var id))
                ids[property] = id = ids.Count + 1;
            return id;
        }
    }

    /// <summary>
    /// Returns a shader that comes with the game, by its path below content/shaders without extension. Null if there is
    /// none.
    /// </summary>
    public static Shader? Named(string name)
    {
        lock (shadersByName)
        {
            if (shadersByName.TryGetValue(name, out var shader))
                return shader;
            return ShaderFiles.Read(name) is { } source ? shadersByName[name] = new(name, source) : null;
        }
    }
}

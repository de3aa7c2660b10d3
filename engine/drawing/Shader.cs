using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
namespace Engine;

/// <summary>
/// A fragment shader in GLSL. Its uniforms are the properties of its materials; a switch word is a <c>uniform bool</c>.
/// The files stand in content/shaders, and what they may read stands in Prelude.glsl there.
/// </summary>
public sealed class Shader : EngineObject
{
    static readonly Dictionary<string, int> ids = [];
    static readonly Dictionary<string, Shader> known = [];
    int handle, era;

    /// <param name="source">Stands behind the prelude, so it begins with its uniforms.</param>
    public Shader(string name, string source) => (Name, Source, Properties) = (name, source, ShaderProperty.In(source));

    internal string Source { get; }
    internal ShaderProperty[] Properties { get; }
    internal int Handle
    {
        get
        {
            if (handle == 0 || era != Painter.Era) (handle, era) = (Painter.Graphics.MakeShader(Name, Source), Painter.Era);
            return handle;
        }
    }

    /// <summary>All shaders that come with the game.</summary>
    public static IEnumerable<string> Names => ShaderFiles.Names;

    /// <summary>The number that stands for a property's name, the same for all shaders.</summary>
    public static int IdOf(string property)
    {
        lock (ids)
        {
            if (!ids.TryGetValue(property, out var id)) ids[property] = id = ids.Count + 1;
            return id;
        }
    }

    /// <summary>A shader that comes with the game, by its path below content/shaders without extension.</summary>
    public static Shader? Named(string name)
    {
        lock (known)
        {
            if (known.TryGetValue(name, out var shader)) return shader;
            return ShaderFiles.Read(name) is { } source ? known[name] = new(name, source) : null;
        }
    }
}

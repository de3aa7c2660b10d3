using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
namespace Engine;

enum PropertyKind { Number, Matrix, Texture }

/// <summary>A value that materials can set. Its start value is the one written behind the uniform.</summary>
readonly record struct ShaderProperty(int Id, string Name, string Type, Vector4 Start)
{
    public PropertyKind Kind => Type == "sampler2D" ? PropertyKind.Texture : Type == "mat4" ? PropertyKind.Matrix : PropertyKind.Number;
}

/// <summary>
/// A fragment shader in GLSL. Its uniforms are the properties of its materials; a switch word is a <c>uniform bool</c>.
/// The files stand in content/shaders, and what they may read stands in Prelude.glsl there.
/// </summary>
public sealed partial class Shader : EngineObject
{
    static readonly Dictionary<string, int> ids = [];
    static readonly Dictionary<string, Shader> known = [];
    int handle, era;

    internal Shader(string name, string source)
    {
        (Name, Source) = (name, source);
        Properties = [.. Uniform().Matches(source).Select(m => new ShaderProperty(IdOf(m.Groups[2].Value), m.Groups[2].Value, m.Groups[1].Value, Start(m.Groups[3].Value)))];
    }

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

    static Vector4 Start(string text)
    {
        Span<float> v = [0, 0, 0, 0];
        var numbers = Number().Matches(text);
        for (var i = 0; i < v.Length && numbers.Count > 0; i++)             // vec4(1) means 1, 1, 1, 1
            v[i] = float.Parse(numbers[Math.Min(i, numbers.Count - 1)].ValueSpan, CultureInfo.InvariantCulture);
        return text.Contains("true") ? new(1) : new(v);
    }

    [GeneratedRegex(@"^\s*uniform\s+(\w+)\s+(\w+)\s*(?:=\s*(?:vec\d\s*\()?([^;]*))?;", RegexOptions.Multiline)]
    private static partial Regex Uniform();
    [GeneratedRegex(@"-?\d*\.?\d+")]
    private static partial Regex Number();
}

/// <summary>The shader texts, which are part of the program.</summary>
static class ShaderFiles
{
    public static string Prelude => Read("Prelude")!;

    public static IEnumerable<string> Names => typeof(ShaderFiles).Assembly.GetManifestResourceNames()
        .Where(n => n.StartsWith("shaders/") && n.EndsWith(".glsl")).Select(n => n["shaders/".Length..^".glsl".Length]).Where(n => n != "Prelude");

    public static string? Read(string name)
    {
        using var stream = typeof(ShaderFiles).Assembly.GetManifestResourceStream($"shaders/{name}.glsl");
        if (stream == null) return null;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}

using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
namespace Engine;

enum PropertyKind { Number, Matrix, Texture }

/// <summary>A value that materials can set. It starts as what stands behind the uniform in the shader's text.</summary>
readonly partial record struct ShaderProperty(int Id, string Name, string Type, Vector4 Start)
{
    public PropertyKind Kind => Type switch { "sampler2D" => PropertyKind.Texture, "mat4" => PropertyKind.Matrix, _ => PropertyKind.Number };

    public static ShaderProperty[] In(string source) =>
        [.. Uniform().Matches(source).Select(m => new ShaderProperty(Shader.IdOf(m.Groups[2].Value), m.Groups[2].Value, m.Groups[1].Value, Parse(m.Groups[3].Value)))];

    static Vector4 Parse(string start)
    {
        if (start.Trim() == "true") return new(1);
        Span<float> v = [0, 0, 0, 0];
        var numbers = Number().Matches(start);
        for (var i = 0; i < v.Length && numbers.Count > 0; i++)             // vec4(1) means 1, 1, 1, 1
            v[i] = float.Parse(numbers[Math.Min(i, numbers.Count - 1)].ValueSpan, CultureInfo.InvariantCulture);
        return new(v);
    }

    [GeneratedRegex(@"^\s*uniform\s+(\w+)\s+(\w+)\s*(?:=\s*(?:vec\d\s*\()?([^;]*))?;", RegexOptions.Multiline)]
    private static partial Regex Uniform();
    [GeneratedRegex(@"-?\d*\.?\d+")]
    private static partial Regex Number();
}

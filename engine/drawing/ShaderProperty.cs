using System.Globalization;
using System.Numerics;

namespace Engine;

enum PropertyKind
{
    Number,
    Matrix,
    Texture,
}

/// <summary>
/// A value that materials can set. Its default is the initial value of the uniform in the shader's code.
/// </summary>
sealed record ShaderProperty(int Id, string Name, string Type, Vector4 Start)
{
    const string UniformKeyword = "uniform ";

    public PropertyKind Kind =>
        Type switch
        {
            "sampler2D" => PropertyKind.Texture,
            "mat4" => PropertyKind.Matrix,
            _ => PropertyKind.Number,
        };

    /// <summary>Whether this is a switch. Each combination of switches is compiled to a program of its own.</summary>
    public bool IsSwitch => Type == "bool";

    /// <summary>
    /// Finds the properties in a shader's code. Each must be on a line of its own, as in <c>uniform vec4 _Color =
    /// vec4(1);</c>
    /// </summary>
    public static ShaderProperty[] In(string source)
    {
        var found = new List<ShaderProperty>();
        foreach (var line in source.AsSpan().EnumerateLines())
        {
            var text = line.TrimStart();
            var end = text.IndexOf(';');
            if (!text.StartsWith(UniformKeyword) || end < 0)
                continue;
            text = text[UniformKeyword.Length..end].Trim();
            var equals = text.IndexOf('=');
            var start = equals < 0 ? default : text[(equals + 1)..].Trim();
            if (equals >= 0)
                text = text[..equals].TrimEnd();
            var blank = text.IndexOf(' ');
            var name = text[(blank + 1)..].Trim().ToString();
            found.Add(new(Shader.IdOf(name), name, text[..blank].ToString(), Parse(start)));
        }
        return [.. found];
    }

    /// <summary>Replaces the switches in a shader's code by constants.</summary>
    /// <param name="on">The switches that are on, one bit for each.</param>
    public static string ReplaceSwitches(string source, ReadOnlySpan<ShaderProperty> switches, int on)
    {
        for (var i = 0; i < switches.Length; i++)
        {
            var at = source.IndexOf($"uniform bool {switches[i].Name}", StringComparison.Ordinal);
            source =
                $"{source[..at]}const bool {switches[i].Name} = {((on & 1 << i) != 0 ? "true" : "false")}{source[source.IndexOf(';', at)..]}";
        }
        return source;
    }

    static Vector4 Parse(ReadOnlySpan<char> start)
    {
        if (start is "true")
            return new(1);
        start = start[(start.IndexOf('(') + 1)..].TrimEnd(')');
        Span<float> v = [0, 0, 0, 0];
        var count = 0;
        foreach (var part in start.Split(','))
            if (
                count < v.Length
                && float.TryParse(start[part], NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            )
                v[count++] = number;
        if (count == 1)
            v[1..].Fill(v[0]); // vec4(1) means 1, 1, 1, 1
        return new(v);
    }
}

using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>The type of a value that a shader gets.</summary>
enum PropertyKind
{
    /// <summary>One or more numbers, such as a colour, or a switch.</summary>
    Number,
    Matrix,
    Texture,
}

/// <summary>
/// A value that the game passes to a shader. Its default is the initial value of the uniform in the shader's code.
/// </summary>
sealed record ShaderProperty(int Id, string Name, string Type, Vector4 Default)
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
        var properties = new List<ShaderProperty>();
        foreach (var line in source.AsSpan().EnumerateLines())
        {
            var text = line.TrimStart();
            var end = text.IndexOf(';');
            if (!text.StartsWith(UniformKeyword) || end < 0)
                continue;
            text = text[UniformKeyword.Length..end].Trim();
            var equals = text.IndexOf('=');
            var defaultText = equals < 0 ? default : text[(equals + 1)..].Trim();
            if (equals >= 0)
                text = text[..equals].TrimEnd();
            var space = text.IndexOf(' ');
            var name = text[(space + 1)..].Trim().ToString();
            properties.Add(new(Shader.IdOf(name), name, text[..space].ToString(), Parse(defaultText)));
        }
        return [.. properties];
    }

    /// <summary>Replaces the switches in a shader's code by constants.</summary>
    /// <param name="enabledSwitches">The switches that are on, one bit for each.</param>
    public static string ReplaceSwitches(string source, ReadOnlySpan<ShaderProperty> switches, int enabledSwitches)
    {
        for (var i = 0; i < switches.Length; i++)
        {
            var name = switches[i].Name;
            var value = (enabledSwitches & 1 << i) != 0 ? "true" : "false";
            var start = source.IndexOf($"uniform bool {name}", StringComparison.Ordinal);
            var end = source.IndexOf(';', start);
            source = $"{source[..start]}const bool {name} = {value}{source[end..]}";
        }
        return source;
    }

    static Vector4 Parse(ReadOnlySpan<char> text)
    {
        if (text is "true")
            return new(1);
        text = text[(text.IndexOf('(') + 1)..].TrimEnd(')');
        Span<float> numbers = [0, 0, 0, 0];
        var count = 0;
        foreach (var part in text.Split(','))
            if (
                count < numbers.Length
                && float.TryParse(text[part], NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            )
                numbers[count++] = number;
        if (count == 1)
            numbers[1..].Fill(numbers[0]); // vec4(1) means 1, 1, 1, 1
        return new(numbers);
    }
}

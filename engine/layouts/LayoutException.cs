namespace Engine;

/// <summary>An error in a layout file, with the file, the line and a description.</summary>
public sealed class LayoutException(string file, int line, string description)
    : Exception($"{file}:{line}: {description}")
{
    public string File { get; } = file;
    public int Line { get; } = line;
    public string Description { get; } = description;
}

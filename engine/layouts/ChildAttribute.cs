namespace Engine;

/// <summary>
/// A mark for fields that <see cref="Layouts.Bind"/> sets to an object or a component of the layout. Without a path,
/// the child has the name of the field. "." is the object itself. For an array the path contains {0}, which is replaced
/// by the numbers from From to To.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ChildAttribute(string path = "") : Attribute
{
    public string Path { get; } = path;
    public bool Optional;
    public int From;
    public int To;
}

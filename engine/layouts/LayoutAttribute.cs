namespace Engine;

/// <summary>
/// The layout that a window, sub-view or list cell is bound to, and the path of the object in it that is its root.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LayoutAttribute(string name, string root = "") : Attribute
{
    public string Name { get; } = name;
    public string Root { get; } = root;
}

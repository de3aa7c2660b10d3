using System.Numerics;
namespace Engine;

[AttributeUsage(AttributeTargets.Class)] public sealed class LayoutAttribute(string name, string root = "") : Attribute { public string Name { get; } = name; public string Root { get; } = root; }
[AttributeUsage(AttributeTargets.Field)] public sealed class ChildAttribute(string path = "") : Attribute { public string Path { get; } = path; public bool Optional; public int From, To; }
public sealed class LayoutNode { public string Name = ""; public string? this[string key] => null; public List<LayoutNode> Children = []; public LayoutNode? Find(string path) => throw null!; public bool Has(Type part) => throw null!; }
public static class Layouts
{
    public static void Use(string folder) => throw null!; public static void Kind<T>(string word, Action<T, LayoutNode>? set = null) where T : Component, new() => throw null!;
    public static LayoutNode Read(string name) => throw null!; public static SceneObject Build(string name, Transform? parent = null) => throw null!;
    public static void Bind(object view, SceneObject root) => throw null!; public static List<string> Faults(System.Reflection.Assembly code) => throw null!;
}

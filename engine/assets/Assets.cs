using System.Numerics;
namespace Engine;

public interface IAssetSource { object? Open(string path, Type type); }     // null: not here, ask the next source
public static class Assets
{
    public static void Use(IAssetSource source) => throw null!; public static object? Load(string path, Type? type = null) => throw null!; public static T? Load<T>(string path) where T : class => throw null!;
    public static Request LoadAsync(string path, Type? type = null) => throw null!; public static Shader? Shader(string name) => throw null!; public static Sprite[] Sprites(string path) => throw null!;
    public static void Template(string path, Func<SceneObject> build) => throw null!;      // layout asset written in code
    public static void Unload(object? asset) => throw null!; public static void UnloadUnused() => throw null!;
}
public sealed class TextAsset : EngineObject { public byte[] Bytes { get; } = []; public string Text { get; } = ""; }
public sealed class Pack
{
    public static Pack? Open(string file) => throw null!; public object? Load(string name, Type? type = null) => throw null!; public Request LoadAsync(string name, Type? type = null) => throw null!;
    public T[] All<T>() where T : class => throw null!; public void Close(bool assetsToo) => throw null!; public PackList? List { get; }
}
public sealed class PackList { public string[] Names { get; } = []; public string? HashOf(string pack) => throw null!; public string[] NeededBy(string pack) => throw null!; }

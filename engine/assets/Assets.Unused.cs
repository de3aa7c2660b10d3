namespace Engine;

public static partial class Assets
{
    /// <summary>
    /// Registers an object tree that is created in code. It is built when it is first loaded, and callers show copies
    /// of it.
    /// </summary>
    public static void AddTemplate(string path, Func<SceneObject> build) =>
        AddSource(new TemplateSource(path, build), first: true);

    /// <summary>A source with a single object tree.</summary>
    sealed class TemplateSource(string templatePath, Func<SceneObject> build) : IAssetSource
    {
        public object? Open(string path, Type type) => path == templatePath ? new LateAsset(build) : null;
    }
}

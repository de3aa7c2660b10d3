namespace Engine;

/// <summary>The code of the shaders, which is embedded in the program.</summary>
static class ShaderFiles
{
    const string Folder = "shaders/";
    const string Extension = ".glsl";
    const string PreludeName = "Prelude";

    /// <summary>The common code that every shader begins with.</summary>
    public static string Prelude { get; } = Read(PreludeName)!;

    public static IEnumerable<string> Names =>
        typeof(ShaderFiles)
            .Assembly.GetManifestResourceNames()
            .Where(n => n.StartsWith(Folder) && n.EndsWith(Extension))
            .Select(n => n[Folder.Length..^Extension.Length])
            .Where(n => n != PreludeName);

    public static string? Read(string name)
    {
        using var stream = typeof(ShaderFiles).Assembly.GetManifestResourceStream(Folder + name + Extension);
        if (stream == null)
            return null;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}

using Engine;

namespace Drive;

/// <summary>Pictures of the running game.</summary>
public static class Shot
{
    /// <summary>Saves a picture of what a player would see now.</summary>
    public static void Save(string file)
    {
        GameLoop.Step(0);
        if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder)
            Directory.CreateDirectory(folder);
        File.WriteAllBytes(file, Draw.Screenshot().ToPng());
    }
}

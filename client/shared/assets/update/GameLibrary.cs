using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Ordovan.Lanuch.DownLoad;

/// <summary>
/// The game's program code as a library, newer than the installed program. It is its maker's, whichever server handed it out: so it lies beside the
/// folders of the servers, and none of them brings the player back to an older one.
/// </summary>
public static class GameLibrary
{
    public const string FileName = LaunchInfo.LibName + LibVersionData.Extension;

    /// <summary>Of the code that runs.</summary>
    public static Version Own => typeof(GameLibrary).Assembly.GetName().Version!;

    public static string Folder => Path.Combine(Host.UserFolder, "library");
    public static string PathOf(UseLibState place) =>
        place == UseLibState.RemoteAssetBundle ? Path.Combine(Folder, FileName) : LaunchInfo.GetStreamAssetPath(FileName);

    /// <summary>Where the newest one lies that is here and whole: among the downloaded ones, beside the installed program, or that itself.</summary>
    public static (UseLibState Place, Version Version) Newest()
    {
        var newest = (Place: UseLibState.Dev, Version: Own);
        foreach (var place in (UseLibState[])[UseLibState.StreamingAssets, UseLibState.RemoteAssetBundle])
            if (File.Exists(PathOf(place)) && LibSignature.Verify(File.ReadAllBytes(PathOf(place))) is { } code && VersionOf(code) is var version
                && version >= newest.Version) newest = (place, version);
        return newest;
    }

    /// <summary>Reads it without running anything.</summary>
    public static Version VersionOf(byte[] code)
    {
        using var file = new PEReader(new MemoryStream(code));
        return file.GetMetadataReader().GetAssemblyDefinition().Version;
    }
}

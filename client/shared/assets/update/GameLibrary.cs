using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;

namespace Ordovan.Lanuch.DownLoad;

/// <summary>
/// The game's program code as a separate library, which can be newer than the installed program. It comes from the
/// publisher, whichever server delivers it. It is therefore stored outside the servers' folders, so that switching
/// servers never brings back an older version.
/// </summary>
public static class GameLibrary
{
    public const string FileName = LaunchInfo.LibName + LibVersionData.Extension;

    /// <summary>The version of the running code.</summary>
    public static Version RunningVersion => typeof(GameLibrary).Assembly.GetName().Version!;

    public static string Folder => Path.Combine(Host.UserFolder, "library");

    public static string PathOf(UseLibState source) =>
        source == UseLibState.RemoteAssetBundle
            ? Path.Combine(Folder, FileName)
            : LaunchInfo.GetStreamAssetPath(FileName);

    /// <summary>
    /// Finds the newest intact version of the code: a downloaded library, one installed with the program, or the
    /// program itself.
    /// </summary>
    public static (UseLibState Source, Version Version) FindNewest()
    {
        var newest = (Source: UseLibState.Dev, Version: RunningVersion);
        foreach (var source in new UseLibState[] { UseLibState.StreamingAssets, UseLibState.RemoteAssetBundle })
        {
            if (!File.Exists(PathOf(source)) || LibSignature.Verify(File.ReadAllBytes(PathOf(source))) is not { } code)
                continue;
            var version = VersionOf(code);
            if (version >= newest.Version)
                newest = (source, version);
        }
        return newest;
    }

    /// <summary>Reads the version of an assembly without running its code.</summary>
    public static Version VersionOf(byte[] code)
    {
        using var file = new PEReader(new MemoryStream(code));
        return file.GetMetadataReader().GetAssemblyDefinition().Version;
    }
}

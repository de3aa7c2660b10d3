namespace Outside.Update;

/// <summary>
/// The resources on this machine, and below "patch/" what is to replace them. Its own "version.ini" there says that the patch
/// is complete and checked: from then on only renames are left.
/// </summary>
/// <param name="stage">The packages that are fetched while the player plays wait in a folder of their own, and have a list of their own.</param>
sealed class PatchFolder(string root, string language, string stage = PatchFolder.StageName, string listFile = PatchFiles.ListFile)
{
    public const string StageName = "patch", PackagesName = "packages";
    /// <summary>The version that the patch was made for. Another one means that the game was installed anew meanwhile.</summary>
    const string BeforeFile = "before.ini";

    string Stage => Path.Combine(root, stage);
    string VersionPath => Path.Combine(root, PatchFiles.VersionFile);
    string ListPath => Path.Combine(root, listFile);
    string Staged(string name) => Path.Combine(Stage, name);

    public bool Exists => File.Exists(VersionPath);
    public string VersionText => File.ReadAllText(VersionPath);
    public Dictionary<string, string> Version => PatchFiles.ReadVersion(VersionText);

    /// <summary>Where a file is downloaded to. The digest in the name tells a broken download from one of an older patch.</summary>
    public string PlaceFor(PatchFile file) => Staged($"{file.Name}.{file.Digest}");

    /// <summary>Files that are new or changed, and those that went missing here.</summary>
    public List<PatchFile> Due(string list)
    {
        var have = Listed().ToHashSet();
        return PatchFiles.ReadList(list, language).FindAll(file =>
            !have.Contains(file) || new FileInfo(Path.Combine(root, file.Name)) is var here && !(here.Exists && here.Length == file.Size));
    }

    /// <summary>Makes room for the patch: what an older one left is of no use any more.</summary>
    public void Begin(List<PatchFile> due)
    {
        Directory.CreateDirectory(Stage);
        var wanted = due.Select(PlaceFor).ToHashSet();
        foreach (var old in Directory.GetFiles(Stage))
            if (!wanted.Contains(old)) File.Delete(old);
    }

    /// <summary>Whoever plays is not asked about packages, so they leave him some of his disk.</summary>
    public bool HasRoomFor(List<PatchFile> due)
    {
        const long keepFree = 1L << 30;
        // What came before the last try was cut off lies there already.
        var missing = due.Sum(file => Math.Max(0, file.Size - (new FileInfo(PlaceFor(file)) is { Exists: true } begun ? begun.Length : 0)));
        return missing + keepFree < new DriveInfo(Path.GetFullPath(root)).AvailableFreeSpace;
    }

    /// <summary>All files are there and checked.</summary>
    public void Complete(string version, string list)
    {
        File.Copy(VersionPath, Staged(BeforeFile), true);
        Write(Staged(listFile), list);
        // Under its own name only when it is whole.
        Write(Staged(BeforeFile + ".new"), version);
        File.Move(Staged(BeforeFile + ".new"), Staged(PatchFiles.VersionFile), true);
    }

    /// <summary>A complete patch that has not taken its place yet.</summary>
    public bool IsComplete
    {
        get
        {
            if (!File.Exists(Staged(PatchFiles.VersionFile))) return false;
            if (File.Exists(Staged(BeforeFile)) && File.ReadAllText(Staged(BeforeFile)) == File.ReadAllText(VersionPath)) return true;
            Directory.Delete(Stage, true);
            return false;
        }
    }

    /// <summary>Can be cut off anywhere and called again: what is no longer staged is in its place.</summary>
    public void TakePlace(Action<float>? progress)
    {
        if (File.Exists(Staged(listFile)))
        {
            var files = PatchFiles.ReadList(File.ReadAllText(Staged(listFile)), language);
            for (var i = 0; i < files.Count; i++)
            {
                if (File.Exists(PlaceFor(files[i]))) File.Move(PlaceFor(files[i]), Path.Combine(root, files[i].Name), true);
                progress?.Invoke(100f * (i + 1) / files.Count);
            }
            foreach (var gone in Listed().Select(file => file.Name).Except(files.Select(file => file.Name))) File.Delete(Path.Combine(root, gone));
            File.Move(Staged(listFile), ListPath, true);
        }
        File.Move(Staged(PatchFiles.VersionFile), VersionPath, true);
        Directory.Delete(Stage, true);
    }

    /// <summary>What the folder says it holds. A damaged list only means that more is fetched.</summary>
    List<PatchFile> Listed()
    {
        try { return File.Exists(ListPath) ? PatchFiles.ReadList(File.ReadAllText(ListPath), language) : []; }
        catch (PatchException) { return []; }
    }

    static void Write(string path, string text)
    {
        using var file = new FileStream(path, FileMode.Create);
        file.Write(System.Text.Encoding.UTF8.GetBytes(text));
        file.Flush(flushToDisk: true);
    }
}

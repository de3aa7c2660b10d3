namespace Outside.Update;

/// <summary>
/// The resources on this machine and, in the folder "patch/", the files that will replace them. As soon as that folder
/// has a "version.ini" of its own, the patch is complete and checked, and the files only have to be renamed.
/// </summary>
/// <param name="stage">The folder for the new files. Packages that are downloaded during the game have a folder and a
/// list of their own.</param>
sealed class PatchFolder(
    string root,
    string language,
    string stage = PatchFolder.StageName,
    string listFile = PatchFiles.ListFile
)
{
    public const string StageName = "patch";
    public const string PackagesName = "packages";

    /// <summary>
    /// A copy of the version that the patch was made for. If the present version differs, another patch or a new
    /// installation came first, and this patch can't be used any more.
    /// </summary>
    const string BeforeFile = "before.ini";

    string Stage => Path.Combine(root, stage);
    string VersionPath => Path.Combine(root, PatchFiles.VersionFile);
    string ListPath => Path.Combine(root, listFile);

    string StagePath(string name) => Path.Combine(Stage, name);

    public bool Exists => File.Exists(VersionPath);
    public string VersionText => File.ReadAllText(VersionPath);
    public Dictionary<string, string> Version => PatchFiles.ReadVersion(VersionText);

    /// <summary>
    /// Returns where to download a file to. The digest in the name keeps a partial download apart from that of an older
    /// patch.
    /// </summary>
    public string PlaceFor(PatchFile file) => StagePath($"{file.Name}.{file.Digest}");

    /// <summary>Returns the files that are new or changed, or missing on this machine.</summary>
    public List<PatchFile> ListMissing(string list)
    {
        var installedFiles = Listed().ToHashSet();
        return PatchFiles.ReadList(list, language).FindAll(file => !installedFiles.Contains(file) || !IsThere(file));

        bool IsThere(PatchFile file)
        {
            var existingFile = new FileInfo(Path.Combine(root, file.Name));
            return existingFile.Exists && existingFile.Length == file.Size;
        }
    }

    /// <summary>Prepares the folder for the patch, and deletes what an older one has left.</summary>
    public void Begin(List<PatchFile> files)
    {
        Directory.CreateDirectory(Stage);
        var neededPaths = files.Select(PlaceFor).ToHashSet();
        foreach (var stagedFile in Directory.GetFiles(Stage))
            if (!neededPaths.Contains(stagedFile))
                File.Delete(stagedFile);
    }

    /// <summary>
    /// Returns whether there is room for the packages, with some space to spare: the player isn't asked about them, so
    /// they mustn't fill the disk.
    /// </summary>
    public bool HasRoomFor(List<PatchFile> files)
    {
        const long minFree = 1L << 30;
        return files.Sum(BytesLeft) + minFree < new DriveInfo(Path.GetFullPath(root)).AvailableFreeSpace;

        long BytesLeft(PatchFile file)
        {
            // An earlier download may have stored the file or a part of it.
            var partialFile = new FileInfo(PlaceFor(file));
            var storedBytes = partialFile.Exists ? partialFile.Length : 0;
            return Math.Max(0, file.Size - storedBytes);
        }
    }

    /// <summary>Marks the patch as complete. Call it when all files have been downloaded and checked.</summary>
    public void Complete(string version, string list)
    {
        File.Copy(VersionPath, StagePath(BeforeFile), overwrite: true);
        Write(StagePath(listFile), list);
        // Write another file and rename it, so that this name only ever stands for a whole file.
        Write(StagePath(BeforeFile + ".new"), version);
        File.Move(StagePath(BeforeFile + ".new"), StagePath(PatchFiles.VersionFile), overwrite: true);
    }

    /// <summary>
    /// Returns whether there is a complete patch that has not been installed yet. One that was made for another version
    /// is deleted.
    /// </summary>
    public bool KeepIfInstallable()
    {
        if (!File.Exists(StagePath(PatchFiles.VersionFile)))
            return false;
        var isForThisVersion =
            File.Exists(StagePath(BeforeFile))
            && File.ReadAllText(StagePath(BeforeFile)) == File.ReadAllText(VersionPath);
        if (!isForThisVersion)
            Directory.Delete(Stage, recursive: true);
        return isForThisVersion;
    }

    /// <summary>
    /// Installs the patch. It can be interrupted anywhere and called again, because files that are no longer in the
    /// folder are already in their place.
    /// </summary>
    public void Install(Action<float>? progress)
    {
        if (File.Exists(StagePath(listFile)))
        {
            var files = PatchFiles.ReadList(File.ReadAllText(StagePath(listFile)), language);
            for (var i = 0; i < files.Count; i++)
            {
                if (File.Exists(PlaceFor(files[i])))
                    File.Move(PlaceFor(files[i]), Path.Combine(root, files[i].Name), overwrite: true);
                progress?.Invoke(100f * (i + 1) / files.Count);
            }
            foreach (var removedFile in Listed().Select(file => file.Name).Except(files.Select(file => file.Name)))
                File.Delete(Path.Combine(root, removedFile));
            File.Move(StagePath(listFile), ListPath, overwrite: true);
        }
        File.Move(StagePath(PatchFiles.VersionFile), VersionPath, overwrite: true);
        Directory.Delete(Stage, recursive: true);
    }

    /// <summary>
    /// Returns the files that the folder should have. With a damaged list it returns none, which only means that more
    /// is downloaded.
    /// </summary>
    List<PatchFile> Listed()
    {
        try
        {
            return File.Exists(ListPath) ? PatchFiles.ReadList(File.ReadAllText(ListPath), language) : [];
        }
        catch (PatchException)
        {
            return [];
        }
    }

    static void Write(string path, string text)
    {
        using var file = new FileStream(path, FileMode.Create);
        file.Write(System.Text.Encoding.UTF8.GetBytes(text));
        file.Flush(flushToDisk: true);
    }
}

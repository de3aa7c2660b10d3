using static Outside.Update.UpdateResults;

namespace Outside.Update;

/// <summary>One check for a patch, and the installation of that patch.</summary>
sealed class PatchRun(
    PatchFolder folder,
    PatchFolder packagesFolder,
    string address,
    CallBackUpdate? onUpdate,
    CallBackProgress? onProgress,
    CallBackExtract? onExtract
)
{
    const int MaxVersionLength = 4096;
    const int MaxListLength = 8 << 20;

    readonly CancellationTokenSource stop = new();
    List<PatchFile> missingFiles = [];
    List<PatchFile> packages = [];
    string version = "";
    string list = "";
    string packageList = "";

    /// <summary>Whether there are new packages, which the player doesn't need to wait for.</summary>
    public bool HasPackages => packages.Count > 0;

    public void Stop() => stop.Cancel();

    /// <summary>
    /// Completes an interrupted installation, and installs the packages that were downloaded during an earlier game.
    /// Returns false if that failed.
    /// </summary>
    public bool FinishLastOne()
    {
        try
        {
            if (folder.KeepIfInstallable())
            {
                UpdateSys.Log?.Invoke("An update that was cut off is completed.");
                folder.Install(progress: null);
            }
            // Packages are installed at the start, because files must not change while the game is running.
            if (packagesFolder.KeepIfInstallable())
                packagesFolder.Install(progress: null);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or PatchException)
        {
            UpdateSys.Log?.Invoke($"An update that was cut off could not be completed: {e.Message}");
            return false;
        }
    }

    /// <summary>Returns whether there is a patch, as one of the <see cref="UpdateAnswers"/>.</summary>
    public int Check(out string current, out string latest)
    {
        current = latest = "";
        try
        {
            var localVersion = folder.Version;
            current = latest = localVersion.GetValueOrDefault("Version", "");
            if (localVersion.GetValueOrDefault("Patch") != "off")
                latest = FindPatch();
            if (missingFiles.Count > 0 || latest != current)
            {
                Report(TotalKnown, total: missingFiles.Sum(file => file.Size));
                return UpdateAnswers.Due;
            }
            Report(Finished);
            return UpdateAnswers.NotDue;
        }
        catch (Exception e)
            when (e is IOException or UnauthorizedAccessException or PatchException or OperationCanceledException)
        {
            // Don't report a failed check: the caller sees it by the return value.
            UpdateSys.Log?.Invoke($"No answer whether there is an update: {e.Message}");
            return UpdateAnswers.Unknown;
        }
    }

    /// <summary>
    /// Asks the server which files it has, and lists those that are missing or outdated here. Returns the server's
    /// version.
    /// </summary>
    string FindPatch()
    {
        var server = new PatchServer(address, stop.Token);
        version = server.Text(PatchFiles.VersionFile, MaxVersionLength);
        list = server.Text(PatchFiles.ListFile, MaxListLength);
        if (PatchFiles.ReadVersion(version).GetValueOrDefault("Version") is not { Length: > 0 } latest)
            throw new PatchException(PatchException.Damaged, $"{PatchFiles.VersionFile} names no version");
        missingFiles = folder.ListMissing(list);
        packageList = server.Text(PatchFiles.PackagesFile, MaxListLength, optional: true);
        packages = packagesFolder.ListMissing(packageList);
        return latest;
    }

    /// <summary>Downloads and installs the patch that the check has found.</summary>
    public bool Update()
    {
        try
        {
            folder.Begin(missingFiles);
            var server = new PatchServer(address, stop.Token);
            long downloadedBytes = 0;
            foreach (var file in missingFiles)
            {
                Report(NextFile, have: downloadedBytes, next: file.Size);
                server.Download(file, folder.PlaceFor(file), onProgress);
                downloadedBytes += file.Size;
            }
            stop.Token.ThrowIfCancellationRequested();
            folder.Complete(version, list);
            folder.Install(percent => onExtract?.Invoke(percent, fSinglePackageProgress: 100));
            Report(Finished);
            return true;
        }
        catch (OperationCanceledException)
        {
            // No report, because nobody waits for a run that was stopped.
            return false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or PatchException)
        {
            UpdateSys.Log?.Invoke($"The update failed: {e.Message}");
            Report(Failed, error: (e as PatchException)?.Code ?? PatchException.Disk);
            return false;
        }
    }

    /// <summary>
    /// Downloads the packages while the player is playing. An interrupted download continues after the next start.
    /// </summary>
    public bool FetchPackages()
    {
        try
        {
            packagesFolder.Begin(packages);
            if (!packagesFolder.HasRoomFor(packages))
                throw new PatchException(PatchException.Disk, "the disk would be full");
            var server = new PatchServer(address, stop.Token);
            foreach (var file in packages)
                server.Download(file, packagesFolder.PlaceFor(file), progress: null);
            packagesFolder.Complete(folder.VersionText, packageList);
            Report(PackagesFinished);
            return true;
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or PatchException)
        {
            UpdateSys.Log?.Invoke($"Packages could not be fetched: {e.Message}");
            Report(PackagesFailed, error: (e as PatchException)?.Code ?? PatchException.Disk);
            return false;
        }
    }

    void Report(uint result, long have = 0, long total = 0, long next = 0, uint error = 0) =>
        onUpdate?.Invoke(result, Bytes(have), Bytes(total), Bytes(next), error);

    static uint Bytes(long count) => (uint)Math.Min(count, uint.MaxValue);
}

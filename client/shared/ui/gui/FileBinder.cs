namespace Ordovan.Core.UI;

public delegate void OnFileLoadedAll(FileBinder binder);

/// <summary>
/// Not in use. A set of files that is loaded for a panel. Each file has a callback, and another one runs when all files
/// are loaded.
/// </summary>
public sealed partial class FileBinder
{
    /// <summary>The files and their callbacks. A path is set to empty when its file has been loaded.</summary>
    readonly List<(string Path, OnAssetLoaded? Call)> mFiles = [];

    OnFileLoadedAll? monFileLoadedAll;

    public IPanel? Panel { get; private set; }
    public VarStore? VarStore { get; private set; }

    public void Destroy()
    {
        mFiles.Clear();
        VarStore = null;
    }

    int IndexOf(string path) => mFiles.FindIndex(file => file.Path == path);
}

namespace Ordovan.Core.UI;

public delegate void OnFileLoadedAll(FileBinder binder);

/// <summary>
/// Not in use. A set of files that is loaded for a panel. Each file has a callback, and another one runs when all files
/// are loaded.
/// </summary>
public sealed class FileBinder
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

    public static FileBinder CreateVar() => new();

    /// <summary>Not in use: takes back an object that <see cref="CreateVar"/> has created. It does nothing.</summary>
    public static void CollectVar(FileBinder panelInfo) { }

    public void SetPanelInfo(IPanel panel, VarStore? varStore)
    {
        Panel = panel;
        VarStore = varStore;
    }

    public void BindFile(string strFileName, OnAssetLoaded? onLoaded)
    {
        var index = IndexOf(strFileName);
        if (index < 0)
            mFiles.Add((strFileName, onLoaded));
        else
            mFiles[index] = (strFileName, onLoaded);
    }

    public int GetFileCount() => mFiles.Count;

    public void LoadAllFiles(OnFileLoadedAll onLoadedall)
    {
        monFileLoadedAll = onLoadedall;
        foreach (var (path, _) in mFiles.ToArray())
            Helper.Asset.LoadAssetAsync(path, OnLoaded, null);
    }

    public bool IsFileLoadeAll() => mFiles.TrueForAll(file => file.Path.Length == 0);

    int IndexOf(string path) => mFiles.FindIndex(file => file.Path == path);

    void OnLoaded(object? asset, string strFileName, VarStore? varStore)
    {
        var index = IndexOf(strFileName);
        if (index >= 0)
        {
            var call = mFiles[index].Call;
            mFiles[index] = ("", null);
            try
            {
                if (call is not null && IsValid(call))
                    call(strFileName, asset);
            }
            catch (Exception e)
            {
                LogHelper.LogError(e.Message);
            }
        }
        if (!IsFileLoadeAll() || monFileLoadedAll is not { } all || !IsValid(all))
            return;
        mFiles.Clear();
        all(this);
    }

    /// <summary>
    /// Returns whether the callback's owner still exists. Static methods have none and are always valid.
    /// </summary>
    static bool IsValid(System.Delegate call) => call.Target is null || SafeHelper.IsTargetValid(call.Target);
}

namespace Ordovan.Core.UI;

// Members that nothing calls yet.
public sealed partial class FileBinder
{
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

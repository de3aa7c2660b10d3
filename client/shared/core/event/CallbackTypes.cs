namespace Ordovan.Launch.Delegate
{
    public delegate void AssetCallback(object? asset, string strFileName, VarStore? varStore);
    public delegate void OnActionCallback();
    public delegate void OnNetSystemEvent(VarStore varStore);
    public delegate void OnSerializerLoaded(string strTableName, object? table, VarStore? varStore);

    /// <summary>Starts a routine that runs over several frames, for code without its own component.</summary>
    public delegate Routine StartCoroutineDelegate(IEnumerator<Wait?> steps);
    public delegate void StopCoroutineDelegate(Routine? routine);
}

namespace Ordovan.GameLogic.Delegate
{
    public delegate void OnNextEnterFrameDelegate(VarStore? varStore);
}

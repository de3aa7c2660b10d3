namespace Ordovan.Core.Asset;

/// <summary>Not in use. An asset that is kept, and how often it was asked for.</summary>
public sealed class CacheInfo
{
    public EngineObject? oAsset;
    public int iUseTimes;
    public float fCreateTime;
    public string strFileName = "";
}

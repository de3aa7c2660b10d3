namespace Ordovan.Core.Asset;

/// <summary>Not in use. A cached asset and how often it was requested.</summary>
public sealed class CacheInfo
{
    public EngineObject? oAsset;
    public int iUseTimes;
    public float fCreateTime;
    public string strFileName = "";
}

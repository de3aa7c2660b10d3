using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>The camera shakes of skills in battle.</summary>
public sealed class CameraEffectSerializer : Serializer<CameraEffectInfo>, ITableFile
{
    public static string FileName => "CameraEffect";

    Dictionary<string, CameraEffectInfo>? byID;

    public CameraEffectInfo? GetCameraEffectInfo(string? effectId) =>
        mArrays.Find(ref byID, effectId, static row => row.ID);
}

[MemoryPackable]
public sealed partial class CameraEffectInfo
{
    public string ID { get; set; } = "";
    public float ShakeStrenth { get; set; }
    public float Rate { get; set; }
    public float ShakeTime { get; set; }
}

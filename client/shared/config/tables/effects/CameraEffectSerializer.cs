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

/// <summary>A camera shake for a skill.</summary>
[MemoryPackable]
public sealed partial class CameraEffectInfo
{
    public string ID { get; set; } = "";

    /// <summary>How far the camera moves, in units of the scene.</summary>
    public float ShakeStrenth { get; set; }

    /// <summary>
    /// How far the camera circles around its place during the shake, in radians. About six are a full circle.
    /// </summary>
    public float Rate { get; set; }

    /// <summary>How many seconds the shake lasts. It is never longer than two seconds.</summary>
    public float ShakeTime { get; set; }
}

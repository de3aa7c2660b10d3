/*
 * Keeps display defaults and path prefixes in static properties that other code can overwrite;
 * they register no reset here, so an assigned value lasts until the next assignment.
 */
namespace Ordovan.Core.Helpers;

/// <summary>Not in use. Default display settings and file paths for a build without its own settings.</summary>
public static class ConfigHelper
{
    public static bool mbUseResolution { get; set; }
    public static float mfResolutionScale { get; set; } = 1;
    public static int MinWidthResolution { get; set; } = 1024;
    public static bool RoleParticle { get; set; } = true;
    /// <summary>
    /// All three levels start at 40, so they differ only once one of them is assigned.
    /// </summary>
    public static int ParticleHigh { get; set; } = 40;
    public static int ParticleMiddle { get; set; } = 40;
    public static int ParticleLow { get; set; } = 40;
    public static string mstrPreSuffix { get; set; } = "File://";
    public static string mstrStreamSuffix { get; set; } = "File://";
    public static string mstrAssetBundleRootPath { get; set; } = "";
    public static string mstrSourceResRootPath { get; set; } = "";
    public static string mstrStreamResRootPath { get; set; } = "";
}

namespace Ordovan.GameLogic.Scene.World;

// A member that nothing calls yet.
public sealed partial class MapResInitManager
{
    /// <summary>Returns the version of the regions, the areas and the tiles, or -1 when they differ.</summary>
    public int CheckThreeVerion()
    {
        if (RegionclassVersion == AreadataVersion && RegionclassVersion == MapdataVersion)
            return RegionclassVersion;
        LogHelper.LogError(
            "client different! CheckThreeVerion() RegionclassVersion:",
            RegionclassVersion,
            " |AreadataVersion:",
            AreadataVersion,
            " |MapdataVersion:",
            MapdataVersion
        );
        return NoVersion;
    }
}

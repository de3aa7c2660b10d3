namespace Ordovan.GameLogic.Service;

public sealed class FogWarService : ShellService
{
    /// <summary>Lifts the fog from these regions, or lays it over them again.</summary>
    public void SetRegionFog(List<ushort> regions, bool clear) { }
}

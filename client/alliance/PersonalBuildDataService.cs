namespace Ordovan.GameLogic.Service;

public sealed class PersonalBuildDataService : ShellService
{
    /// <summary>The player's buildings on the map.</summary>
    public PersonalBuildRecord? perBuildRecord => null;
    public void QuerySelfPesonalData() { }
    public PersonalBuildRecordData? GetPersonalData(int x, int y) =>
        perBuildRecord?.Data.Find(build => (uint)build.Coord == MathTools.SpellInt((ushort)x, (ushort)y));
}

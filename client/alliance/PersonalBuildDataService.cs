namespace Ordovan.GameLogic.Service;

/// <summary>The buildings that the player has raised on the map.</summary>
public sealed class PersonalBuildDataService : RecordService<PersonalBuildRecord, PersonalBuildRecordData>
{
    public const int CS_PSBUILDING_CANCEL_DESTORY = 6;

    public PersonalBuildRecord? perBuildRecord => Kept;

    public PersonalBuildRecordData? GetPersonalData(int x, int y) => Rows.Find(build => (uint)build.Coord == MathTools.SpellInt((ushort)x, (ushort)y));
}

/// <summary>A shell: answers empty until the player's buildings on the map can be raised.</summary>
public sealed class PersonalBuildUPanelSvr : ShellService;

/// <summary>A shell, as the one above.</summary>
public sealed class PersonalBuildPanelSvr : ShellService;

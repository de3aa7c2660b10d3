namespace Ordovan.GameLogic.Service;

/// <summary>A march, and what happened to it last.</summary>
public readonly record struct MarchRecordData(MarchInfo? marchInfo, RecordMode mode);

/// <summary>A shell: answers empty until armies march.</summary>
public sealed class MarchingRecordService : ShellService
{
    /// <summary>The player's own marches.</summary>
    public List<MarchInfo> MineArmy => [];
    public List<MarchRecordData> MarchRecordList { get; } = [];
    public MarchInfo? GetMarchInfoByUID(string uid) => MarchRecordList.Find(march => march.marchInfo?.uniqueId == uid).marchInfo;
}

/// <summary>A shell: answers empty until battles are shown on the map.</summary>
public sealed class FightArmyStateService : ShellService;

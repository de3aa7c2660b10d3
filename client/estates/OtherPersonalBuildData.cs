namespace Ordovan.GameLogic.Service;

/// <summary>A building of another player.</summary>
public sealed class OtherPersonalBuildData(VarStore args)
{
    /// <summary>The number of values that the message contains for each building.</summary>
    internal const int ValueCount = 18;

    /// <summary>Whether a building is still under construction.</summary>
    public enum BuildState
    {
        /// <summary>The building is being built.</summary>
        building,

        /// <summary>The building is complete.</summary>
        finished,
    }

    public int coord { get; } = args.GetInt();
    public int type { get; } = args.GetInt();
    public string buildName { get; } = API.Text.GetUIString(args.GetWideStr());
    public string allianceName { get; } = args.GetWideStr();
    public string allianceshortName { get; } = args.GetWideStr();
    public string ownerUID { get; } = args.GetString();
    public string ownerName { get; } = args.GetWideStr();
    public int buildLv { get; } = args.GetInt();
    public int showFireEffect { get; } = args.GetInt();
    public int buildStyle { get; } = args.GetInt();
    public BuildState buildState { get; } = (BuildState)args.GetInt();
    public long lBuildFinishTime { get; } = args.GetInt64();
    public long lUpgradeTime { get; } = args.GetInt64();
    public int nBuildCurArmyCount { get; } = args.GetInt();
    public long lAbandonTime { get; } = args.GetInt64();
    public long lOccupyBeginTime { get; } = args.GetInt64();
    public long lOccupyEndTime { get; } = args.GetInt64();
    public ushort subType { get; } = (ushort)args.GetInt();
}

namespace Ordovan.GameLogic.Service;

/// <summary>A building of another player.</summary>
public sealed class OtherPersonalBuildData(VarStore args)
{
    /// <summary>The number of values that the message contains for each building.</summary>
    internal const int ValueCount = 18;

    /// <summary>Not in use: whether a building is still under construction.</summary>
    public enum BuildState
    {
        /// <summary>The building is being built.</summary>
        building,

        /// <summary>The building is complete.</summary>
        finished,
    }

    /// <summary>The position of the tile in one number, with x in the upper half.</summary>
    public int coord { get; } = args.GetInt();
    public int type { get; } = args.GetInt();
    public string buildName { get; } = API.Text.GetUIString(args.GetWideStr());
    public string allianceName { get; } = args.GetWideStr();
    public string allianceshortName { get; } = args.GetWideStr();
    public string ownerUID { get; } = args.GetString();
    public string ownerName { get; } = args.GetWideStr();
    public int buildLv { get; } = args.GetInt();

    /// <summary>Not in use.</summary>
    public int showFireEffect { get; } = args.GetInt();

    /// <summary>Always 0, because players can't choose a look for these buildings.</summary>
    public int buildStyle { get; } = args.GetInt();
    public BuildState buildState { get; } = (BuildState)args.GetInt();

    /// <summary>The server time at which the construction ends; 0 if the building is finished.</summary>
    public long lBuildFinishTime { get; } = args.GetInt64();

    /// <summary>The server time at which the current upgrade ends; 0 for none.</summary>
    public long lUpgradeTime { get; } = args.GetInt64();

    /// <summary>The number of armies that are helping with the construction.</summary>
    public int nBuildCurArmyCount { get; } = args.GetInt();

    /// <summary>The server time at which the building that its owner has given up disappears; 0 for never.</summary>
    public long lAbandonTime { get; } = args.GetInt64();

    /// <summary>The server time at which the owner conquered the building; 0 if they built it.</summary>
    public long lOccupyBeginTime { get; } = args.GetInt64();

    /// <summary>The server time at which the owner loses the conquered building; 0 if they built it.</summary>
    public long lOccupyEndTime { get; } = args.GetInt64();
    public ushort subType { get; } = (ushort)args.GetInt();
}

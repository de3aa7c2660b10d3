namespace Ordovan.GameLogic.Net;

/// <summary>A building of the player on the map.</summary>
public sealed class PersonalBuildRecordData : IRecordRow
{
    /// <summary>The position of the tile in one number, with x in the upper half.</summary>
    public int Coord { get; set; }

    public int Type { get; set; }

    /// <summary>The text key of the building's name, or a name that the player has chosen.</summary>
    public string BuildName { get; set; } = "";
    public int BuildLevel { get; set; }

    /// <summary>The look of the building. Always 0, because players can't choose one.</summary>
    public int BuildingStyle { get; set; }

    /// <summary>Whether the building is being built or upgraded, as a number of <see cref="BuildingState"/>.</summary>
    public int BuildState { get; set; }

    /// <summary>The server time at which the construction ends, or 0 if the building is finished.</summary>
    public long lBuildFinishTime { get; set; }

    /// <summary>The server time at which the current upgrade ends, or 0 if there is none.</summary>
    public long lUpgradeTime { get; set; }

    /// <summary>The server time at which the construction or upgrade ends, or 0 if there is none.</summary>
    public long WorkEnd => Math.Max(lBuildFinishTime, lUpgradeTime);

    /// <summary>
    /// The maximum number of armies that can help to build or upgrade the building, or 0 until the first one has
    /// helped.
    /// </summary>
    public int nBuildMaxArmyCount { get; set; }

    /// <summary>The number of armies that are helping to build or upgrade the building.</summary>
    public int nBuildCurArmyCount { get; set; }

    /// <summary>
    /// The server time at which the player loses the building because they are pulling it down, or 0.
    /// </summary>
    public long lAbandonTime { get; set; }

    /// <summary>The server time at which the player conquered the building, or 0 if they built it.</summary>
    public long lOccupyBeginTime { get; set; }

    /// <summary>The server time at which the player loses a conquered building, or 0 if they built it.</summary>
    public long lOccupyEndTime { get; set; }

    public void SetData(VarStore vStore, int row)
    {
        Coord = vStore.GetInt();
        Type = vStore.GetInt();
        BuildName = vStore.GetWideStr();
        BuildLevel = vStore.GetInt();
        ShowFireEffect = vStore.GetInt();
        BuildingStyle = vStore.GetInt();
        BuildState = vStore.GetInt();
        lBuildFinishTime = vStore.GetInt64();
        lUpgradeTime = vStore.GetInt64();
        nBuildMaxArmyCount = vStore.GetInt();
        nBuildCurArmyCount = vStore.GetInt();
        lAbandonTime = vStore.GetInt64();
        PersonalBuildingRec = vStore.GetInt64();
        lOccupyBeginTime = vStore.GetInt64();
        lOccupyEndTime = vStore.GetInt64();
    }

    // ---------- not in use

    /// <summary>Whether the building is on fire. Always 0.</summary>
    public int ShowFireEffect { get; set; }

    /// <summary>The time of a demolition, despite the name. Always 0.</summary>
    public long PersonalBuildingRec { get; set; }
}

/// <summary>The record of the player's buildings on the map, outside of cities.</summary>
public sealed class PersonalBuildRecord() : Record<PersonalBuildRecordData>(RecordNameDefine.PERSONAL_BUILD);

namespace Ordovan.GameLogic.Net;

/// <summary>A building of the player on the map.</summary>
public sealed class PersonalBuildRecordData : IRecordRow
{
    /// <summary>The position of the tile in one number, with x in the upper half.</summary>
    public int Coord { get; set; }

    public int Type { get; set; }
    public string BuildName { get; set; } = "";
    public int BuildLevel { get; set; }
    public int ShowFireEffect { get; set; }
    public int BuildingStyle { get; set; }
    public int BuildState { get; set; }
    public long lBuildFinishTime { get; set; }
    public long lUpgradeTime { get; set; }
    public int nBuildMaxArmyCount { get; set; }
    public int nBuildCurArmyCount { get; set; }
    public long lAbandonTime { get; set; }

    /// <summary>The server time at which the building will be demolished, despite the name, or 0.</summary>
    public long PersonalBuildingRec { get; set; }

    public long lOccupyBeginTime { get; set; }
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
}

public sealed class PersonalBuildRecord() : Record<PersonalBuildRecordData>(RecordNameDefine.PERSONAL_BUILD);

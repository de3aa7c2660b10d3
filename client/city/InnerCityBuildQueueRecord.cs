namespace Ordovan.GameLogic.Net;

/// <summary>A plot with a construction in progress.</summary>
public sealed class BuildQueueData : IRecordRow
{
    /// <summary>The id of the plot with the construction.</summary>
    public int mBlankID { get; set; }

    public void SetData(VarStore vStore, int row) => mBlankID = vStore.GetInt();
}

/// <summary>The record of the plots of a city with a construction in progress.</summary>
public sealed class InnerCityBuildQueueRecord()
    : VirtualObjectRecord<BuildQueueData>(RecordNameDefine.RECORDNAME_BUILD_QUEUE);

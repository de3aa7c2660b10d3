/*
 * Lists the plots under construction, one id per row, kept current by the table messages that
 * VirtualObjectRecord handles.
 */
namespace Ordovan.GameLogic.Net;

/// <summary>A plot with a construction in progress.</summary>
public sealed class BuildQueueData : IRecordRow
{
    public int mBlankID { get; set; }

    public void SetData(VarStore vStore, int row) => mBlankID = vStore.GetInt();
}

public sealed class InnerCityBuildQueueRecord()
    : VirtualObjectRecord<BuildQueueData>(RecordNameDefine.RECORDNAME_BUILD_QUEUE);

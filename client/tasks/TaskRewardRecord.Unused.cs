namespace Ordovan.GameLogic.Net;

/// <summary>Not in use: a task whose reward the player has taken.</summary>
public sealed class TaskRewardData : IRecordRow
{
    public int TaskID { get; set; }

    public void SetData(VarStore vStore, int row) => TaskID = vStore.GetInt();
}

/// <summary>Not in use: the tasks whose rewards the player has taken.</summary>
public sealed class TaskRewardRecord() : Record<TaskRewardData>(RecordNameDefine.RECORDNAME_TASKREWARDRECORD);

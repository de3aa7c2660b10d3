/*
 * Searches the suggestions by the value of a single column, with exact equality for numbers and
 * texts alike.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DQQTaskSer
{
    public DQQTaskInfo? GetByID(int id) => mArrays.First(id, static (row, key) => row.ID == key);

    public DQQTaskInfo? GetByShowCondition(int showcondition) =>
        mArrays.First(showcondition, static (row, key) => row.ShowCondition == key);

    /// <summary>
    /// Compares text, not numbers: "10" doesn't find a row with "010".
    /// </summary>
    public DQQTaskInfo? GetByValue(string value) => mArrays.First(value, static (row, key) => row.Value == key);

    public DQQTaskInfo? GetByTaskName(string taskname) =>
        mArrays.First(taskname, static (row, key) => row.TaskName == key);

    public DQQTaskInfo? GetByTaskDes(string taskdes) => mArrays.First(taskdes, static (row, key) => row.TaskDes == key);

    public DQQTaskInfo? GetByLocal(int local) => mArrays.First(local, static (row, key) => row.Local == key);

    /// <summary>
    /// The whole text must match, so a target with plot and window is only found with both parts
    /// and their colon.
    /// </summary>
    public DQQTaskInfo? GetByTargetPos(string targetpos) =>
        mArrays.First(targetpos, static (row, key) => row.TargetPos == key);
}

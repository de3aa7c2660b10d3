/*
 * Forwards three further method names to GetProgress, GetDescription and GoToTask, so both names
 * of a pair give the same result.
 */
namespace Ordovan.GameLogic.Service;

// Older names.
public sealed partial class TaskTypeBase
{
    public string ResolveCriteriaSingle(TaskData? taskData, TaskMainInfo? mainInfo) => GetProgress(taskData, mainInfo);

    public string ResolveDes(TaskData taskData, TaskMainInfo mainInfo) => GetDescription(taskData, mainInfo);

    public bool LocationTask(TaskMainInfo? info) => GoToTask(info);
}

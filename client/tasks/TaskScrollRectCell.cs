using static Common.GetAwardState;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The cell of a task or a welcome gift, with a button that collects the reward, or leads to where the task can be
/// done.
/// </summary>
[Layout("TaskScrollRectCell")]
public class TaskScrollRectCell : ScrollCellBase
{
    /// <summary>Raised with the <see cref="TaskRow"/> of the row when the player collects its reward.</summary>
    public const int OnClickTaskItem = 10001;

    /// <summary>
    /// Raised with the <see cref="TaskRow"/> of a task when the player goes to its place, so the window must
    /// close.
    /// </summary>
    public const int OnLeave = 10002;

    [Child("Title")]
    CText mTitle = null!;

    [Child("Awards")]
    LoopHorizontalScrollRect mAwards = null!;

    [Child("Get")]
    CButton mGet = null!;

    [Child("Get/Text")]
    CText mGetText = null!;

    [Child("Go")]
    CButton mGo = null!;

    public override void Init()
    {
        base.Init();
        mAwards.SetCellClass<TaskAwardItem>();
        mGet.Clicked.Add(() =>
        {
            if (m_data is not TaskRow { AwardState: ACT_AWARD_STATE_CAN })
                return;
            // Disable the button immediately, so that a second click can't collect again. The server's answer updates
            // the row.
            mGet.Interactable = false;
            Raise(OnClickTaskItem, m_data);
        });
        mGo.Clicked.Add(() =>
        {
            if (m_data is TaskRow { ToDo: { } task } && TaskTypeFactory.Find(task.CriteriaType)?.GoToTask(task) == true)
                Raise(OnLeave, m_data);
        });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not TaskRow row)
            return;
        mTitle.text = row.TaskTarget;
        mAwards.Fill(RewardItems.CellsOf(row.AwardID));
        row.AwardState.Show(mGet, mGetText);
        mGo.Owner.SetActive(row.ToDo is not null);
        mGet.Owner.SetActive(row.ToDo is null);
    }

    public override void Destroy()
    {
        mAwards.ClearCells(true);
        base.Destroy();
    }
}

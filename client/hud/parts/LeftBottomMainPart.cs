/*
 * Connects this part's buttons and labels to the task, chat and fight services. OnStart registers
 * handlers that last until the part is destroyed, and OnShow draws the current tasks. Task changes
 * and changes of IsInRuins go through ShowTasks to ShowTask, which decides which of the two items
 * are visible, remembers their tasks and has FillTask write them. A click reads the remembered
 * task and either submits it or passes it on to GuideToTask. The battle notice stays hidden until
 * SetArmyTip is called.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The part with the battle notice, the latest chat message, and the two current tasks.</summary>
[Layout("MainPanel", "LeftBottomPart")]
public sealed class LeftBottomMainPart : BaseMainPart
{
    [Child("Tipper/ArmyTip")]
    CButton mBtnFightNotice = null!;

    [Child("Tipper/ArmyTip/Text")]
    CText mTextFightNoticeCount = null!;

    [Child("TalkButton")]
    SceneObject mTalkButton = null!;

    [Child("Tipper/TaskTips/Item1")]
    SceneObject mObjTips1 = null!;

    [Child("Tipper/TaskTips/Item1/bg/Text")]
    CText mTextContentTips1 = null!;

    [Child("Tipper/TaskTips/Item1/bg")]
    CButton btnChooseTips1 = null!;

    [Child("Tipper/TaskTips/Item1/Effect_UI_Task")]
    SceneObject mFinishEffectTips1 = null!;

    [Child("Tipper/TaskTips/Item2")]
    SceneObject mObjTips2 = null!;

    [Child("Tipper/TaskTips/Item2/bg/Text")]
    CText mTextContentTips2 = null!;

    [Child("Tipper/TaskTips/Item2/bg")]
    CButton btnChooseTips2 = null!;

    [Child("Tipper/TaskTips/Item2/Effect_UI_Task")]
    SceneObject mFinishEffectTips2 = null!;

    MainPanelChat chat = null!;
    /// <summary>
    /// The task last shown in the first item. ShowTask sets it and the click handler reads it.
    /// </summary>
    TaskMainInfo? mTaskMainInfo1;
    TaskMainInfo? mTaskMainInfo2;

    static TaskDataService? Tasks => API.DataService.Running<TaskDataService>();

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        // Must come first: it binds the Child fields that the following lines use.
        base.OnStart(node, canvas);
        Click(mBtnFightNotice, static () => API.UIService.Open<FightNoticePanelService>());
        mBtnFightNotice.Owner.SetActive(false);
        chat = new(mTalkButton);
        mTalkButton.SetActive(ChatPanelService.IsOpen);
        chat.On(MainPanel.CLICK_CHAT, () =>
        {
            if (ChatPanelService.IsOpen)
                Raise(MainPanel.CLICK_CHAT);
        });
        // Registered in OnStart, so the chat is cleaned up when the part is destroyed, not each
        // time it is hidden.
        AtEnd(chat.OnDestroy);
        Listen(EventDefine.OnTaskRecordChange, _ => ShowTasks());
        Follow(RolePropertyManager.IsInRuins, ShowTasks);
        // The lambda reads the field at the time of the click, so this one registration also
        // serves tasks that are shown later.
        Click(btnChooseTips1, () => OnClickTask(mTaskMainInfo1, "TaskMainInfo1 is null"));
        Click(btnChooseTips2, () => OnClickTask(mTaskMainInfo2, "TaskMainInfo2 is null"));
    }

    public override void OnShow(bool isWorldScene)
    {
        base.OnShow(isWorldScene);
        ShowTasks();
        if (ChatPanelService.IsOpen)
            chat.Open(null);
    }

    // ---------- fights

    public void SetArmyTip(List<FightArmyItemData> armies)
    {
        // The notice shows the count as given, so an empty list would give "0". Hiding it is left
        // to HideFightArmyTip.
        mTextFightNoticeCount.text = armies.Count.ToString();
        mBtnFightNotice.Owner.SetActive(true);
    }

    public void HideFightArmyTip() => mBtnFightNotice.Owner.SetActive(false);

    // ---------- tasks

    void ShowTasks()
    {
        if (Tasks is not { } tasks)
            return;
        tasks.GetShowTask(out var firstTask, out var secondTask);
        ShowTask(firstTask, secondTask);
    }

    public void ShowTask(TaskMainInfo? info1, TaskMainInfo? info2)
    {
        // While the task function is switched off, both tasks count as missing, which hides both
        // items below.
        if (!API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_TASK))
        {
            info1 = null;
            info2 = null;
        }
        mObjTips1.SetActive(info1 is not null);
        mObjTips2.SetActive(info2 is not null);
        if (info1 is not null)
        {
            mTaskMainInfo1 = info1;
            FillTask(info1, btnChooseTips1, mTextContentTips1, mFinishEffectTips1);
        }
        if (info2 is not null)
        {
            mTaskMainInfo2 = info2;
            FillTask(info2, btnChooseTips2, mTextContentTips2, mFinishEffectTips2);
        }
    }

    static void FillTask(TaskMainInfo info, CButton button, CText text, SceneObject doneEffect)
    {
        if (Tasks is not { } tasks || tasks.FindTask(info.TaskID) is not { } task)
            return;
        // The kind of the task's criteria words the progress text, so without it the item isn't
        // written.
        if (TaskTypeFactory.Find(info.CriteriaType) is not { } kind)
            return;
        var isDone = task.TaskState == TaskStatusTypes.TASK_STATUS_CANSUBMIT;
        doneEffect.SetActive(isDone);
        button.Meaning = (info.TaskID, isDone);
        text.text = kind.GetShortProgress(task, info);
    }

    /// <summary>Hands in a finished task, or leads the player to the place of an unfinished one.</summary>
    /// <param name="missingText">The text to log if there is no task.</param>
    static void OnClickTask(TaskMainInfo? info, string missingText)
    {
        if (info is null)
            LogHelper.Log(missingText);
        else if (Tasks is not { } tasks)
            LogHelper.Log("TaskDataService Not Runing");
        else if (tasks.FindTask(info.TaskID) is not { } task)
            LogHelper.LogError($"Cant load TaskData by   TaskType:{info.Type}\tTaskID:{info.TaskID}");
        else if (task.TaskState == TaskStatusTypes.TASK_STATUS_CANSUBMIT)
            tasks.SubmitTask(info.TaskID);
        else
            GuideToTask(info);
    }

    /// <summary>
    /// Leads to an unfinished task by showing its place, opening its window, or both. While a guide
    /// is running, it opens no window and shows the place only if Position is at least 1.
    /// </summary>
    static void GuideToTask(TaskMainInfo info)
    {
        if (API.DataService.Running<GuideDataService>()?.HasGuide() == true)
        {
            if (info.Position >= 1)
                LocateTask();
            return;
        }
        // PanelName can hold several names separated by commas, and only the first non-empty one
        // counts: ",A,B" gives "A". The result is null if there is none.
        var window = info.PanelName.Split(',', StringSplitOptions.RemoveEmptyEntries).FirstOrDefault();
        // ShowTutorialOf stands on the left so that it is called even without a window. If it
        // returns false and there is a window, the place isn't shown and only the window opens.
        if (GuideDataService.ShowTutorialOf(info) || window is null)
            LocateTask();
        if (window is null)
            return;
        // Only the task panel receives an argument, the id of the task.
        if (!API.UIService.Open(window, window == nameof(TaskPanelService) ? VarStores.Of(info.TaskID) : null))
            LogHelper.LogError("Open Panel is Error! by PanelName=", window);

        void LocateTask()
        {
            // Does nothing for a task whose NeedLoc is false or whose criteria have no known kind.
            if (info.NeedLoc)
                TaskTypeFactory.Find(info.CriteriaType)?.GoToTask(info);
        }
    }
}

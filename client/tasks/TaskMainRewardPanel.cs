namespace Ordovan.GameLogic.UI;

/// <summary>
/// The first heroes that main tasks give as rewards, each with the name of the task. Buttons lead to the ranks of
/// nobility and to the tasks.
/// </summary>
[Layout("TaskMainRewardPanel")]
public sealed class TaskMainRewardPanel : IPanel
{
    /// <summary>Raised with the id of the hero that was clicked.</summary>
    public const int OnHeroClickEvent = 10001;

    /// <summary>Raised when the player opens the ranks of nobility.</summary>
    public const int OnNobilityClickEvent = 10004;

    /// <summary>Raised when the player opens the tasks.</summary>
    public const int OnClickGoToBtnEvent = 10007;

    [Child("UI/Heroes")]
    Transform mHeroes = null!;

    [Child("UI/Rank")]
    CButton mRank = null!;

    [Child("UI/Honour")]
    CButton mHonour = null!;

    [Child("Frame/BtnGo")]
    CButton mBtnGo = null!;

    [Child("Frame/Close")]
    CButton mCloseBtn = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mBtnGo.Clicked.Add(() => Raise(OnClickGoToBtnEvent));
        mRank.Clicked.Add(() => Raise(OnNobilityClickEvent));
        mHonour.Clicked.Add(() => Raise(OnNobilityClickEvent));
        var tasksWithHero = (Tables.Get<TaskMainSerializer>()?.GetTasks(TaskKind.Main) ?? [])
            .Select(static task => (Task: task, Hero: SevenDayTaskPanel.FindHeroInReward(task.AwardID)))
            .Where(static entry => entry.Hero is not null)
            .ToList();
        for (var index = 0; index < mHeroes.Count; index++)
        {
            var hasHero = index < tasksWithHero.Count;
            mHeroes[index].Owner.SetActive(hasHero);
            if (hasHero)
                ShowHero(mHeroes[index], tasksWithHero[index].Task, tasksWithHero[index].Hero!);
        }
    }

    void ShowHero(Transform card, TaskMainInfo task, string hero)
    {
        card.Find("Mask/Hero")!.Owner.Get<CPhotoImage>()!.SetTexture(API.UITools.GetHeroPath(hero));
        card.Find("Name")!.Owner.Get<CText>()!.text = API.Text.GetNameString(
            Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(hero)?.Name
        );
        card.Find("Task")!.Owner.Get<CText>()!.text = API.Text.GetTaskString(TaskDefine.TaskName(task.TaskID));
        card.Owner.Get<CButton>()!.Clicked.Add(() => Raise(OnHeroClickEvent, hero));
    }
}

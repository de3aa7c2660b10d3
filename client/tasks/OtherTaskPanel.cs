namespace Ordovan.GameLogic.UI;

/// <summary>Growth tasks and conquest tasks, a tab each, with a picture of the hero to earn.</summary>
[Layout("OtherTaskPanel")]
public sealed class OtherTaskPanel : IPanel
{
    /// <summary>Raised when the player collects the reward of a task. Value: its <see cref="TaskRow"/>.</summary>
    public const int ONSUBMIT = 10001;

    /// <summary>Raised when the player has chosen another type of tasks.</summary>
    public const int ONSELECT = 10002;

    /// <summary>
    /// Raised when the player has clicked the hero of the main reward. Value: the table row of the hero's card.
    /// </summary>
    public const int ONSHOWHERO = 10003;

    const int GrowthTab = 0;
    const int ConquestTab = 1;
    const string DefaultHero = "Hero5008"; // "Captain Imara"

    [Child("UI")]
    SceneObject mUI = null!;

    [Child("UI/Close")]
    CButton mClose = null!;

    [Child("UI/Kinds")]
    CustomToggleGroup mKinds = null!;

    [Child("UI/Shop")]
    CButton mShop = null!;

    [Child("UI/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("UI/Tips")]
    SceneObject mTips = null!;

    [Child("UI/Hero/Photo")]
    CRawImage mHeroPhoto = null!;

    [Child("UI/Hero/Photo")]
    CButton mHeroButton = null!;

    [Child("UI/Hero/Name")]
    CText mHeroName = null!;

    RewardTabs? rewardTabs;
    List<List<TaskRow>>? tasksByTab;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        rewardTabs = new(mUI);
        mShop.Clicked.Add(static () => API.UIService.Open<ConquerShopPanelService>());
        mScroll.SetCellClass<TaskScrollRectCell>();
        mScroll.On<TaskRow>(TaskScrollRectCell.OnClickTaskItem, row => Raise(ONSUBMIT, row));
        mScroll.On<TaskRow>(TaskScrollRectCell.OnLeave, _ => Close());
        mKinds.Register(_ => Raise(ONSELECT));
        if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(GetHeroId()) is not { } card)
            return;
        mHeroName.text = API.Text.GetNameString(card.Name);
        API.UITools.SetRawImage(mHeroPhoto, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(card.ID));
        mHeroButton.Clicked.Add(() => Raise(ONSHOWHERO, card));
    }

    public override void OnDestroy()
    {
        rewardTabs?.Destroy();
        base.OnDestroy();
    }

    /// <summary>Returns the id of the hero whom the window shows. It depends on the type of world.</summary>
    static string GetHeroId()
    {
        var heroes = API.StringHelper.Split(
            API.Text.GetGameConfigString("OtherTaskHeros"),
            ';',
            StringSplitOptions.RemoveEmptyEntries
        );
        var worldType = API.Role.WorldTaskIndex;
        return worldType >= 1 && worldType <= heroes.Length ? heroes[worldType - 1] : DefaultHero;
    }

    /// <summary>Shows the tasks of the selected tab.</summary>
    /// <param name="tasks">The tasks of each tab.</param>
    public void FreshTaskUI(List<List<TaskRow>> tasks)
    {
        // Open the conquest tasks first if all growth tasks are done.
        var isFirstTime = tasksByTab is null;
        tasksByTab = tasks;
        if (isFirstTime)
            mKinds.SetIndex(tasks[GrowthTab].Count == 0 ? ConquestTab : GrowthTab);
        var selectedTasks = tasks[Math.Clamp(mKinds.CurentIndex, GrowthTab, ConquestTab)];
        mScroll.Fill(selectedTasks);
        mTips.SetActive(selectedTasks.Count == 0);
        for (var tab = GrowthTab; tab <= ConquestTab; tab++)
            mKinds.SetRedPoint(
                tab,
                tasks[tab].Exists(static row => row.AwardState == GetAwardState.ACT_AWARD_STATE_CAN)
            );
    }
}

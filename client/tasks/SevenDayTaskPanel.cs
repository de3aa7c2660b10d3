using static Common.GetAwardState;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window with the tasks and welcome gifts of a new player's first seven days, a tab for each day.
/// </summary>
[Layout("SevenDayTaskPanel")]
public sealed class SevenDayTaskPanel : IPanel
{
    /// <summary>
    /// Raised when the player collects the reward of a task, or a welcome gift. Value: its <see cref="SenvenDayInfo"/>.
    /// </summary>
    public const int ONSUBMIT = 10001;

    /// <summary>Raised when the player has chosen a day. Value: its number, from 1.</summary>
    public const int ONSELECT = 10002;

    /// <summary>Raised when the player has clicked the hero of a reward. Value: the id of the hero's card.</summary>
    public const int ONSHOWHERO = 10003;

    /// <summary>Not in use. The same as <see cref="LoginGifts.WelcomeDays"/>.</summary>
    public const int SENVEN = LoginGifts.WelcomeDays;

    /// <summary>The day with the best hero except for that of the last day.</summary>
    const int ThirdDay = 3;

    [Child("UI")]
    SceneObject mUI = null!;

    [Child("UI/Close")]
    CButton mClose = null!;

    [Child("UI/Time")]
    CText mTime = null!;

    [Child("UI/Days")]
    CustomToggleGroup mDays = null!;

    [Child("UI/Heroes")]
    SceneObject mHeroes = null!;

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

    [Child("UI/Hero/Day")]
    CText mHeroDay = null!;

    RewardTabs? rewardTabs;
    Dictionary<int, List<SenvenDayInfo>> mSevenLoginDataDic = [];
    List<string> mSevenHeroStrIDArr = [];
    string mShowImgHeroID = "";

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        rewardTabs = new(mUI);
        mScroll.SetCellClass<TaskScrollRectCell>();
        mScroll.On<SenvenDayInfo>(TaskScrollRectCell.OnClickTaskItem, row => Raise(ONSUBMIT, row));
        mScroll.On<SenvenDayInfo>(TaskScrollRectCell.OnLeave, _ => Close());
        mHeroButton.Clicked.Add(() => ShowHero(mShowImgHeroID));
        mDays.UseLimt = true;
        mDays.Register(index => Raise(ONSELECT, index + 1));
        for (var day = 1; day <= LoginGifts.WelcomeDays; day++)
        {
            var dayText = mDays.Transform.Find($"Day{day}/Text")!.Owner.Get<CText>()!;
            dayText.text = API.Text.GetUIString("UI_LoginActivity_05", day); // "Day {0}"
            var heroIndex = day - 1;
            GetHeroButton(heroIndex)
                .Clicked.Add(() =>
                {
                    if (heroIndex < mSevenHeroStrIDArr.Count)
                        ShowHero(mSevenHeroStrIDArr[heroIndex]);
                });
        }
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // This date is only a hint for players who log in every day. Everything else here counts days with a login, and
        // nothing ends on the date.
        var endTime = API.Role.RoleCreateTime + (long)RolePropertyManager.FirstDays * ServerDays.Seconds;
        // After the end there is no date: tasks of missed days can still be done.
        var isOver = endTime <= GameTime.GetServerTimestamp;
        // "Until {0}"
        mTime.text = isOver ? "" : API.Text.GetUIString("UI_SevenTask_08", Wording.Date(endTime));
    }

    /// <summary>Fills the window. It opens at the newest day, and later updates keep the selected day.</summary>
    public void Open(Dictionary<int, List<SenvenDayInfo>> days, List<string> heroes, List<bool> redPoint)
    {
        var today = Math.Clamp(API.Role.LoginDays, 1, LoginGifts.WelcomeDays);
        var isFirstTime = mSevenHeroStrIDArr.Count == 0;
        mSevenHeroStrIDArr = heroes;
        mDays.SetLimtCount(API.Role.LoginDays);
        for (var day = 1; day <= LoginGifts.WelcomeDays; day++)
            mDays.Transform.Find($"Day{day}/Lock")!.Owner.SetActive(day > today);
        InitHeadIcon(heroes);
        if (isFirstTime)
            mDays.SetIndex(today - 1);
        FreshPanel(GetCurrentIndex() + 1, days);
        UpdateTaskStateRedPoint(redPoint);
    }

    public int GetCurrentIndex() => mDays.CurentIndex;

    public void UpdateTaskStateRedPoint(List<bool> redPoint)
    {
        for (var day = 0; day < redPoint.Count; day++)
            mDays.SetRedPoint(day, redPoint[day]);
    }

    public void FreshPanel(int day, Dictionary<int, List<SenvenDayInfo>> days)
    {
        mSevenLoginDataDic = days;
        var rows = days.GetValueOrDefault(day) ?? [];
        mScroll.Fill(rows);
        mTips.SetActive(rows.Count == 0);
        ShowSevenHeroImg();
    }

    // ---------- heroes to earn

    CButton GetHeroButton(int index) => mHeroes.Transform.Find($"Hero{index + 1}")!.Owner.Get<CButton>()!;

    void InitHeadIcon(List<string> heroes)
    {
        for (var index = 0; index < heroes.Count && index < LoginGifts.WelcomeDays; index++)
        {
            var portrait = GetHeroButton(index).Transform.Find("Head")!.Owner.Get<CPhotoImage>()!;
            portrait.SetTexture(API.UITools.GetHeroPath(heroes[index]));
        }
    }

    /// <summary>Shows the hero of the third day until it has been collected, then that of the last day.</summary>
    void ShowSevenHeroImg()
    {
        if (mSevenHeroStrIDArr.Count < LoginGifts.WelcomeDays)
            return;
        var canStillGetThirdHero =
            mSevenLoginDataDic
                .GetValueOrDefault(ThirdDay)
                ?.Exists(static row =>
                    row.AwardState != ACT_AWARD_STATE_GOT && FindHeroInReward(row.AwardID) is not null
                ) == true;
        var day = canStillGetThirdHero ? ThirdDay : LoginGifts.WelcomeDays;
        mShowImgHeroID = mSevenHeroStrIDArr[day - 1];
        if (Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(mShowImgHeroID) is not { } card)
            return;
        API.UITools.SetRawImage(mHeroPhoto, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(card.ID));
        mHeroName.text = API.Text.GetNameString("HeroSuit_" + card.CharacterSuitID);
        mHeroDay.text = API.Text.GetUIString("UI_LoginActivity_05", day); // "Day {0}"
    }

    void ShowHero(string hero)
    {
        if (hero.Length > 0)
            Raise(ONSHOWHERO, hero);
    }

    /// <summary>Returns the id of the first hero in a reward, or null.</summary>
    public static string? FindHeroInReward(string? award) =>
        DSerMgr
            .Ins.GetAwardConfigInfo(award)
            ?.Item.List.Select(static item => item.ItemID)
            .FirstOrDefault(static id =>
                Tables.Get<HeroSerializer>()?.GetHeroInfoByHeroId(id)?.ItemType == (int)Card_Type.HeroCard
            );

    public override void OnDestroy()
    {
        rewardTabs?.Destroy();
        base.OnDestroy();
    }
}

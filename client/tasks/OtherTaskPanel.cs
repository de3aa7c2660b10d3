namespace Ordovan.GameLogic.UI;

[Layout("OtherTaskPanel")]
public sealed class OtherTaskPanel() : IPanel("OtherTaskPanel")
{
    public const int ONSUBMIT = 10001, ONSELECT = 10002;
    public const int Growth = 0, Conquest = 1;

    const string UsualHero = "Hero5008";
    const int OfTheBook = 3;

    [Child("UI")] SceneObject mUI = null!;
    [Child("UI/Close")] CButton mClose = null!;
    [Child("UI/Tabs")] CustomToggleGroup mTabs = null!;
    [Child("UI/Shop")] CButton mShop = null!;
    [Child("UI/SevenDays")] CButton mSevenDays = null!;
    [Child("UI/LoopVerticalScrollRect")] LoopVerticalScrollRect mScroll = null!;
    [Child("UI/Tips")] SceneObject mTips = null!;
    [Child("UI/Hero/Photo")] CRawImage mHeroPhoto = null!;
    [Child("UI/Hero/Photo")] CButton mHeroButton = null!;
    [Child("UI/Hero/Name")] CText mHeroName = null!;

    ActivityTabs? tabs;

    public override void OnStart()
    {
        base.OnStart();
        tabs = new(mUI);
        mClose.Clicked.Add(Close);
        mTabs.Register(_ => DispatchEvent(new BubbleEvent(ONSELECT)));
        mShop.Clicked.Add(static () => API.UIService.Open<ConquerShopPanelService>());
        mSevenDays.Clicked.Add(static () => API.UIService.Open<SevenDayTaskPanelService>());
        mScroll.SetCellClass<SevenItemCell>();
        mScroll.On<SenvenDayInfo>(SevenItemCell.OnClickTaskItem, row => DispatchEvent(new BubbleEvent(ONSUBMIT, VarStores.Of(row))));
        ShowHero();
    }

    public override void OnDestroy()
    {
        tabs?.Destroy();
        mScroll.ClearCells(true);
        base.OnDestroy();
    }

    public int GetCurrentIndex() => mTabs.CurentIndex;
    public void SelectIndex(int index) => mTabs.SetIndex(index);

    public void ShowRedPoints(bool growth, bool conquest)
    {
        mTabs.SetRedPoint(Growth, growth);
        mTabs.SetRedPoint(Conquest, conquest);
    }

    public void FreshTaskUI(List<SenvenDayInfo> rows)
    {
        mScroll.SetObjectsToFill(rows);
        mScroll.RefillCells();
        mTips.SetActive(rows.Count == 0);
    }

    /// <summary>Each world has a hero of its own.</summary>
    static string GetHeroId() => API.Text.GetGameConfigString("OtherTaskHeros").Split(';', StringSplitOptions.RemoveEmptyEntries).ElementAtOrDefault(API.Role.WorldTaskIndex - 1) ?? UsualHero;

    void ShowHero()
    {
        var hero = GetHeroId();
        if (API.Serial.GetSerializer<HeroSerializer>()?.GetHeroInfoByHeroId(hero) is not { } card) return;
        API.UITools.SetRawImage(mHeroPhoto, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(hero), "default");
        mHeroName.text = API.Text.GetNameString(card.Name);
        mHeroButton.Clicked.Add(() => API.UIService.Open<NewHeroCardInfoPanelSvr>(VarStores.Of(new General(card, bHandBook: true, nLevel: 1, soldierLvType: 0), OfTheBook)));
    }
}

namespace Ordovan.GameLogic.UI;

/// <summary>The offices of the city on one side; on the other the officer who holds the chosen one, with his work.</summary>
[Layout("AssistInteractPanel")]
public sealed class AssistInteractPanel() : IPanel("AssistInteractPanel")
{
    public const int AFTER_SHOW_PANEL = 1000, OFFICER_CHOICE = 1001, RELIEVE = 1003, TAKE_GIFT = 1004;

    [Child("Mask")] CButton mMask = null!;
    [Child("UIFrame/btnClose")] CButton mInterBtnClose = null!;
    [Child("UIFrame/Count")] CText mProfessionCountTxt = null!;
    [Child("UIFrame/City")] CText mCity = null!;
    [Child("UIFrame/ProfessionScroll")] LoopVerticalScrollRect mProfessionScroll = null!;
    [Child("UIFrame/Name")] CText mName = null!;
    [Child("UIFrame/Chat")] CText mChat = null!;
    [Child("UIFrame/btnRelieve")] CButton mBtnRelieve = null!;
    [Child("UIFrame/InteractScroll")] LoopVerticalScrollRect mInteractScroll = null!;
    [Child("UIFrame/ObtainItems")] SceneObject mObtainObj = null!;
    [Child("UIFrame/ObtainItems/ItemScroll")] LoopHorizontalScrollRect mItemScroll = null!;
    [Child("UIFrame/ObtainItems/GetItemBtn")] CButton mGetItemBtn = null!;

    int mPost;
    General? mOfficer;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mInterBtnClose.Clicked.Add(Close);
        mProfessionScroll.SetCellClass<AssistChoiceInterCell>();
        mProfessionScroll.On<AssistChoiceCellData>(AssistChoiceInterCell.ON_CLICK, OnPost);
        mInteractScroll.SetCellClass<AssistInterCell>();
        mInteractScroll.On(AssistInterCell.ONCLICK_ASSISTINTER, about => Spend(mInteractScroll.Owner, AssistInterCell.ONCLICK_ASSISTINTER, about));
        mItemScroll.SetCellClass<EquipCell>();
        mGetItemBtn.Clicked.Add(() => { if (mOfficer is { } hero) Spend(mGetItemBtn.Owner, TAKE_GIFT, VarStores.Of(hero.objIndex)); });
        mBtnRelieve.Clicked.Add(OnRelieve);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        DispatchEvent(new BubbleEvent(AFTER_SHOW_PANEL, VarStores.Of(0)));
    }

    public void Refresh(IReadOnlyList<HeroOfficerData> posts)
    {
        var heroes = API.DataService.Running<GeneralInfoService>();
        var table = API.Serial.GetXmlSerializer<DHeroOfficerExpSer>();
        var cells = posts.Select(post => new AssistChoiceCellData(post.HeroPos == 0 ? null : heroes?.GetGeneralByPos(post.HeroPos), post.OfficerType, post.IsOpen == 1,
            table?.GetNeedCityLevel(post.OfficerType) ?? 0)).OrderBy(static cell => cell.CityLevel).ToList();
        if (mPost == 0 && cells.Count > 0) mPost = cells[0].Post;
        mProfessionCountTxt.text = API.Text.GetUIString("UI_DailyActivity_10", cells.Count(static cell => cell.General is not null), cells.Count(static cell => cell.IsOpen));
        mCity.text = API.Text.GetUIString("UI_Officer_City", API.Role.CityBoom, API.Role.CityStable);
        mProfessionScroll.SelectedIndex = cells.FindIndex(cell => cell.Post == mPost);
        mProfessionScroll.SetObjectsToFill(cells);
        mProfessionScroll.RefillCells();
        mOfficer = cells.Find(cell => cell.Post == mPost)?.General;
        ShowOfficer();
    }

    public override void OnDestroy()
    {
        foreach (var list in (LoopScrollRect?[])[mProfessionScroll, mInteractScroll, mItemScroll]) list?.ClearCells(true);
        base.OnDestroy();
    }

    void ShowOfficer()
    {
        var state = mOfficer?.AJState;
        mBtnRelieve.Owner.SetActive(mOfficer is not null && state != General.AJStateEnum.AJS_OVER_WAITGIFT);
        mInteractScroll.Owner.SetActive(state == General.AJStateEnum.AJS_NONE);
        mObtainObj.SetActive(state == General.AJStateEnum.AJS_OVER_WAITGIFT);
        mName.text = mOfficer is null ? "" : API.Text.GetNameString(mOfficer.strID);
        mChat.text = mOfficer is null ? API.Text.GetUIString("UI_Officer_Choose") : Said(mOfficer);
        if (mOfficer is not { } hero) return;
        var offers = API.DataService.Running<HeroAssistDataService>();
        offers?.QueryHeroAJRecordData(hero.objIndex);
        mInteractScroll.SetObjectsToFill((offers?.GetAssistEventData(hero.objIndex) ?? []).ConvertAll(offer => new AssistInterCellData(offer.eventID, hero, offer.Row)));
        mInteractScroll.RefillCells();
        mItemScroll.SetObjectsToFill(hero.AJGiftInfo.Split([',', ';'], StringSplitOptions.RemoveEmptyEntries).Select(static part => part.Split(':'))
            .Where(static part => part.Length == 2).Select(static part => new EquipCellData(part[0], part[1])).ToList());
        mItemScroll.RefillCells();
    }

    /// <summary>What the officer says of himself, or of his work.</summary>
    static string Said(General hero)
    {
        var work = API.Serial.GetXmlSerializer<DAJEventSer>()?.Get(hero.CurEventID);
        if (work is null || hero.AJState == General.AJStateEnum.AJS_NONE)
            return API.Text.GetUIString(API.Serial.GetXmlSerializer<DHeroOfficerExpSer>()?.GetFirstChat((int)hero.AssistJob, (int)hero.CurOfficer) ?? "");
        var what = API.Text.GetUIString(work.Desc);
        if (hero.AJState == General.AJStateEnum.AJS_ACCEPT) return API.Text.GetUIString("UI_HeroGPInter15", what, API.UITools.GetTimeContent2(AssistInterCell.TimeOf(hero, work)));
        return API.Text.GetUIString("UI_HeroGPInter25", what) + "\n" + API.Text.GetUIString("UI_HeroGPInter12", hero.AJAddHeroExp, API.Text.GetUIString("UI_HeroGP_04"), hero.AJAddAJExp)
            + Change(hero.AJAddCityBoom, "UI_HeroGPInter20", "UI_HeroGPInter21") + Change(hero.AJAddCityStable, "UI_HeroGPInter22", "UI_HeroGPInter23");

        static string Change(int by, string more, string less) => by == 0 ? "" : API.Text.GetUIString(by > 0 ? more : less, by);
    }

    void OnPost(AssistChoiceCellData post)
    {
        if (!post.IsOpen) return;
        (mPost, mOfficer) = (post.Post, post.General);
        DispatchEvent(new BubbleEvent(AFTER_SHOW_PANEL, VarStores.Of(0)));
        if (post.General is null) DispatchEvent(new BubbleEvent(OFFICER_CHOICE, VarStores.Of(post.Post)));
    }

    void OnRelieve()
    {
        if (mOfficer is not { } hero) return;
        void Relieve() => DispatchEvent(new BubbleEvent(RELIEVE, VarStores.Of(hero.objIndex, (int)hero.CurOfficer)));
        if (hero.AJState == General.AJStateEnum.AJS_ACCEPT) Spending.Ask(API.Text.GetUIString("UI_HeroGPInter18"), () => StateOf(hero), Relieve);
        else Relieve();
    }

    /// <summary>The buttons wait until the officer has begun, or handed over what he has.</summary>
    void Spend(SceneObject place, int what, VarStore about)
    {
        if (mOfficer is { } hero) Spending.Send(place, () => StateOf(hero), () => DispatchEvent(new BubbleEvent(what, about)));
    }

    static General.AJStateEnum? StateOf(General hero) => API.DataService.Running<GeneralInfoService>()?.GetGeneralByUID(hero.strUID)?.AJState;
}

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The advisors' hall: the posts in the city, the officer who holds the selected post, the conversation with them, and
/// their work.
/// </summary>
[Layout("AssistInteractPanel")]
public sealed class AssistInteractPanel : IPanel
{
    /// <summary>Raised with the post for which the player wants to choose an officer.</summary>
    public const int OFFICER_CHOICE = 1001;

    /// <summary>Raised with the officer from whom the player takes the post.</summary>
    public const int RELIEVE = 1003;

    /// <summary>Raised with the officer whose reward the player takes.</summary>
    public const int TAKE_REWARD = 1004;

    [Child("Background")]
    CRawImage mBackground = null!;

    [Child("Officer")]
    SceneObject mPerson = null!;

    [Child("Officer/Figure")]
    CRawImage mFigure = null!;

    [Child("Capital")]
    SceneObject mCapital = null!;

    [Child("Capital/Prosperity")]
    CButton mProsperityBtn = null!;

    [Child("Capital/Prosperity/Text")]
    CText mBoomAmount = null!;

    [Child("Capital/Safe")]
    CButton mSafeBtn = null!;

    [Child("Capital/Safe/Text")]
    CText mStableAmount = null!;

    [Child("UIFrame/btnClose")]
    CButton mInterBtnClose = null!;

    /// <summary>How many of the open posts have an officer.</summary>
    [Child("UIFrame/Count")]
    CText mProfessionCountTxt = null!;

    /// <summary>The posts.</summary>
    [Child("UIFrame/ProfessionScroll")]
    LoopVerticalScrollRect mProfessionScroll = null!;

    [Child("UIFrame/Plate/Name")]
    CText mName = null!;

    [Child("UIFrame/Plate/Post")]
    CText mPostName = null!;

    [Child("UIFrame/Chat")]
    LoopVerticalScrollRect mChatScroll = null!;

    [Child("UIFrame/Nobody")]
    SceneObject mNobody = null!;

    [Child("UIFrame/Nobody/btnAppoint")]
    CButton mBtnAppoint = null!;

    [Child("UIFrame/Work")]
    SceneObject mWork = null!;

    [Child("UIFrame/Work/Left")]
    CText mLeft = null!;

    [Child("UIFrame/btnRelieve")]
    CButton mBtnRelieve = null!;

    /// <summary>The work that the officer offers to do.</summary>
    [Child("UIFrame/InteractScroll")]
    LoopVerticalScrollRect mInteractScroll = null!;

    [Child("UIFrame/ObtainItems")]
    SceneObject mObtainObj = null!;

    [Child("UIFrame/ObtainItems/ItemScroll")]
    LoopHorizontalScrollRect mItemScroll = null!;

    [Child("UIFrame/ObtainItems/GetItemBtn")]
    CButton mGetItemBtn = null!;

    PurseSubUI purse = null!;
    IReadOnlyList<HeroOfficerData> mPosts = [];
    HeroAssistDef.OfficerType mPost;
    General? mOfficer;
    List<FakeChatData>? shownLines;

    public override void OnStart()
    {
        base.OnStart();
        mInterBtnClose.Clicked.Add(Close);
        mBtnAppoint.Clicked.Add(() => Raise(OFFICER_CHOICE, mPost));
        mProsperityBtn.Clicked.Add(ExplainCityValues);
        mSafeBtn.Clicked.Add(ExplainCityValues);
        purse = new(mCapital);
        mChatScroll.SetCellClass<FakeChatCell>();
        mProfessionScroll.SetCellClass<AssistChoiceInterCell>();
        mProfessionScroll.On<AssistChoiceCellData>(AssistChoiceInterCell.ON_CLICK, OnPost);
        mInteractScroll.SetCellClass<AssistInterCell>();
        mInteractScroll.On<AssistInterCellData>(AssistInterCell.ONCLICK_ASSISTINTER, offer =>
            SendOrder(mInteractScroll.Owner, () => Raise(AssistInterCell.ONCLICK_ASSISTINTER, offer))
        );
        mItemScroll.SetCellClass<EquipCell>();
        mGetItemBtn.Clicked.Add(() => SendOrder(mGetItemBtn.Owner, () => Raise(TAKE_REWARD, mOfficer)));
        mBtnRelieve.Clicked.Add(OnRelieve);
    }

    /// <summary>Tells the player what the prosperity and public order of their cities are for.</summary>
    public static void ExplainCityValues() =>
        API.CommonUI.ShowMsgBox(
            // "Prosperity {0}, order {1}. Both grow with your officers' work, and greater tasks need more of…"
            API.Text.GetUIString("UI_HeroGPInter19", API.Role.CityBoom, API.Role.CityStable),
            MessageBoxType.OK
        );

    public void Refresh(IReadOnlyList<HeroOfficerData> posts)
    {
        mPosts = posts;
        var heroes = API.DataService.Running<GeneralInfoService>();
        var table = Tables.Get<DHeroOfficerExpSer>();
        var cells = posts
            .Select(post => new AssistChoiceCellData(
                post.HeroPos == 0 ? null : heroes?.GetGeneralByPos(post.HeroPos),
                (HeroAssistDef.OfficerType)post.OfficerType,
                post.IsOpen == TableFlag.Yes,
                table?.GetNeedCityLevel(post.OfficerType) ?? 0
            ))
            .OrderBy(static cell => cell.CityLevel)
            .ToList();
        if (mPost == HeroAssistDef.OfficerType.OT_NONE && cells.Count > 0)
            mPost = cells[0].Post;
        mProfessionCountTxt.text = API.Text.GetUIString(
            "UI_DailyActivity_10",
            cells.Count(static cell => cell.General is not null),
            cells.Count(static cell => cell.IsOpen)
        );
        mBoomAmount.text = Wording.Amount(API.Role.CityBoom);
        mStableAmount.text = Wording.Amount(API.Role.CityStable);
        mProfessionScroll.SelectedIndex = cells.FindIndex(cell => cell.Post == mPost);
        mProfessionScroll.Fill(cells);
        mOfficer = cells.Find(cell => cell.Post == mPost)?.General;
        ShowOfficer();
    }

    public override void OnDestroy()
    {
        purse?.OnDestroy();
        base.OnDestroy();
    }

    void ShowOfficer()
    {
        var state = mOfficer?.AJState;
        mBtnRelieve.Owner.SetActive(mOfficer is not null && state != AJStateEnum.AJS_OVER_WAITGIFT);
        mInteractScroll.Owner.SetActive(state == AJStateEnum.AJS_NONE);
        mObtainObj.SetActive(state == AJStateEnum.AJS_OVER_WAITGIFT);
        mPerson.SetActive(mOfficer is not null);
        mNobody.SetActive(mOfficer is null && mPost != HeroAssistDef.OfficerType.OT_NONE);
        mWork.SetActive(state == AJStateEnum.AJS_ACCEPT);
        var post = API.Text.GetNameString(mPost.ToString());
        mName.text = mOfficer is null ? post : API.Text.GetNameString(mOfficer.strID);
        mPostName.text = mOfficer is null ? "" : Wording.Level(post, mOfficer.AJLevel);
        var work = mOfficer is null ? null : Tables.Get<DAJEventSer>()?.Get(mOfficer.CurEventID);
        var isEuropean = API.Role.HasEuropeanCity;
        var ownPicture = isEuropean ? work?.ErupoeBG : work?.ChinaBG;
        var usualPicture = isEuropean ? "EuropeanOffice" : "ChineseOffice";
        API.UITools.SetRawImage(
            mBackground,
            ResourceDefine.BackgroundPath,
            string.IsNullOrEmpty(ownPicture) ? usualPicture : ownPicture
        );
        ShowTalk(mOfficer is null ? [] : BuildConversation(mOfficer, work));
        if (mOfficer is not null)
            ShowPerson(mOfficer);
    }

    /// <summary>Shows the officer, the work that they offer to do, and the reward that they have brought.</summary>
    void ShowPerson(General hero)
    {
        API.UITools.SetRawImage(mFigure, ResourceDefine.Hero2048PhotoPath, API.UITools.Get2048HeroPath(hero.strID));
        if (hero.AJState == AJStateEnum.AJS_ACCEPT)
            Countdown.Start(mLeft, hero.EndEventTime);
        // After a reconnect, this can run before the data service has read the hero's offers again.
        var officers = API.DataService.Running<HeroAssistDataService>();
        officers?.QueryHeroAJRecordData(hero.objIndex);
        var offers = officers?.GetAssistEventData(hero.objIndex) ?? [];
        mInteractScroll.Fill(offers.ConvertAll(offer => new AssistInterCellData(offer.eventID, hero, offer.Row)));
        List<EquipCellData> reward = [];
        foreach (var part in hero.AJGiftInfo.Split(','))
            if (part.Split(':') is [var item, var count])
                reward.Add(new(item, count));
        mItemScroll.Fill(reward);
    }

    /// <summary>
    /// Shows the conversation. If nothing new has been said it isn't refilled, because that would scroll to the end.
    /// </summary>
    void ShowTalk(List<FakeChatData> lines)
    {
        if (shownLines?.SequenceEqual(lines) == true)
            return;
        shownLines = lines;
        mChatScroll.SetObjectsToFill(lines);
        mChatScroll.RefillCellsFromEnd();
    }

    /// <summary>Returns the conversation with an officer about their work.</summary>
    static List<FakeChatData> BuildConversation(General hero, DAJEventInfo? work)
    {
        var portrait = API.UITools.GetHeroPath(hero.strID);
        var lines = new List<FakeChatData>();
        if (
            Tables.Get<DHeroOfficerExpSer>()?.GetFirstChat((int)hero.AssistJob, (int)hero.CurOfficer) is
            { Length: > 0 } greeting
        )
            lines.Add(new(API.Text.GetUIString(greeting), bLeft: true, portrait));
        if (work is null || hero.AJState == AJStateEnum.AJS_NONE)
            return lines;
        var workText = API.Text.GetUIString(work.Desc);
        lines.Add(new(API.Text.GetUIString("UI_HeroGPInter10", workText), bLeft: false)); // "See to this: {0}"
        lines.Add(
            new(
                API.Text.GetUIString(
                    "UI_HeroGPInter15", // "I shall see to it: {0}. It takes {1}."
                    workText,
                    Wording.Duration(AssistInterCell.GetDuration(hero, work))
                ),
                bLeft: true,
                portrait
            )
        );
        if (hero.AJState == AJStateEnum.AJS_OVER_WAITGIFT)
            lines.Add(new(DescribeResult(hero, workText), bLeft: true, portrait));
        return lines;
    }

    /// <summary>Returns the officer's report about finished work.</summary>
    static string DescribeResult(General hero, string workText)
    {
        var report = API.Text.GetUIString(
            string.IsNullOrEmpty(hero.AJEndInfo) ? "UI_HeroGPInter25" : hero.AJEndInfo, // "It is done: {0}"
            workText
        );
        var experience = API.Text.GetUIString(
            "UI_HeroGPInter12", // "+ {0} hero experience, + {2} {1}"
            hero.AJAddHeroExp,
            API.Text.GetUIString("UI_HeroGP_04"), // "work experience"
            hero.AJAddAJExp
        );
        var cityChanges =
            // ", prosperity + {0}" / ", prosperity {0}"
            DescribeChange(hero.AJAddCityBoom, "UI_HeroGPInter20", "UI_HeroGPInter21")
            // ", order + {0}" / ", order {0}"
            + DescribeChange(hero.AJAddCityStable, "UI_HeroGPInter22", "UI_HeroGPInter23");
        // "It was an honour."
        return $"{report}\n{experience}{cityChanges}\n{API.Text.GetUIString("UI_HeroGPInter24")}";
    }

    static string DescribeChange(int change, string gainKey, string lossKey) =>
        change == 0 ? "" : API.Text.GetUIString(change > 0 ? gainKey : lossKey, change);

    void OnPost(AssistChoiceCellData post)
    {
        if (!post.IsOpen)
            return;
        mPost = post.Post;
        Refresh(mPosts);
        if (post.General is null)
            Raise(OFFICER_CHOICE, post.Post);
    }

    void OnRelieve()
    {
        if (mOfficer is not { } hero)
            return;
        void Relieve() => Raise(RELIEVE, hero);
        if (hero.AJState == AJStateEnum.AJS_ACCEPT)
            SingleRequest.Ask(
                "UI_HeroGPChoice03", // "Relieve"
                API.Text.GetUIString("UI_HeroGPInter18"), // "This hero is at work. Relieve them anyway?…"
                () => GetState(hero),
                Relieve
            );
        else
            Relieve();
    }

    /// <summary>Sends an order, and blocks the buttons until the server has answered.</summary>
    void SendOrder(SceneObject buttonArea, Action send)
    {
        if (mOfficer is { } hero)
            SingleRequest.Send(buttonArea, () => GetState(hero), send);
    }

    static AJStateEnum? GetState(General hero) => GeneralInfoService.FindByUID(hero.strUID)?.AJState;

    // ---------- not in use

    /// <summary>The number of the event that the window has been shown.</summary>
    public const int AFTER_SHOW_PANEL = 1000;
}

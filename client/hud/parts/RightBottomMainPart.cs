namespace Ordovan.GameLogic.UI;

/// <summary>The row of the game's great features, each with what waits there, and the way into the city and out of it.</summary>
[Layout("MainPanel", "RightBottomPart")]
public sealed partial class RightBottomMainPart : BaseMainPart
{
    const int MostShown = 99;

    [Child("Tipper/GuildReportTip/Text")] CText mGuildAttackText = null!;
    [Child("Tipper/GuildReportTip")] CButton mBtnGuildAttack = null!;
    [Child("LayoutGroup/MailButton")] CButton mBtnMail = null!;
    [Child("LayoutGroup/MailButton/redpoint")] SceneObject mMailRedPoint = null!;
    [Child("LayoutGroup/MailButton/redpoint/num")] CText mMailNum = null!;
    [Child("LayoutGroup/BagButton")] CButton mBtnBag = null!;
    [Child("LayoutGroup/BagButton/RedPoint")] SceneObject mBagRedPoint = null!;
    [Child("LayoutGroup/TaskButton")] CButton mBtnTask = null!;
    [Child("LayoutGroup/TaskButton/RedPoint")] SceneObject mTaskRedPoint = null!;
    [Child("LayoutGroup/CorrdButton")] CButton mBtnAlliance = null!;
    [Child("LayoutGroup/CorrdButton/Name", Optional = true)] CText? mAllianceName;
    [Child("LayoutGroup/CorrdButton/RedPoint")] SceneObject mAllianceRedPoint = null!;
    [Child("CityButton")] CButton mBtnCity = null!;
    [Child("CityButton")] CImage mCityImage = null!;
    [Child("CityButton/Name (1)")] CText mCityName = null!;
    [Child("LayoutGroup/ReportButton")] CButton mBtnReport = null!;
    [Child("LayoutGroup/ReportButton/RedPoint")] SceneObject mReportRedPoint = null!;
    [Child("LayoutGroup/ReportButton/RedPoint/num", Optional = true)] CText? mReportNum;
    [Child("LayoutGroup/ArmyButton")] CButton mBtnArmy = null!;
    [Child("LayoutGroup/ArmyButton/redpoint")] SceneObject mArmyRedPoint = null!;
    [Child("LayoutGroup/ArenaButton", Optional = true)] CButton? mBtnArena;
    [Child("RankButton")] CButton mBtnRank = null!;
    [Child("BtnRedPacket")] CButton mBtnRedPacket = null!;
    [Child("BtnRedPacket/Img")] CRawImage mRedPacketImage = null!;
    [Child("BtnRedPacket/redpoint/num", Optional = true)] CText? mRedPacketNum;

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        base.OnStart(node, canvas);
        Click(mBtnMail, MainPanel.CLICK_MAIL);
        Click(mBtnBag, MainPanel.CLICK_BAG);
        Click(mBtnTask, () => Raise(MainPanel.CLICK_TASK, VarStores.Of(0)));
        Click(mBtnAlliance, MainPanel.CLICK_ALLIANCE);
        Click(mBtnCity, OnClickCity);
        Click(mBtnReport, MainPanel.CLICK_REPORT);
        Click(mBtnArmy, MainPanel.CLICK_ARMY);
        Click(mBtnArena, MainPanel.CLICK_ARENA);
        Click(mBtnRank, MainPanel.CLICK_RANK);
        Click(mBtnRedPacket, static () => API.UIService.Open<RedPacketPanelService>());
        Click(mBtnGuildAttack, static () => API.UIService.Open<AllianceBattlePanelService>());
        API.UITools.SetRawImage(mRedPacketImage, ResourceDefine.LanguageTexPath, "hongbao", "default", true);
        mBtnGuildAttack.Owner.SetActive(false);
        StartReportTip();
        Listen(EventDefine.OnRedPointChange, e => ShowRedPoint(RedPointOf(e)));
        Listen(EventDefine.RedPointNumChange, OnRedPointNumChange);
        Listen(EventDefine.MailRecord_Change, _ => ShowMailRedpoint(Red(RedPointType.RED_TYPE_MAIL)));
        InitRedPoint();
        InitButtonFuncState();
    }

    public override void OnShow(bool isWorldScene)
    {
        base.OnShow(isWorldScene);
        if (API.DataService.Running<TaskDataService>() is { } tasks) mTaskRedPoint.SetActive(tasks.GetRedPoint());
        if (API.DataService.Running<AllianceService>() is not { } alliance) return;
        if (mAllianceName is not null) mAllianceName.text = alliance.GuildTitleName;
        SetMainCityText();
    }

    public override void OnDestroy()
    {
        EndReportTip();
        base.OnDestroy();
    }

    /// <summary>What the server switches later counts from the next start on.</summary>
    void InitButtonFuncState()
    {
        mBtnTask.Owner.SetActive(API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_TASK));
        mBtnMail.Owner.SetActive(API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_MAIL));
    }

    // ---------- the city

    void OnClickCity()
    {
        if (!OnWorldMap && !InCity) return;
        Raise(OnWorldMap ? MainPanel.CLICK_CITY : MainPanel.CLICK_INNER_CITY);
        API.Sound.PlayUIAudio(OnWorldMap ? "ui_button_enter_city" : "ui_button_leave_city");
    }

    void SetMainCityText()
    {
        mCityImage.ChangeSprite(OnWorldMap ? "UI_Main_Func_In" : "UI_Main_Func_Out");
        if (OnWorldMap) mCityName.text = API.Text.GetUIString("UI_Main_Func_In");
        else if (InCity && API.SceneService.Running<MainCitySceneService>() is { } city)
            mCityName.text = API.Text.GetUIString(city.bMainCity ? "UI_Main_Func_Out" : "UI_Main_Func_Out_SubCity");
    }

    // ---------- what waits

    public void OnGuildAttacted(int guildAttacted)
    {
        mBtnGuildAttack.Owner.SetActive(guildAttacted > 0);
        mGuildAttackText.Owner.SetActive(guildAttacted > 1);
        mGuildAttackText.text = guildAttacted.ToString();
    }

    static readonly RedPointType[] marked =
    [
        RedPointType.RED_TYPE_GUILD, RedPointType.RED_TYPE_TASK, RedPointType.RED_TYPE_MAIL,
        RedPointType.RED_TYPE_BATTLEREPORT, RedPointType.RED_TYPE_HERO, RedPointType.RED_TYPE_HBGIFT,
    ];

    void InitRedPoint()
    {
        mArmyRedPoint.SetActive(false);
        foreach (var type in marked) ShowRedPoint((type, Red(type) ? 1 : 0));
        SetBattleNum(API.RedPoint.GetRedNum(RedPointType.RED_TYPE_BATTLEREPORT));
        SetHongBaoNum(API.RedPoint.GetRedNum(RedPointType.RED_TYPE_HBGIFT));
    }

    void OnRedPointNumChange(ObjectEvent e)
    {
        if (RedPointOf(e, number: true) is not var (type, count)) return;
        if (type == RedPointType.RED_TYPE_HBGIFT) SetHongBaoNum(count);
        else if (type == RedPointType.RED_TYPE_BATTLEREPORT) SetBattleNum(count);
    }

    void ShowRedPoint((RedPointType Type, int Value)? change)
    {
        var on = change?.Value > 0;
        switch (change?.Type)
        {
            case RedPointType.RED_TYPE_TASK: mTaskRedPoint.SetActive(on); break;
            case RedPointType.RED_TYPE_MAIL: ShowMailRedpoint(on); break;
            case RedPointType.RED_TYPE_GUILD: mAllianceRedPoint.SetActive(on); break;
            case RedPointType.RED_TYPE_BATTLEREPORT: mReportRedPoint.SetActive(on); break;
            case RedPointType.RED_TYPE_HERO: mBagRedPoint.SetActive(on); break;
            case RedPointType.RED_TYPE_HBGIFT: mBtnRedPacket.Owner.SetActive(on); break;
        }
    }

    void SetBattleNum(int count) => Count(mReportNum, count);
    void SetHongBaoNum(int count) => Count(mRedPacketNum, count);

    static void Count(CText? text, int count)
    {
        if (text is not null) text.text = count > 0 ? Math.Min(count, MostShown).ToString() : "";
    }

    void ShowMailRedpoint(bool bFlag)
    {
        var unread = API.DataService.Running<MailDataService>() is { } mails ? mails.GetUnreadMailCount() : 0;
        mMailRedPoint.SetActive(bFlag && unread > 0);
        mMailNum.text = unread.ToString();
    }
}

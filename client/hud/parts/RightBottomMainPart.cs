namespace Ordovan.GameLogic.UI;

/// <summary>
/// The part with the buttons of the main features, and with the button that enters and leaves the city.
/// </summary>
[Layout("MainPanel", "RightBottomPart")]
public sealed partial class RightBottomMainPart : BaseMainPart
{
    [Child("Tipper/GuildReportTip/Text")]
    CText mGuildAttackText = null!;

    [Child("Tipper/GuildReportTip")]
    CButton mBtnGuildAttack = null!;

    [Child("LayoutGroup/MailButton")]
    CButton mBtnMail = null!;

    [Child("LayoutGroup/BagButton")]
    CButton mBtnBag = null!;

    [Child("LayoutGroup/TaskButton")]
    CButton mBtnTask = null!;

    [Child("LayoutGroup/CorrdButton")]
    CButton mBtnAlliance = null!;

    [Child("LayoutGroup/CorrdButton/Name", Optional = true)]
    CText? mAllianceName;

    [Child("CityButton")]
    CButton mBtnCity = null!;

    [Child("CityButton")]
    CImage mCityImage = null!;

    [Child("CityButton/Name (1)")]
    CText mCityName = null!;

    [Child("LayoutGroup/ReportButton")]
    CButton mBtnReport = null!;

    [Child("LayoutGroup/ArmyButton")]
    CButton mBtnArmy = null!;

    [Child("LayoutGroup/ArenaButton", Optional = true)]
    CButton? mBtnArena;

    [Child("RankButton")]
    CButton mBtnRank = null!;

    /// <summary>The button for red packets. In the layout, a RedSetter shows it while there are any to open.</summary>
    [Child("BtnRedPacket")]
    CButton mBtnRedPacket = null!;

    /// <summary>An alternative picture for the button, which the present layout hides.</summary>
    [Child("BtnRedPacket/Img")]
    CRawImage mRedPacketImage = null!;

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        base.OnStart(node, canvas);
        Click(mBtnMail, MainPanel.CLICK_MAIL);
        Click(mBtnBag, MainPanel.CLICK_BAG);
        Click(mBtnTask, () => Raise(MainPanel.CLICK_TASK, 0));
        Click(mBtnAlliance, MainPanel.CLICK_ALLIANCE);
        Click(mBtnCity, OnClickCity);
        Click(mBtnReport, MainPanel.CLICK_REPORT);
        Click(mBtnArmy, MainPanel.CLICK_ARMY);
        Click(mBtnArena, MainPanel.CLICK_ARENA);
        Click(mBtnRank, MainPanel.CLICK_RANK);
        Click(mBtnRedPacket, static () => API.UIService.Open<RedPacketPanelService>());
        Click(mBtnGuildAttack, static () => API.UIService.Open<AllianceBattlePanelService>());
        API.UITools.SetRawImage(mRedPacketImage, ResourceDefine.LanguageTexPath, "hongbao", nativeSize: true);
        mBtnGuildAttack.Owner.SetActive(false);
        Follow(RolePropertyManager.GUILD_ATTACTED, () => OnGuildAttacted(API.Role.GuildAttacted), now: true);
        StartReportTip();
        InitButtonFuncState();
    }

    public override void OnShow(bool isWorldScene)
    {
        base.OnShow(isWorldScene);
        // The name of this button changes when the alliance becomes a nation or the player leaves it.
        Follow(
            RolePropertyManager.GUILDSTATE,
            () =>
            {
                if (mAllianceName is not null)
                    mAllianceName.text = AllianceTexts.OwnTitle;
            },
            now: true
        );
        SetMainCityText();
    }

    public override void OnDestroy()
    {
        EndReportTip();
        base.OnDestroy();
    }

    /// <summary>
    /// Hides features that the server has switched off. Later switches take effect when the main screen is created
    /// again.
    /// </summary>
    void InitButtonFuncState()
    {
        mBtnTask.Owner.SetActive(API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_TASK));
        mBtnMail.Owner.SetActive(MailPanelService.IsOpen);
    }

    // ---------- city button

    void OnClickCity()
    {
        if (!OnWorldMap && !InCity)
            return;
        Raise(OnWorldMap ? MainPanel.CLICK_CITY : MainPanel.CLICK_INNER_CITY);
        API.Sound.PlayUIAudio(OnWorldMap ? "ui_button_enter_city" : "ui_button_leave_city");
    }

    void SetMainCityText()
    {
        mCityImage.ChangeSprite(OnWorldMap ? "UI_Main_Func_In" : "UI_Main_Func_Out");
        if (OnWorldMap)
            mCityName.text = API.Text.GetUIString("UI_Main_Func_In");
        else if (InCity && MainCitySceneService.Shown is { } city)
            mCityName.text = API.Text.GetUIString(city.bMainCity ? "UI_Main_Func_Out" : "UI_Main_Func_Out_SubCity");
    }

    // ---------- attacks on the alliance

    public void OnGuildAttacted(int guildAttacted)
    {
        mBtnGuildAttack.Owner.SetActive(guildAttacted > 0);
        mGuildAttackText.Owner.SetActive(guildAttacted > 1);
        mGuildAttackText.text = guildAttacted.ToString();
    }
}

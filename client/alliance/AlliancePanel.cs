/*
 * Turns clicks into numbered events, which AlliancePanelService handles, and shows the data that
 * the service passes back. OnStart connects the buttons and creates the notice editor, so it must
 * run before data is shown. OnAllianceInfo stores the data in mAllianceInfo and then calls
 * ShowRights and UpdateUIString, which combine it with the player's own state in API.Role and can
 * also be called alone when that state changes. A new notice travels from the editor through this
 * window's event to the server, and the answer comes back through OnNoticeResult.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The main alliance window. It shows the alliance's level and members, its highest officers, its notice, and the yield
/// of its holdings.
/// </summary>
[Layout("AlliancePanel")]
public sealed partial class AlliancePanel : IPanel, IFollowsRights
{
    /// <summary>Raised with the notice that the player publishes.</summary>
    public const int SEND_CSMSG_ALLIANCE = 1001;

    // Raised when the player opens another window. AlliancePanelService says which one it is.
    public const int ON_CLICK_MEMBER = 1002;
    public const int ON_CLICK_AUTHOR = 1003;
    public const int ON_CLICK_LOG = 1004;
    public const int ON_CLICK_CITY = 1005;
    public const int ON_CLICK_DIPLOMACY = 1006;
    public const int ON_CLICK_NATION = 1007;
    public const int ON_CLICK_ALLI_BATTLE = 1011;
    public const int ON_CLICK_SHOP = 1012;
    public const int OpenDonation = 1014;
    public const int OpenNationShop = 1015;
    public const int OpenTreasureHunt = 1016;

    /// <summary>Raised when the player opens the alliance's settings, with the <see cref="AllianceInfo"/>.</summary>
    public const int ON_CLICK_SETTING = 1013;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("Main/Kind")]
    CText mTitle = null!;

    [Child("Frame")]
    CButton mFrameBGBtn = null!;

    /// <summary>
    /// Holds the texts and buttons, but not the banner and the portraits, which lie under
    /// Background.
    /// </summary>
    [Child("Main")]
    SceneObject mMain = null!;

    [Child("Main/BtnContri")]
    CButton mContriBtn = null!;

    [Child("Main/Title")]
    CText mAllianceName = null!;

    [Child("Main/Struct/Leader")]
    CText mTextLeaderName = null!;

    [Child("Main/Info/Lvl/Value")]
    CText mTextLvl = null!;

    [Child("Main/Info/Member/Value")]
    CText mTextMember = null!;

    /// <summary>
    /// Counts famous cities. OnResponseCityList sets it, not OnAllianceInfo, so it's filled by a
    /// different answer than the texts around it.
    /// </summary>
    [Child("Main/Info/CityNum/Value")]
    CText mTextCity = null!;

    [Child("Main/Info/Exp/Slider")]
    Slider mSliderExp = null!;

    [Child("Main/Info/Exp/Slider/SliderText")]
    CText mTextExp = null!;

    [Child("Main/Info/AllianceLvl")]
    CText mAllianceStateTitle = null!;

    [Child("Main/Info/AllianceLvl/Value")]
    CText mAllianceState = null!;

    /// <summary>
    /// Set by OnResponseCityList as the number of taxed gold mines out of the configured limit.
    /// </summary>
    [Child("Main/Info/GoldCount/Value")]
    CText mGoldCountTxt = null!;

    [Child("Main/Info/Region")]
    CText mRegionTitleTxt = null!;

    [Child("Main/Info/Region/Value")]
    CText mRegionValueTxt = null!;

    /// <summary>How many alliance orders the alliance has in stock.</summary>
    [Child("Main/Info/Contri/Value")]
    CText mContriTxt = null!;

    [Child("Main/Info/AllianceColor")]
    SceneObject mAllianceClr = null!;

    [Child("Main/Info/AllianceColor/imgColor")]
    CImage mAllianceClrImage = null!;

    [Child("Main/Notice/Title")]
    CText mNoticeTitle = null!;

    [Child("Main/Notice/NoticeTxt/Viewport/Content")]
    CText mNoticeTxt = null!;

    [Child("Main/Notice/BtnPublish")]
    CButton mBtnEditAno = null!;

    [Child("Main/Notice/Translation")]
    CButton mBtnTranslationAno = null!;

    [Child("Main/Notice/Translation/TranslationText")]
    CText mTextTranslationAno = null!;

    /// <summary>
    /// The root of the notice editor. OnStart wraps it in mNoticeSubUI, which controls it from then
    /// on.
    /// </summary>
    [Child("Main/NoticeEditSubUI")]
    SceneObject mNoticeEdit = null!;

    [Child("Main/Profit/Title")]
    CText mProfitTitle = null!;

    [Child("Main/Profit/scroll")]
    LoopVerticalScrollRect mProfitScroll = null!;

    [Child("Main/Btns/BtnGroup/BtnMember")]
    CButton mBtnMember = null!;

    [Child("Main/Btns/BtnGroup/BtnMember/red")]
    SceneObject mMemberRed = null!;

    [Child("Main/Btns/BtnGroup/BtnDomain")]
    CButton mBtnDomain = null!;

    [Child("Main/Btns/BtnGroup/BtnDiplomacy")]
    CButton mBtnDiplomacy = null!;

    [Child("Main/Btns/BtnGroup/BtnDiplomacy/red")]
    SceneObject mDiplomacyRed = null!;

    [Child("Main/Btns/BtnGroup/BtnAssociation")]
    CButton mBtnAssociation = null!;

    [Child("Main/Btns/BtnGroup/BtnShop")]
    CButton ShopBtn = null!;

    [Child("Main/Btns/BtnGroup/BtnPosition")]
    CButton mBtnPosition = null!;

    [Child("Main/Btns/BtnGroup/BtnCountryShop")]
    CButton mCountryBtn = null!;

    [Child("Main/Btns/BtnGroup/BtnTreasure")]
    CButton mTreasureBtn = null!;

    [Child("Main/Btns/BtnGroup/BtnNote")]
    CButton mBtnLog = null!;

    [Child("Main/Btns/BtnGroup/BtnSetting")]
    CButton mSettingBtn = null!;

    [Child("Main/Btns/BtnGroup/BtnCountry")]
    CButton mBtnNation = null!;

    [Child("Main/Btns/BtnGroup/BtnCountry/Text")]
    CText mTextNation = null!;

    [Child("Background/Banner")]
    CRawImage mBanner = null!;

    /// <summary>
    /// The name's colour in the layout, to which UpdateUIString returns when there is no nation
    /// colour to show.
    /// </summary>
    Color defaultNameColor;
    /// <summary>
    /// The latest data, or null until the first arrives. OnNoticeResult changes its notice in
    /// place.
    /// </summary>
    AllianceInfo? mAllianceInfo;
    NoticeEditSubUI mNoticeSubUI = null!;
    NoticeText notice = null!;

    static AllianceService? Alliances => API.DataService.Running<AllianceService>();

    public override void OnStart()
    {
        base.OnStart();
        mbtnClose.Clicked.Add(Close);
        // A click on the frame hides or shows the texts, so that the player can see the officers
        // behind them.
        mFrameBGBtn.Clicked.Add(() => mMain.SetActive(!mMain.ActiveSelf));
        RaiseOnClick(mContriBtn, OpenDonation);
        RaiseOnClick(mBtnMember, ON_CLICK_MEMBER);
        RaiseOnClick(mBtnDiplomacy, ON_CLICK_DIPLOMACY);
        RaiseOnClick(mBtnLog, ON_CLICK_LOG);
        RaiseOnClick(mBtnDomain, ON_CLICK_CITY);
        RaiseOnClick(mBtnNation, ON_CLICK_NATION);
        RaiseOnClick(mBtnAssociation, ON_CLICK_ALLI_BATTLE);
        RaiseOnClick(ShopBtn, ON_CLICK_SHOP);
        RaiseOnClick(mCountryBtn, OpenNationShop);
        RaiseOnClick(mTreasureBtn, OpenTreasureHunt);
        // The field is read at the click, not here, so the event carries the latest data.
        mSettingBtn.Clicked.Add(() => Raise(ON_CLICK_SETTING, mAllianceInfo));
        // LooksDisabled changes the look but doesn't stop clicks, so the handler must check it.
        // ShowRights sets it, and a member without the right gets an explanation instead of the
        // window.
        mBtnPosition.Clicked.Add(() =>
        {
            if (mBtnPosition.LooksDisabled)
                API.CommonUI.ShowSystemText(API.Text.GetUIString(AllianceRefusals.NoRight));
            else
                Raise(ON_CLICK_AUTHOR);
        });
        mProfitScroll.SetCellClass<ResProfitCell>();
        // The template itself is never shown. ShowHolder copies it and activates the copies.
        mObjRoleItem.SetActive(false);
        // This must be read before UpdateUIString first paints the name, or a nation's colour
        // would be kept as the default.
        defaultNameColor = mAllianceName.Color;
        mNoticeSubUI = new(mNoticeEdit);
        // The editor raises the event on itself. Forwarding lets the service listen to this window
        // alone.
        Forward(mNoticeSubUI, SEND_CSMSG_ALLIANCE);
        mBtnEditAno.Clicked.Add(() => mNoticeSubUI.Show(mAllianceInfo));
        notice = new(mNoticeTxt, mBtnTranslationAno, mTextTranslationAno, Subscriptions);

        void RaiseOnClick(CButton button, int eventId) => button.Clicked.Add(() => Raise(eventId));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // A caller may pass data that it already has. Without it, the texts wait for the server's
        // answer.
        if (varStore?.GetCount() > 0)
            OnAllianceInfo(varStore.Get<AllianceInfo?>());
    }

    public override void OnDestroy()
    {
        // The editor is null if the window is destroyed before OnStart has created it.
        mNoticeSubUI?.OnDestroy();
        base.OnDestroy();
    }

    /// <summary>
    /// The editor is the part that counts here: it reports a change while it is open and its text
    /// differs from the published one.
    /// </summary>
    public override bool HasUnsaved => mNoticeSubUI.HasUnsaved;

    // ---------- alliance data

    public void OnAllianceInfo(AllianceInfo? info)
    {
        // Without data, the window keeps what it shows.
        if (info is null)
            return;
        // Store this before the calls below, because ShowRights and UpdateUIString read the field
        // and not the parameter.
        mAllianceInfo = info;
        var isLeader = info.LeaderName == API.Role.Name;
        mBtnNation.Owner.SetActive(isLeader);
        mTextLeaderName.text = API.Text.GetUIString("UIAlliance012", info.LeaderName); // "Leader: {0}"
        mTextLvl.text = info.Level.ToString();
        mTextMember.text = $"{info.CurrentNum}/{info.MaxNum}";
        // At the highest level there is no next one, and the maximum is 0.
        mTextExp.text =
            info.MaxExp > 0
                ? $"{Wording.FullAmount(info.CurrentExp)}/{Wording.FullAmount(info.MaxExp)}"
                : API.Text.GetUIString("UIBuildMaxLevel");
        // Example: 30 of 120 gives 0.25. Experience above the maximum is held at 1, and a maximum
        // of 0 gives a full bar without dividing by it.
        mSliderExp.Value = info.MaxExp > 0 ? Math.Clamp((float)info.CurrentExp / info.MaxExp, 0, 1) : 1;
        ShowRegion(info.Region);
        mContriTxt.text = Wording.FullAmount(info.AllianceOrderAmount);
        notice.Show(info.Notice);
        ShowRights();
        UpdateUIString();
    }

    /// <summary>Shows the player's old nation if they have one, otherwise the region of the alliance.</summary>
    void ShowRegion(int region)
    {
        var oldNation = API.Role.AncientID;
        var hasOldNation = oldNation > 0;
        // The value is a child of the title in the layout, so hiding the title hides both.
        mRegionTitleTxt.Owner.SetActive(region != 0 || hasOldNation);
        mRegionTitleTxt.text = API.Text.GetUIString(hasOldNation ? "UI_AscriptionCamp" : "UIAlliance050"); // "Region"
        mRegionValueTxt.text = hasOldNation
            ? API.Text.GetUIString("AncientCountry_" + oldNation)
            : API.Text.GetRegionNameByID(region);
    }

    /// <summary>
    /// Sets what the player may see or do from their rights. It works before any alliance data has
    /// arrived: a comparison of null with 0 is false, so both red dots stay off.
    /// </summary>
    public void ShowRights()
    {
        var canChange = HasRight(EAllianceRight.GUILD_AUZ_TABLE_MODIFY);
        mBtnEditAno.Owner.SetActive(HasRight(EAllianceRight.GUILD_AUZ_CHANGE_MODIFY_NOTICE));
        mSettingBtn.Owner.SetActive(canChange);
        // Members without an office don't see this button.
        mBtnPosition.Owner.SetActive(API.Role.GuildPosition != AllianceOffices.None);
        mBtnPosition.LooksDisabled = !canChange;
        mMemberRed.SetActive(mAllianceInfo?.ApplyNum > 0 && HasRight(EAllianceRight.GUILD_AUZ_ADD_MEMBER));
        mDiplomacyRed.SetActive(
            mAllianceInfo?.DiplomacyApplyNum > 0 && HasRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP)
        );

        static bool HasRight(EAllianceRight right) => API.Role.HasGuildRight(right);
    }

    /// <summary>
    /// Updates the texts and colours that depend on the alliance's rank. An alliance that has become a nation uses
    /// other words.
    /// </summary>
    public void UpdateUIString()
    {
        // The player's rank can change before the alliance's data has arrived. Nothing is lost by
        // returning, because OnAllianceInfo calls this method again.
        if (Alliances is not { } alliances || mAllianceInfo is not { } info)
            return;
        var title = AllianceTexts.OwnTitle;
        // Ranks are ordered, and those from Duchy upwards count as nations.
        var isNation = API.Role.GuildState >= NationRanks.Duchy;
        mTitle.text = title;
        mNoticeTitle.text = API.Text.GetUIString("UIAlliance002", title); // "{0} notice"
        mProfitTitle.text = API.Text.GetUIString("UIAlliance003", title); // "{0} gains"
        // "Raise the nation" / "Found nation"
        mTextNation.text = API.Text.GetUIString(isNation ? "AllianceNation020" : "AllianceNation001");
        mAllianceStateTitle.text = API.Text.GetUIString("UIAlliance047"); // "Rank"
        mAllianceState.text = AllianceTexts.GetRankName(API.Role.GuildState);
        mAllianceClr.SetActive(isNation);
        // This one value decides the banner's picture, its tint and the name's colour. It is null
        // for an alliance that isn't a nation or whose ColorId is negative; 0 is a valid id. The
        // cast gives the conditional a nullable type.
        var colour = isNation && info.ColorId >= 0 ? alliances.GetAllianceClrByID(info.ColorId) : (Color?)null;
        if (colour is { } nationColour)
            mAllianceClrImage.Color = nationColour;
        API.UITools.SetRawImage(
            mBanner,
            ResourceDefine.BackgroundPath,
            colour is null ? "AllianceBanner" : "NationBanner"
        );
        // White must be set explicitly, or a tint from an earlier call would remain on the plain
        // banner.
        mBanner.Color = colour ?? Colors.White;
        mAllianceName.text = info.Name;
        mAllianceName.Color = colour is null ? defaultNameColor : Lighten(colour.Value);
    }

    /// <summary>
    /// Returns a lighter shade, because some nations' colours would be unreadable on the dark background.
    /// </summary>
    static Color Lighten(Color colour)
    {
        return new(LightenPart(colour.R), LightenPart(colour.G), LightenPart(colour.B));

        // Moves the part 40% of the way to 1. Example: 0.2 becomes 0.2 + 0.8 * 0.4 = 0.52, 0
        // becomes 0.4, and 1 stays 1, so the result can't leave the range from 0 to 1.
        static float LightenPart(float part) => part + (1 - part) * 0.4f;
    }

    // ---------- notice

    /// <summary>
    /// Shows the notice that is now valid. If the server refused the new one, the editor stays open with the player's
    /// text.
    /// </summary>
    public void OnNoticeResult(string text, bool isPublished)
    {
        // The editor takes its starting text from here, so without this step it would open with
        // the previous notice.
        if (mAllianceInfo is not null)
            mAllianceInfo.Notice = text;
        notice.Show(text);
        // This closes the editor directly, without the question about unsaved text that its own
        // buttons ask.
        if (isPublished)
            mNoticeSubUI.Close();
    }
}

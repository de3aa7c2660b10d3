namespace Ordovan.GameLogic.UI;

/// <summary>The list of the strongest alliances, with a search field and a form to found an alliance.</summary>
[Layout("CreatAlliancePanel")]
public sealed partial class CreatAlliancePanel : IPanel
{
    /// <summary>Raised when the player founds an alliance, with its name and short name.</summary>
    public const int CLICK_CREAT = 1001;

    /// <summary>
    /// Raised when the player searches with an empty search field, which lists the strongest alliances again.
    /// </summary>
    public const int CLICK_QUERY_ALLIANCEINFO = 1101;

    /// <summary>Raised with the <see cref="AllianceData"/> of the alliance that the player wants to join.</summary>
    public const int CLICK_APPLY_ALLIANCE = 1102;

    /// <summary>Raised when the player searches for an alliance, with a part of its name.</summary>
    public const int CLICK_SEARCH_ALLIANCE = 1103;

    /// <summary>Raised with the name of an alliance that the player no longer wants to join.</summary>
    public const int WithdrawRequest = 1104;

    [Child("UI/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/Desc")]
    CText mTips = null!;

    [Child("UI/CDTitle")]
    CText mCDTitle = null!;

    [Child("UI/Input")]
    InputField mSearch = null!;

    [Child("UI/BtnSearch")]
    CButton mBtnSearch = null!;

    [Child("UI/BtnCreat")]
    CButton mBtnCreat = null!;

    [Child("UI/Alliance")]
    LoopVerticalScrollRect mAlliances = null!;

    [Child("UI/None")]
    CText mNone = null!;

    [Child("CreatPanel")]
    SceneObject mCreatPanel = null!;

    [Child("CreatPanel/Shade")]
    CButton mShade = null!;

    [Child("CreatPanel/BtnClose")]
    CButton mCloseCreat = null!;

    [Child("CreatPanel/InputAlliance")]
    CInputField mInputName = null!;

    [Child("CreatPanel/InputAbb")]
    CInputField mInputAbb = null!;

    [Child("CreatPanel/Desc")]
    CText mCreatDesc = null!;

    [Child("CreatPanel/Cost")]
    CText mCost = null!;

    [Child("CreatPanel/BtnSure")]
    CButton mBtnSure = null!;

    List<AllianceData> mAllianceList = [];

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mAlliances.SetCellClass<JoinAllianceLoopScrollItem>();
        Forward(mAlliances, CLICK_APPLY_ALLIANCE);
        Forward(mAlliances, WithdrawRequest);
        mBtnSearch.Clicked.Add(Search);
        mSearch.Submitted.Add(Search);
        mInputName.MaxWidth = PlayerNames.LongestAlliance;
        mInputAbb.MaxWidth = PlayerNames.LongestShortName;
        mBtnCreat.Clicked.Add(() =>
        {
            mCreatPanel.SetActive(true);
            mInputName.Focus();
            ShowFee();
        });
        mShade.Clicked.Add(() => mCreatPanel.SetActive(false));
        mCloseCreat.Clicked.Add(() => mCreatPanel.SetActive(false));
        mBtnSure.Clicked.Add(() =>
        {
            if (mBtnSure.LooksDisabled)
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus(Currencies.TooLittleCopper));
            else
                CreateAlliance();
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mCreatPanel.SetActive(false);
        ShowCountryHints();
        // Players who have left an alliance must wait before they can join another.
        var waitEnd = API.Role.JoinGuildSecond;
        var mustWait = waitEnd > GameTime.GetServerTimestamp;
        mCDTitle.Owner.SetActive(mustWait);
        if (mustWait)
            Countdown.Start(
                mCDTitle,
                waitEnd,
                () => mCDTitle.Owner.SetActive(false),
                remainingSeconds =>
                    mCDTitle.text = API.Text.GetUIString(
                        "UIJoinLeague26", // "You can join an alliance in {0}."
                        Wording.Duration(remainingSeconds)
                    )
            );
    }

    /// <summary>
    /// Shows a hint about joining an alliance, and one in the form for a new alliance. They depend on the country that
    /// the player belongs to.
    /// </summary>
    void ShowCountryHints()
    {
        var role = API.Role;
        var text = API.Text;
        var hasOldNation = role.AncientID > 0;
        // Worlds with the new treasure hunt have other hints for players without an old nation.
        var isInTreasureWorld =
            !hasOldNation
            && API.GameFunc.GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_TRESURE);
        var neighboursHint =
            role.MainCityAncient > 0
                ? "UIJoinLeague28" // "{0}: neighbours help each other best, and people from other countries live far…"
                : "UIJoinLeague22"; // "Neighbours help each other best. An alliance's details…"
        if (IsNomad)
            Show(
                text.GetUIString($"AncientCountry_{LandType.OldNation_Wild:D}"),
                "UIJoinLeague31", // "You belong to no country. Any alliance can accept you."
                // "The alliance will be based in {0}." / "Your alliance will belong to no country."
                isInTreasureWorld ? "UIJoinLeague32" : "UIJoinLeague30"
            );
        else if (hasOldNation)
            Show(
                text.GetUIString("AncientCountry_" + role.AncientID),
                neighboursHint,
                "UIJoinLeague29" // "The alliance will belong to {0}, and help its neighbours in {1}."
            );
        else if (isInTreasureWorld)
            Show(
                text.GetRegionName(role.BornRegion),
                "UIJoinLeague33", // "Join an alliance to build and fight together."
                "UIJoinLeague32" // "The alliance will be based in {0}."
            );
        else
            Show(
                text.GetRegionName(role.BornRegion),
                neighboursHint,
                "UIJoinLeague25" // "The alliance will be based where you are, in {0}."
            );

        void Show(string home, string joiningHint, string foundingHint)
        {
            mTips.text = text.GetUIString(joiningHint, home);
            mCreatDesc.text = text.GetUIString(foundingHint, home, home);
        }
    }

    /// <summary>
    /// Whether the player lives in wild land on a server without old nations. An alliance that they found belongs to no
    /// nation.
    /// </summary>
    static bool IsNomad => API.Role is { MainCityAncient: (int)LandType.OldNation_Wild, NomadicFlag: true };

    // ---------- list

    public bool ShowsAll => mSearch.Text.Trim().Length == 0;

    /// <summary>Searches for alliances by name. With an empty search field, lists the strongest ones again.</summary>
    void Search()
    {
        if (mSearch.Text.Trim() is { Length: > 0 } text)
            Raise(CLICK_SEARCH_ALLIANCE, text);
        else
            Raise(CLICK_QUERY_ALLIANCEINFO);
    }

    public void ShowStrongest(List<AllianceData> alliances) => ShowAlliances(alliances, "UIAlliance_Nobody");

    public void ShowSearchResult(List<AllianceData> alliances) => ShowAlliances(alliances, "UIAlliance_NotFound");

    /// <summary>Fills the list of alliances.</summary>
    /// <param name="emptyText">The text key to show if there are no alliances.</param>
    void ShowAlliances(List<AllianceData> alliances, string emptyText)
    {
        mAllianceList =
        [
            .. alliances
                .OrderByDescending(static row => row.nInfluence)
                .ThenByDescending(static row => row.nLeaderLv)
                .ThenBy(static row => row.nCurMember >= row.nMaxMember)
                .ThenByDescending(static row => row.nGuildLevel),
        ];
        mNone.Owner.SetActive(alliances.Count == 0);
        // The tip explains how to choose an alliance, so it needs a list.
        mTips.Owner.SetActive(alliances.Count > 0);
        mNone.text = API.Text.GetUIString(emptyText);
        mAlliances.Fill(mAllianceList);
    }

    /// <summary>Shows whether the player has asked to join this alliance.</summary>
    public void UpdateAllianceData(string name, bool isRequested)
    {
        if (mAllianceList.Find(row => row.strGuildName == name) is { } alliance)
            alliance.IsRequested = isRequested;
        mAlliances.RefreshCells();
    }

    // ---------- founding

    public void ShowFee()
    {
        var fee = API.Text.GetGameConfigInt(JoinRules.FoundingPriceSetting);
        var isAffordable = CapitalService.OwnCopper >= fee;
        mBtnSure.LooksDisabled = !isAffordable;
        mCost.text = API.Text.GetUIString(
            // "Costs {0} of your {1} copper" / "Costs {0} copper. You have {1}."
            isAffordable ? "AllianceNation197" : "AllianceNation198",
            fee,
            CapitalService.OwnCopper
        );
    }

    void CreateAlliance()
    {
        var name = mInputName.Text.Trim();
        var shortName = mInputAbb.Text.Trim();
        if (name.Length > 0 && shortName.Length == 0)
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIAlliance_NeedShort"));
            mInputAbb.Focus();
            return;
        }
        if (!API.mFilterManager.IsNameAllowed(name))
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString(name.Length == 0 ? PlayerNames.Missing : AllianceRefusals.BadName)
            );
        else if (!API.mFilterManager.IsNameAllowed(shortName))
            API.CommonUI.ShowMsgBox(API.Text.GetUIString(AllianceRefusals.BadShortName));
        else if (IsNomad)
            API.CommonUI.ShowMsgBox(
                API.Text.GetUIString("UIJoinLeague30"), // "Your alliance will belong to no country."
                MessageBoxType.OK_CANCEL,
                _ => Send(),
                titleContent: "UIAlliance_Found"
            );
        else
            Send();

        void Send() => Raise(CLICK_CREAT, name, shortName);
    }
}

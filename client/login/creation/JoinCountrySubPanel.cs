namespace Ordovan.GameLogic.UI;

/// <summary>An old nation that new players can join, now or later.</summary>
public sealed class CountryOpenData
{
    public string CountryID { get; set; } = "";

    /// <summary>The picture of the nation's name.</summary>
    public string Name { get; set; } = "";

    /// <summary>The picture of the nation's land, without the number at its end.</summary>
    public string BgImageStr { get; set; } = "";

    /// <summary>Whether new players can already join the nation.</summary>
    public bool BeOpen { get; set; }

    /// <summary>How many nations share the screen.</summary>
    public int CountryCount { get; set; }

    /// <summary>Whether the player has already chosen a nation, so that the other ones are darker.</summary>
    public bool EnableSelectChangeState { get; set; }
}

/// <summary>The choice of an old nation. On some servers, a new role joins one and gets its place there.</summary>
public sealed class JoinCountrySubPanel(SceneObject? root) : ISubUI(root)
{
    /// <summary>The kinds of worlds with their texts. The first one that is switched on counts.</summary>
    static readonly (SWITCH_UPDATA_MODULE Module, string Text)[] worlds =
    [
        (SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT, "JoinCountrySubPanel002"), // "The old countries have…"
        // "New lords are protected here."
        (SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_NEWPLAYERPROTECT, "JoinCountrySubPanel001"),
        (SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_CAMP, "JoinCountrySubPanel004"), // "Two camps divide the realm."
        (SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_CROSS, "JoinCountrySubPanel005"), // "Realms meet here."
        (SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_MATCH, "JoinCountrySubPanel007"), // "Equal realms are matched."
        (SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_TRESURE, "JoinCountrySubPanel003"), // "Treasures lie in the…"
        (SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ORDOVAN, "JoinCountrySubPanel008"), // "The crown of Ordovan is…"
    ];

    [Child("Countries")]
    LoopHorizontalScrollRect mCountryScroll = null!;

    [Child("Dialog/Tips")]
    CText mTipsTxt = null!;

    [Child("Dialog/Choice")]
    CText mCurChoiceTxt = null!;

    [Child("Dialog/Join")]
    CButton mJoinBtn = null!;

    [Child("Dialog/Join/Text")]
    CText mJoinBtnTxt = null!;

    [Child("MainCity")]
    CText mMainCityTxt = null!;

    List<CountryOpenData> mCountryOpenDataList = [];
    CountryOpenData? mCountryOpenData;

    public override void OnStart()
    {
        base.OnStart();
        mCountryScroll.SetCellClass<JoinCountryScrollCell>();
        mCountryScroll.On<int, CountryOpenData?>(
            JoinCountryScrollCell.JoinCountryScrollCellConfirmEvent,
            OnConfirmBubbleEventHandler
        );
        mTipsTxt.text = "";
        mCurChoiceTxt.text = API.Text.GetUIString("JoinCountry_Choose");
        // In languages that are written from right to left, the window is mirrored, and "MiddleLeft" aligns the text on
        // the right.
        if (Language.IsRightToLeft)
            mTipsTxt.alignment = TextAnchor.MiddleLeft;
        mJoinBtn.Clicked.Add(OnJoinBtnClick);
        var role = API.Role;
        var isReturning = role.Level > 1;
        // "Rebuild" / "Join"
        mJoinBtnTxt.text = API.Text.GetUIString(isReturning ? "UIMyCity001" : "CreatPowerPanelJoinCountry003");
        mMainCityTxt.Owner.SetActive(isReturning);
        if (isReturning)
            mMainCityTxt.text = Wording.Level(role.Name, role.Level);
        Subscriptions.Listen(EventDefine.ScreenSize_Change, ScreenAdaption);
        Subscriptions.Follow(RolePropertyManager.CREATEROLECOUNTRYNEW, OnCreateRoleCountryNewPropChange);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        OnCreateRoleCountryNewPropChange();
        ScreenAdaption(null);
    }

    public override void OnDestroy()
    {
        mCountryScroll.RemoveEventListeners();
        base.OnDestroy();
    }

    void OnCreateRoleCountryNewPropChange()
    {
        mCountryOpenDataList = ReadCountries(API.Role.CreateRoleCountryNew);
        mCountryScroll.ClearCells();
        mCountryScroll.Fill(new List<CountryOpenData>(mCountryOpenDataList));
        foreach (var (module, text) in worlds)
            if (API.GameFunc.GetUpdateModuleGameFuncSate(module))
            {
                mTipsTxt.text = API.Text.GetUIString(text);
                break;
            }
    }

    /// <summary>
    /// Reads the old nations from a text. In "1,1;2,0", nation 1 is open and nation 2 isn't yet. The value can depend
    /// on the language, as in "3,en=1#cn=0".
    /// </summary>
    public static List<CountryOpenData> ReadCountries(string countries)
    {
        var result = new List<CountryOpenData>();
        foreach (var entry in countries.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            if (entry.Split(',', StringSplitOptions.RemoveEmptyEntries) is not [var id, var open, ..])
                continue;
            var row = Tables.Get<DJoinCountrySer>()?.GetByID(id);
            result.Add(
                new()
                {
                    CountryID = id,
                    Name = row?.Name ?? "",
                    BgImageStr = row?.BgImage ?? "",
                    BeOpen = Tolerant.Bool(API.StringHelper.ResolveMoreLanguage(Language.LanguageVersion, open)),
                }
            );
        }
        foreach (var country in result)
            country.CountryCount = result.Count;
        return result;
    }

    void ScreenAdaption(ObjectEvent? e)
    {
        const float wideRatio = 2;
        const float narrowRatio = 1.33f;
        if (gameObject?.Transform is not CanvasRect box)
            return;
        var ratio = (float)Screen.Width / Screen.Height;
        box.Size = ratio switch
        {
            >= wideRatio => new(ratio * GuiSystem.ORIGIN_UI_HEIGHT, GuiSystem.ORIGIN_UI_HEIGHT),
            >= narrowRatio => new(
                Math.Max(ratio * GuiSystem.ORIGIN_UI_HEIGHT, GuiSystem.ORIGIN_UI_WIDTH),
                Math.Max(GuiSystem.ORIGIN_UI_HEIGHT / ratio, GuiSystem.ORIGIN_UI_HEIGHT)
            ),
            _ => new(GuiSystem.ORIGIN_UI_WIDTH, GuiSystem.ORIGIN_UI_HEIGHT),
        };
    }

    void OnConfirmBubbleEventHandler(int index, CountryOpenData? selectedCountry)
    {
        mCountryOpenData = selectedCountry;
        if (mCountryOpenData is not { } country)
            return;
        if (country.BeOpen)
        {
            foreach (var entry in mCountryOpenDataList)
                entry.EnableSelectChangeState = true;
            mCountryScroll.SelectedIndex = index;
            mCountryScroll.RefreshCells();
            // "Your choice: {0}"
            mCurChoiceTxt.text = API.Text.GetUIString("CreatPowerPanelJoinCountry009", GetName(country));
        }
        else if (!API.Role.IsAlreadyChooseProvince())
            // "{0}: not open to new lords yet. Choose another country."
            API.CommonUI.ShowSystemText(API.Text.GetSysString("CreatPowerPanelJoinCountry010", GetName(country)));
        else if (mCountryOpenDataList.Find(static other => other.BeOpen) is { } openCountry)
            API.CommonUI.ShowSystemText(
                // "Open now: only {0}. You may join {1}."
                API.Text.GetSysString("JoinCountrySubPanel1", GetName(openCountry), GetName(openCountry))
            );
    }

    static string GetName(CountryOpenData country) => API.Text.GetUIString("AncientCountry_" + country.CountryID);

    void OnJoinBtnClick()
    {
        if (mCountryOpenData is not { BeOpen: true } country)
            // "Choose a country that is open."
            API.CommonUI.ShowSystemText(API.Text.GetSysString("CreatPowerPanelJoinCountry007"));
        else if (!API.GameFunc.GetUpdateModuleGameFuncSate(SWITCH_UPDATA_MODULE.SWITCH_UPDATA_MODULE_ID_ANCIENT))
            Join(null);
        else
            API.CommonUI.ShowMsgBox(
                // "Join {0}? You cannot leave {1} later."
                API.Text.GetUIString("CreatPowerPanelJoinCountry006", GetName(country), GetName(country)),
                MessageBoxType.OK_CANCEL,
                Join,
                titleContent: "CreatPowerPanelJoinCountry003" // "Join"
            );
    }

    void Join(VarStore? varStore)
    {
        if (mCountryOpenData is not null)
            Helper.Net.Send(CS_CreateRole.CS_SUB_MSG_SET_ANCIENT_BORN, Tolerant.Int(mCountryOpenData.CountryID));
    }
}

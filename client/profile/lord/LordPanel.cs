namespace Ordovan.GameLogic.UI;

/// <summary>The player's profile: data, holdings, buffs, and their motto.</summary>
[Layout("LordPanel")]
public sealed partial class LordPanel : IPanel
{
    /// <summary>Raised with the motto that the player publishes.</summary>
    public const int ON_SEND_CSMSG_PLAYER = 1001;

    /// <summary>Raised when the player opens the list of the ranks of nobility.</summary>
    public const int ON_OPEN_NOBILITY = 1002;

    /// <summary>Raised when the player opens the list of their buffs.</summary>
    public const int ON_CLICK_PLAYER_STATE = 1003;

    /// <summary>Raised when the player opens the list of their holdings.</summary>
    public const int ON_CLICK_DOMAIN = 1004;

    /// <summary>Raised when the player opens the rankings.</summary>
    public const int ON_CLICK_RANK = 1005;

    /// <summary>Raised when the player opens the achievements.</summary>
    public const int ON_CLICK_ACHIEVEMENT = 1006;

    /// <summary>Raised when the player opens the settings.</summary>
    public const int ON_CLICK_SYSTEMSETTING = 1007;

    /// <summary>Raised when the player opens the list of their friends.</summary>
    public const int ON_OPEN_FRIENDS = 1008;

    /// <summary>Raised when the player wants to change their portrait.</summary>
    public const int ON_CLICK_SHOW_PORTRAIT = 1009;

    /// <summary>Raised when the player wants to change the looks of their cities and armies.</summary>
    public const int ON_CLICK_SHOW_SKIN = 1010;

    /// <summary>Raised when the player opens their medals.</summary>
    public const int ON_CLICK_MEDAL = 1011;

    /// <summary>
    /// Raised when the player opens the overview of their holdings and of what their troops consume.
    /// </summary>
    public const int ON_CLICK_ARMY = 1012;

    // Screens below this aspect ratio are high enough to show the page without extra room below its frame.
    const float MinAspectWithMargin = 1.5f;
    const float BottomMargin = 137.85f;

    [Child("Body/Info")]
    CanvasRect mInfo = null!;

    [Child("Body/Info/Close")]
    CButton mBtnClose = null!;

    [Child("Body/Info/Notice/Input")]
    CInputField mNotice = null!;

    [Child("Body/Info/Notice/Publish")]
    CButton mBtnPublish = null!;

    [Child("Body/Info/Buffs/List")]
    LoopVerticalScrollRect mBuffList = null!;

    [Child("Body/Info/Buffs/None")]
    CText mNoBuffs = null!;

    // The last known number of armies and its maximum. It is kept because it can arrive before the layout has loaded.
    int mArmyCount;
    int mArmyMaxCount;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mNotice.MaxWidth = ChatText.LongestMotto;
        mBtnPublish.Clicked.Add(OnPublish);
        mBuffList.SetCellClass<LordBuffCell>();
        RaiseOnClick("Lord/Head", ON_CLICK_SHOW_PORTRAIT);
        RaiseOnClick("Lord/Portrait", ON_CLICK_SHOW_PORTRAIT);
        RaiseOnClick("Lord/Skin", ON_CLICK_SHOW_SKIN);
        RaiseOnClick("Holdings/Army", ON_CLICK_ARMY);
        RaiseOnClick("Buffs/More", ON_CLICK_PLAYER_STATE);
        RaiseOnClick("Ways/Nobility", ON_OPEN_NOBILITY);
        RaiseOnClick("Ways/Domain", ON_CLICK_DOMAIN);
        RaiseOnClick("Ways/Rank", ON_CLICK_RANK);
        RaiseOnClick("Ways/Achievement", ON_CLICK_ACHIEVEMENT);
        RaiseOnClick("Ways/Friends", ON_OPEN_FRIENDS);
        RaiseOnClick("Ways/Medal", ON_CLICK_MEDAL);
        RaiseOnClick("Ways/Setting", ON_CLICK_SYSTEMSETTING);
        Subscriptions.Listen(EventDefine.ScreenSize_Change, OnScreenSize);
        Subscriptions.Follow(RolePropertyManager.PHOTOID, SetHeadIcon);
        Subscriptions.Follow(RolePropertyManager.HEADIMAGE, SetHeadIcon);

        void RaiseOnClick(string path, int id) => GetChild<CButton>("Body/Info/" + path)!.Clicked.Add(() => Raise(id));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        SetLevel();
        SetAllianceText();
        SetNameText();
        SetNobilityText();
        SetPrestige();
        SetTerritory();
        SetSubCity();
        SetSubsidiary();
        SetContri();
        SetExploit();
        SetNotice();
        SetFighter();
        SetRegionText();
        ShowArmyCount(mArmyCount, mArmyMaxCount);
        SetHeadIcon();
        FitScreen();
    }

    public override void OnHide()
    {
        mArmyCount = 0;
        mArmyMaxCount = 0;
        base.OnHide();
    }

    // ---------- motto

    /// <summary>
    /// The motto that the player has published, to recognise changes that they haven't published yet.
    /// </summary>
    string publishedNotice = "";

    public override bool HasUnsaved => ChatText.Paragraphs(mNotice.Text) != ChatText.Paragraphs(publishedNotice);

    public void SetNotice()
    {
        mNotice.Text = API.Role.Notice;
        publishedNotice = mNotice.Text;
    }

    void OnPublish()
    {
        mNotice.Text = API.mFilterManager.FilterWords(mNotice.Text, "*", autoAddNoFilterFlag: false);
        Raise(ON_SEND_CSMSG_PLAYER, mNotice.Text);
    }

    // ---------- buffs

    public void ShowGrid(List<LordBuffInfo> buffList)
    {
        mNoBuffs.Owner.SetActive(buffList.Count == 0);
        mBuffList.Fill(buffList.ToList());
    }

    // ---------- screen size

    void OnScreenSize(ObjectEvent e) => FitScreen();

    void FitScreen() =>
        mInfo.OffsetMin = mInfo.OffsetMin with
        {
            Y = (float)Screen.Width / Screen.Height < MinAspectWithMargin ? 0 : -BottomMargin,
        };
}

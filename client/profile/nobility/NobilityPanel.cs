using System.Globalization;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The list of all ranks, the player's own scores, and the conditions and rewards of the selected rank.
/// </summary>
[Layout("NobilityPanel")]
public sealed partial class NobilityPanel : IPanel
{
    /// <summary>Raised when the player wants to be promoted. Values: the order for the server and the rank.</summary>
    public const int ON_SEND_NOBILITY_MSG = 1001;

    /// <summary>Raised with the rank that was clicked.</summary>
    public const int ON_CLICK_NOBILITY = 1002;

    /// <summary>The number of ranks in the list.</summary>
    public const int NobilityNumInPanel = 8;

    const int HighestRank = (int)EnumNobility.NOBLITY_PRINCE;
    const int FirstHonour = (int)EnumNobility.NOBLITY_BARONET;

    /// <summary>The first rank in the list, if the game's settings don't say otherwise.</summary>
    const int DefaultStart = (int)EnumNobility.NOBLITY_KNIGHT;

    /// <summary>The text that is shown if the player has no honorary rank.</summary>
    const string None = "–";

    [Child("UIFrame/btnClose")]
    CButton mClose = null!;

    /// <summary>
    /// The button for the platform's achievements. Only layouts for platforms with achievements have it.
    /// </summary>
    [Child("UIFrame/btnGooglePlay", Optional = true)]
    CButton? mAchievements;

    [Child("Nobility/Nobility{0}", From = 0, To = 7)]
    SceneObject[] mButtons = null!;

    [Child("Current/imgCurTxtBg/txtCur")]
    CText mCurrentName = null!;

    [Child("Current/Layout/Title/Value")]
    CText mTitleValue = null!;

    [Child("Current/Crown")]
    CImage mCrown = null!;

    [Child("Current/Layout/AtkCityScore/Value")]
    CText mAtkCity = null!;

    [Child("Current/Layout/Exploit/Value")]
    CText mExploit = null!;

    [Child("Current/Layout/CityCount/Value")]
    CText mCityCount = null!;

    [Child("Current/Layout/Honor")]
    SceneObject mHonourRow = null!;

    [Child("Current/Layout/Honor/Value")]
    CText mHonour = null!;

    [Child("Current/Layout/Honor/BtnUp")]
    CButton mHonourUp = null!;

    [Child("Upgrade")]
    SceneObject mUpgrade = null!;

    [Child("HonorUp")]
    SceneObject mHonorUp = null!;

    readonly Dictionary<int, NobilitySubUI> mNobilityDic = [];
    int nNobilityStart = DefaultStart;
    NobilityUpgradeUI? mNobilityUpgradeUI;
    HonourNobilityUpgradeUI? mHonourNobilityUpgradeUI;
    int mNobilityId;
    int mHonourNobilityId;
    int mSelectNobilityId;
    NobilityConfInfo? mHonourUpInfo;

    static NobilityConfSerializer? Ranks => Tables.Get<NobilityConfSerializer>();

    static NobilityConfInfo? Row(int rank) => Ranks?.GetNobilityInfoById(rank);

    static string Short(long amount) => Wording.Amount(amount);

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mHonourUp.Clicked.Add(() =>
        {
            if (mHonourUpInfo is { } offered)
                mHonourNobilityUpgradeUI?.Open(
                    VarStores.Of(new HonourNobilityUpgradeUI.Arguments(offered, mHonourNobilityId))
                );
        });
        mAchievements?.Owner.SetActive(
            LaunchInfo.bInternet && LaunchInfo.bAndroid && Config.strChannelUniqueName == Config.UnnamedChannel
        );
        mAchievements?.Clicked.Add(static () => Helper.Sdk.Abroad.OnShowAchievements());
    }

    public override void OnShow(VarStore? varStore)
    {
        nNobilityStart = Tolerant.Int(API.Text.GetGameConfigString("MinAvaNobility"), DefaultStart);
        if (mNobilityUpgradeUI is null)
            Build();
        base.OnShow(varStore);
    }

    void Build()
    {
        mNobilityId = API.Role.Nobility;
        mHonourNobilityId = API.Role.HonourNobility;
        for (var i = 0; i < NobilityNumInPanel; i++)
        {
            var button = new NobilitySubUI(mButtons[i]);
            if (Row(nNobilityStart + i) is not { } rank)
            {
                button.Close();
                continue;
            }
            button.SetData(rank);
            button.On<int>(ON_CLICK_NOBILITY, Select);
            mNobilityDic.Add(rank.NobilityID, button);
        }
        ShowBoard(mNobilityId, mHonourNobilityId);
        mNobilityUpgradeUI = new(mUpgrade);
        mHonourNobilityUpgradeUI = new(mHonorUp);
        mHonorUp.SetActive(false);
        Forward(mNobilityUpgradeUI, ON_SEND_NOBILITY_MSG);
        Forward(mHonourNobilityUpgradeUI, ON_SEND_NOBILITY_MSG);
        mNobilityUpgradeUI.Open(null);
        mSelectNobilityId = Math.Min(Math.Max(mNobilityId + 1, nNobilityStart), HighestRank);
        SetCurrentHonourNobility(mHonourNobilityId);
        MarkCurrent();
    }

    void Select(int rank)
    {
        // The player can't select a rank above the highest one, so select the highest one again.
        if (rank > HighestRank && Row(rank) is null)
            rank = HighestRank;
        mSelectNobilityId = rank;
        if (rank < nNobilityStart + NobilityNumInPanel)
            foreach (var (id, button) in mNobilityDic)
                button.Selected = id == rank;
        if (Row(rank) is not { } row)
            return;
        mNobilityUpgradeUI?.SetData(row, mNobilityId);
        var role = API.Role;
        // The honorary rank is offered to players who have the scores for a rank, but not the cities or the alliance.
        mHonourUp.Owner.SetActive(
            rank == Math.Max(Math.Max(role.Nobility, role.HonourNobility) + 1, FirstHonour)
                && role.HistoryAtkCityValue >= row.AtkCityValue
                && role.ExploitTotal >= row.ExploitMaxLimit
                && (
                    API.DataService.Get<CityInfoService>()?.CountCitiesForRank(row) < row.CityAmountLimit
                    || role.GuildState < row.GuildState
                )
        );
        // An offer is shown in place of the player's current honorary rank.
        mHonour.Owner.SetActive(!mHonourUp.Owner.Active);
        mHonourRow.SetActive(mHonour.text.Length > 0 || mHonourUp.Owner.Active);
    }

    void MarkCurrent()
    {
        foreach (var (id, button) in mNobilityDic)
            button.Current = id == mNobilityId;
    }

    /// <summary>
    /// Shows the player's title, which can be an honorary one, and their scores. The required scores are always those
    /// of the real rank.
    /// </summary>
    void ShowBoard(int rank, int honour)
    {
        if (Ranks?.GetShown(rank, honour, out var title) is { } shown)
        {
            mCurrentName.text = mTitleValue.text = API.Text.GetUIString(title);
            mCrown.ChangeSprite((shown.NobilityID < nNobilityStart ? Row(nNobilityStart) ?? shown : shown).IconSprite);
        }
        if (Row(rank) is not { } row)
            return;
        mAtkCity.text = Short(API.Role.HistoryAtkCityValue) + "/" + Short(row.AtkCityValue);
        mExploit.text = Short(API.Role.ExploitTotal) + "/" + Short(row.ExploitMaxLimit);
        mCityCount.text =
            API.Role.PlayerCityCounts.ToString(CultureInfo.InvariantCulture) + "/" + Short(row.CityAmountLimit);
    }

    // ---------- server messages

    public void SetCurrentHonourNobility(int HonourNobility)
    {
        mHonour.text = Row(HonourNobility) is { NobilityID: >= FirstHonour } row
            ? API.Text.GetUIString(row.HonourName)
            : None;
        var offer = Row(Math.Min(Math.Max(Math.Max(mNobilityId, HonourNobility) + 1, FirstHonour), HighestRank));
        // The offered rank has changed, usually because the player has just received it, so close the old offer.
        if (offer?.NobilityID != mHonourUpInfo?.NobilityID)
            mHonourNobilityUpgradeUI?.Close();
        mHonourUpInfo = offer;
        Select(mSelectNobilityId);
    }

    /// <summary>Updates the player's scores, and keeps the selected rank.</summary>
    public void RefreshScores()
    {
        mNobilityId = API.Role.Nobility;
        ShowBoard(mNobilityId, API.Role.HonourNobility);
        MarkCurrent();
        SetCurrentHonourNobility(API.Role.HonourNobility);
    }

    public void OnNobilityChange(int NobilityId)
    {
        mNobilityId = NobilityId;
        ShowBoard(NobilityId, API.Role.HonourNobility);
        MarkCurrent();
        Select(NobilityId + 1);
        mNobilityUpgradeUI?.SetCurrent(NobilityId);
        SetCurrentHonourNobility(API.Role.HonourNobility);
    }

    public void OnHonourNobilityChange(int HonourNobilityId)
    {
        mHonourNobilityId = HonourNobilityId;
        Select(HonourNobilityId + 1);
        mHonourNobilityUpgradeUI?.Close();
        ShowBoard(API.Role.Nobility, HonourNobilityId);
    }

    public override void OnDestroy()
    {
        foreach (var button in mNobilityDic.Values)
            button.OnDestroy();
        mNobilityDic.Clear();
        mNobilityUpgradeUI?.OnDestroy();
        mHonourNobilityUpgradeUI?.OnDestroy();
        mNobilityUpgradeUI = null;
        mHonourNobilityUpgradeUI = null;
        base.OnDestroy();
    }

    /// <summary>A rank in the list.</summary>
    public sealed class NobilitySubUI(SceneObject go) : ISubUI(go)
    {
        public const int ACTIVE_STATE = 1;
        public const int IN_ACTIVE_STATE = 0;

        [Child("State")]
        CStateImage mState = null!;

        [Child("Crown")]
        CImage mCrown = null!;

        [Child("Select")]
        SceneObject mSelect = null!;

        [Child("Text")]
        CText mText = null!;

        NobilityConfInfo? mNobility;

        public int NobilityId => mNobility?.NobilityID ?? 0;
        public bool Selected
        {
            set => mSelect.SetActive(value);
        }
        public bool Current
        {
            set => mState.SetState(value ? ACTIVE_STATE : IN_ACTIVE_STATE);
        }

        public void SetData(NobilityConfInfo rank)
        {
            mNobility = rank;
            mText.text = API.Text.GetUIString(rank.Name);
            mCrown.ChangeSprite(rank.IconSprite);
            GetComponent<CButton>()?.Clicked.Add(() => Raise(ON_CLICK_NOBILITY, NobilityId));
        }
    }
}

using System.Globalization;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The list of ranks, the player's own scores, and the conditions and rewards of the selected rank.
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

    /// <summary>The first rank in the list, if the game's settings don't say otherwise.</summary>
    const int DefaultFirstRank = (int)EnumNobility.NOBLITY_KNIGHT;

    /// <summary>The text in place of a rank that the player or their alliance doesn't have.</summary>
    const string NoRankText = "–";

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
    CButton mOpenHonourUpgrade = null!;

    [Child("Upgrade")]
    SceneObject mUpgrade = null!;

    [Child("HonorUp")]
    SceneObject mHonourUpgrade = null!;

    readonly Dictionary<int, NobilitySubUI> mNobilityDic = [];
    int nNobilityStart = DefaultFirstRank;
    NobilityUpgradeUI? mNobilityUpgradeUI;
    HonourNobilityUpgradeUI? mHonourNobilityUpgradeUI;
    int mNobilityId;
    int mHonourNobilityId;
    int mSelectNobilityId;

    /// <summary>The next honour, or the highest one if there is no next one.</summary>
    NobilityConfInfo? mHonourUpInfo;

    static NobilityConfSerializer? Ranks => Tables.Get<NobilityConfSerializer>();

    static NobilityConfInfo? GetRank(int rank) => Ranks?.GetNobilityInfoById(rank);

    static string FormatAmount(long amount) => Wording.Amount(amount);

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mOpenHonourUpgrade.Clicked.Add(() =>
        {
            if (mHonourUpInfo is { } offered)
                mHonourNobilityUpgradeUI?.Open(
                    VarStores.Of(new HonourNobilityUpgradeUI.Arguments(offered, mHonourNobilityId))
                );
        });
        mAchievements?.Owner.SetActive(
            LaunchInfo.bInternet && LaunchInfo.bAndroid && Config.strChannelUniqueName == SalesChannels.Unnamed
        );
        mAchievements?.Clicked.Add(static () => Helper.Sdk.Abroad.OnShowAchievements());
    }

    public override void OnShow(VarStore? varStore)
    {
        nNobilityStart = API.Text.GetGameConfigInt(NobilityNeeds.FirstRankSetting, DefaultFirstRank);
        if (mNobilityUpgradeUI is null)
            CreateRanks();
        base.OnShow(varStore);
    }

    void CreateRanks()
    {
        for (var i = 0; i < NobilityNumInPanel; i++)
        {
            var button = new NobilitySubUI(mButtons[i]);
            if (GetRank(nNobilityStart + i) is not { } rank)
            {
                button.Close();
                continue;
            }
            button.SetData(rank);
            button.On<int>(ON_CLICK_NOBILITY, SelectRank);
            mNobilityDic.Add(rank.NobilityID, button);
        }
        mNobilityUpgradeUI = new(mUpgrade);
        mHonourNobilityUpgradeUI = new(mHonourUpgrade);
        mHonourUpgrade.SetActive(false);
        Forward(mNobilityUpgradeUI, ON_SEND_NOBILITY_MSG);
        Forward(mHonourNobilityUpgradeUI, ON_SEND_NOBILITY_MSG);
        mNobilityUpgradeUI.Open(null);
        mSelectNobilityId = Math.Min(Math.Max(API.Role.Nobility + 1, nNobilityStart), NobilityNeeds.HighestRank);
        Refresh();
    }

    void SelectRank(int rank)
    {
        // The player can't select a rank above the highest one, so select the highest one again.
        if (rank > NobilityNeeds.HighestRank && GetRank(rank) is null)
            rank = NobilityNeeds.HighestRank;
        mSelectNobilityId = rank;
        if (rank < nNobilityStart + NobilityNumInPanel)
            foreach (var (id, button) in mNobilityDic)
                button.Selected = id == rank;
        if (GetRank(rank) is not { } rankInfo)
            return;
        mNobilityUpgradeUI?.SetData(rankInfo, mNobilityId);
        // An honour is offered to players who have the scores for a rank, but not the cities or the alliance.
        mOpenHonourUpgrade.Owner.SetActive(
            rank == NobilityNeeds.NextHonour(API.Role.Nobility, API.Role.HonourNobility)
                && CheckNeeds(rankInfo).AllowHonour
                && !CanHold(rankInfo)
        );
        // An offer is shown in place of the player's current honour.
        mHonour.Owner.SetActive(!mOpenHonourUpgrade.Owner.Active);
        mHonourRow.SetActive(mHonour.text.Length > 0 || mOpenHonourUpgrade.Owner.Active);
    }

    /// <summary>Returns whether the player meets all conditions for a rank.</summary>
    internal static bool CanHold(NobilityConfInfo rank) => CheckNeeds(rank).AllowRank;

    /// <inheritdoc cref="NobilityNeeds.Check"/>
    static MetNobilityNeeds CheckNeeds(NobilityConfInfo rank) =>
        rank.GetNeeds()
            .Check(
                API.Role.HistoryAtkCityValue,
                API.Role.ExploitTotal,
                API.DataService.Running<CityInfoService>()?.CountCitiesForRank(rank) ?? 0,
                API.Role.GuildState
            );

    /// <summary>
    /// Shows the player's title, which is their rank or their honour, and their scores. The required scores are always
    /// those of the rank. All cities count here, even if their level is too low for the rank.
    /// </summary>
    void ShowBoard()
    {
        if (Ranks?.GetShown(mNobilityId, mHonourNobilityId, out var title) is { } shownRank)
        {
            mCurrentName.text = mTitleValue.text = API.Text.GetUIString(title);
            mCrown.ChangeSprite(
                (shownRank.NobilityID < nNobilityStart ? GetRank(nNobilityStart) ?? shownRank : shownRank).IconSprite
            );
        }
        if (GetRank(mNobilityId) is not { } row)
            return;
        mAtkCity.text = FormatAmount(API.Role.HistoryAtkCityValue) + "/" + FormatAmount(row.AtkCityValue);
        mExploit.text = FormatAmount(API.Role.ExploitTotal) + "/" + FormatAmount(row.ExploitMaxLimit);
        mCityCount.text =
            API.Role.PlayerCityCounts.ToString(CultureInfo.InvariantCulture) + "/" + FormatAmount(row.CityAmountLimit);
    }

    // ---------- changes of the player

    /// <summary>
    /// Updates everything that depends on the player's rank, honour and scores. Keeps the selected rank.
    /// </summary>
    public void Refresh()
    {
        mNobilityId = API.Role.Nobility;
        mHonourNobilityId = API.Role.HonourNobility;
        ShowBoard();
        foreach (var (id, button) in mNobilityDic)
            button.Current = id == mNobilityId;
        SetCurrentHonourNobility(mHonourNobilityId);
        SelectRank(mSelectNobilityId);
    }

    /// <summary>Shows the player's honour, and prepares the offer of the next one.</summary>
    public void SetCurrentHonourNobility(int HonourNobility)
    {
        mHonour.text = GetRank(HonourNobility) is { NobilityID: >= NobilityNeeds.FirstHonour } row
            ? API.Text.GetUIString(row.HonourName)
            : NoRankText;
        var offer = GetRank(Math.Min(NobilityNeeds.NextHonour(mNobilityId, HonourNobility), NobilityNeeds.HighestRank));
        // The offered rank has changed, usually because the player has just received it, so close the old offer.
        if (offer?.NobilityID != mHonourUpInfo?.NobilityID)
            mHonourNobilityUpgradeUI?.Close();
        mHonourUpInfo = offer;
    }

    /// <summary>Shows the player's new rank, and selects the next one.</summary>
    public void OnNobilityChange(int NobilityId)
    {
        mSelectNobilityId = NobilityId + 1;
        Refresh();
    }

    /// <summary>Shows the player's new honour, and selects the next one.</summary>
    public void OnHonourNobilityChange(int HonourNobilityId)
    {
        mHonourNobilityUpgradeUI?.Close();
        mSelectNobilityId = HonourNobilityId + 1;
        Refresh();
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

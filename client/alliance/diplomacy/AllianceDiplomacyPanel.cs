/*
 * Shows relations and open offers in one scroll view, with the tab choosing which list fills it.
 * The service delivers each list separately and the panel keeps both, so changing tabs needs no
 * request. A click in a cell raises an event with its row, which the panel forwards to the
 * service, and the service sends the order. Rows change only when the service delivers a new list.
 */
namespace Ordovan.GameLogic.UI;

using Row = AllianceDiplomacyPanelService.AllianceRelationInfo;

/// <summary>
/// Two lists: the alliances that have a relation to the player's own, and the open offers. Players make offers in
/// <see cref="OtherAlliancePanel"/>.
/// </summary>
[Layout("AllianceDiplomacyPanel")]
public sealed class AllianceDiplomacyPanel : IPanel, IFollowsRights
{
    // Raised with the row of an offer that the player withdraws or answers.
    public const int WithdrawOffer = 1001;
    public const int AcceptOffer = 1002;
    public const int DeclineOffer = 1003;

    /// <summary>
    /// Compared with the ToggleIndex of the tab buttons, so these numbers must match the indices in
    /// the layout.
    /// </summary>
    const int TAB_DIPLOMACY = 0;
    const int TAB_APPLY = 1;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("TabGroup")]
    CToggleGroup mTabs = null!;

    [Child("TabGroup/TabButtonApply")]
    SceneObject mTabApply = null!;

    [Child("TabGroup/TabButtonApply/RedPoint")]
    SceneObject mTabApplyRed = null!;

    [Child("Scroll")]
    LoopVerticalScrollRect mRect = null!;

    [Child("None")]
    SceneObject mNone = null!;

    List<Row> relations = [];
    List<Row> offers = [];
    int tab;

    public override void OnStart()
    {
        base.OnStart();
        mbtnClose.Clicked.Add(Close);
        mTabs.OnNotifyToggleOnEvent.Add(tabButton =>
        {
            tab = tabButton.ToggleIndex;
            ShowRows();
        });
        mRect.SetCellClass<AllianceRelationCell>();
        // The buttons sit in the cells, while the service listens on the panel. A new kind of row
        // button needs its own Forward here.
        Forward(mRect, WithdrawOffer);
        Forward(mRect, AcceptOffer);
        Forward(mRect, DeclineOffer);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        // Stays off until an offer list arrives, which the service requests only for players with
        // the right to handle relations.
        mTabApplyRed.SetActive(false);
        ShowRights();
    }

    public void ShowRights()
    {
        var canNegotiate = API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP);
        // Leaves the offers before their tab button disappears. Otherwise a player who loses the
        // right would stay on a list whose tab is hidden.
        if (!canNegotiate && tab == TAB_APPLY)
            mTabs.SelectedIndex(TAB_DIPLOMACY);
        mTabApply.SetActive(canNegotiate);
    }

    public void OnResponseAllianceList(List<Row> rows)
    {
        relations = rows;
        // A list for the hidden tab is only stored; ShowRows picks it up when the player changes
        // tabs.
        if (tab == TAB_DIPLOMACY)
            ShowRows();
    }

    /// <summary>Updates the open offers, and shows a red point if another alliance has made one of them.</summary>
    public void OnResponseApplyList(List<Row> rows)
    {
        offers = rows;
        // Own offers don't count: rows with true and true leave the point off, true and false turn
        // it on.
        mTabApplyRed.SetActive(rows.Exists(static row => row.IsOwnOffer == false));
        if (tab == TAB_APPLY)
            ShowRows();
    }

    void ShowRows()
    {
        var rows = tab == TAB_APPLY ? offers : relations;
        mNone.SetActive(rows.Count == 0);
        mRect.Fill(rows);
    }
}

/// <summary>The row of another alliance, with its relation to the player's own or an offer of one.</summary>
[Layout("AllianceRelationCell")]
public sealed class AllianceRelationCell : ScrollCellBase
{
    [Child("Stripe")]
    CImage mBg = null!;

    [Child("Name")]
    CButton mBtnName = null!;

    [Child("Name/Text")]
    CText mName = null!;

    [Child("Level")]
    CText mLevel = null!;

    [Child("Capital")]
    CText mRegion = null!;

    [Child("Power")]
    CText mPower = null!;

    [Child("MemberCount")]
    CText mMemberCount = null!;

    [Child("Relation")]
    CText mRelation = null!;

    [Child("Peace")]
    CText mPeace = null!;

    [Child("Apply")]
    SceneObject mApplyObj = null!;

    // When an offer is answered, the next one moves into its row. LateButton keeps a double-click from answering both.
    [Child("Apply/BtnCancel")]
    LateButton mBtnCancel = null!;

    [Child("BeenApplied")]
    SceneObject mBeenAppliedObj = null!;

    [Child("BeenApplied/BtnAgree")]
    LateButton mBtnAgree = null!;

    [Child("BeenApplied/BtnRefuse")]
    LateButton mBtnRefuse = null!;

    public override void Init()
    {
        base.Init();
        mBtnName.Clicked.Add(() =>
        {
            // Handlers are added once, but the cell can be given other rows later, so the row is
            // read at the click.
            if (m_data is Row row)
                API.DataService.Running<AllianceService>()?.OpenDetails(row.Name);
        });
        mBtnCancel.Clicked.Add(() => Raise(AllianceDiplomacyPanel.WithdrawOffer, m_data));
        mBtnAgree.Clicked.Add(() => Raise(AllianceDiplomacyPanel.AcceptOffer, m_data));
        mBtnRefuse.Clicked.Add(() => Raise(AllianceDiplomacyPanel.DeclineOffer, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not Row row)
            return;
        // The tuple compares by value: a refreshed row with the same offer gives an equal Meaning,
        // while another offer moving into this cell gives a different one.
        foreach (var button in new CButton[] { mBtnCancel, mBtnAgree, mBtnRefuse })
            button.Meaning = (row.Name, row.Relation);
        mName.text = row.Name;
        mLevel.text = row.Level.ToString();
        mRegion.text = row.regionName;
        mPower.text = Wording.Amount(row.Power);
        mMemberCount.text = row.MemberCount.ToString();
        mRelation.text = AllianceTexts.GetRelationName(row.Relation);
        WarCountdown.Show(mPeace, row.WarEnds);
        // The colour is stored as a UI text under the relation's number, so relation 2 reads
        // AllianceRalationColor2. A new relation needs such a text.
        var relationColor = API.Tools.ColorHx16toRGB(API.Text.GetUIString("AllianceRalationColor" + (int)row.Relation));
        mBg.Color = relationColor;
        mRelation.Color = relationColor;
        // IsOwnOffer has three states: true shows the withdraw button, false shows accept and
        // decline, and null, a plain relation, hides both groups.
        mApplyObj.SetActive(row.IsOwnOffer == true);
        mBeenAppliedObj.SetActive(row.IsOwnOffer == false);
    }
}

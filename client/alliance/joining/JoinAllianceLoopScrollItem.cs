namespace Ordovan.GameLogic.UI;

/// <summary>An alliance in the list, with a button to ask to join it and one to withdraw the request.</summary>
[Layout("JoinAllianceLoopScrollItem")]
public sealed class JoinAllianceLoopScrollItem : ScrollCellBase
{
    [Child("name")]
    CText mName = null!;

    [Child("leader")]
    CButton mLeader = null!;

    [Child("leader/Text")]
    CText mLeaderName = null!;

    [Child("leaderLv")]
    CText mLeaderLevel = null!;

    [Child("count")]
    CText mCount = null!;

    [Child("level")]
    CText mLevel = null!;

    [Child("power")]
    CText mPower = null!;

    [Child("condition")]
    CText mCondition = null!;

    [Child("btndetails")]
    CButton mDetails = null!;

    // One of these two buttons replaces the other after a click, and an update can put another alliance in this row.
    // LateButton ignores the second click of a double-click, which would hit the wrong button.
    [Child("btnapply")]
    LateButton mApply = null!;

    [Child("btnCancelApply")]
    LateButton mCancelApply = null!;

    AllianceData? mItem;

    public override void Init()
    {
        base.Init();
        mDetails.Clicked.Add(() => API.DataService.Running<AllianceService>()?.OpenDetails(mItem!.strGuildName));
        mCancelApply.Clicked.Add(() => Raise(CreatAlliancePanel.WithdrawRequest, mItem!.strGuildName));
        mApply.Clicked.Add(() => Raise(CreatAlliancePanel.CLICK_APPLY_ALLIANCE, mItem));
        mLeader.Clicked.Add(() =>
            API.UIService.Open<RoleInfoPanelService>(
                new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromRank, mItem!.strCaptainName)
            )
        );
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        mItem = value as AllianceData;
        if (mItem is null)
            return;
        mApply.Meaning = mItem.strGuildName;
        mCancelApply.Meaning = mItem.strGuildName;
        mName.text = mItem.strGuildName;
        mLeaderName.text = mItem.strCaptainName;
        mLeaderLevel.text = API.Text.GetUIString("UIAlliance_LeaderPrestige", mItem.nLeaderLv);
        mCount.text = $"{mItem.nCurMember}/{mItem.nMaxMember}";
        mLevel.text = mItem.nGuildLevel.ToString();
        mPower.text = Wording.Amount(mItem.nInfluence);
        // "Needs level"
        mCondition.text = mItem.PlayerApplyLv <= 1 ? "" : API.Text.GetUIString("UILordPanel023") + mItem.PlayerApplyLv;
        mCancelApply.Owner.SetActive(mItem.IsRequested);
        mApply.Owner.SetActive(!mItem.IsRequested);
        mApply.LooksDisabled = !mItem.CanJoin;
    }
}

namespace Ordovan.GameLogic.UI;

/// <summary>A member, with their scores of this week and in total.</summary>
[Layout("MemberCell")]
public sealed class MemberCell : ScrollCellBase
{
    [Child("Self")]
    SceneObject mSelf = null!;

    [Child("Name")]
    CButton mBtnName = null!;

    [Child("Name/Text")]
    CText mName = null!;

    [Child("Position")]
    CText mPosition = null!;

    [Child("LeadsGroup")]
    SceneObject mLeadsGroup = null!;

    [Child("Level")]
    CText mLevel = null!;

    [Child("Nobility")]
    CText mNobility = null!;

    [Child("Contri/Total")]
    CText mTotalContri = null!;

    [Child("Contri/Week")]
    CText mWeekContri = null!;

    [Child("AtkCityScore/Total")]
    CText mTotalAtk = null!;

    [Child("AtkCityScore/Week")]
    CText mWeekAtk = null!;

    [Child("Exploit/Total")]
    CText mTotalExploit = null!;

    [Child("Exploit/Week")]
    CText mWeekExploit = null!;

    [Child("MainCoord")]
    CButton mBtnMainPos = null!;

    [Child("MainCoord/Text")]
    CText mMainPos = null!;

    [Child("MainCoord/Area")]
    CText mArea = null!;

    [Child("Manager")]
    CButton mBtnManager = null!;

    MemberBase? Member => m_data as MemberBase;

    public override void Init()
    {
        base.Init();
        mBtnName.Clicked.Add(() =>
        {
            if (Member!.Name == API.Role.Name)
                API.UIService.Open<PlayerResInfoPanelService>(
                    new PlayerResInfoPanelService.Arguments(PlayerResInfoPanel.InitShowType.ShowLandInfo)
                );
            else
                AllianceMember.ShowCard(Member.Name, Member.MainPosX, Member.MainPosY, Member.Level, isMember: true);
        });
        mBtnMainPos.Clicked.Add(() => AllianceMember.AskToGoTo(Member!.MainPosX, Member.MainPosY));
        mBtnManager.Clicked.Add(() =>
            API.UIService.Open<AllianceManagerService>(
                new AllianceManagerService.Arguments(Member!, IsInGroup: Member is GroupMemberInfo)
            )
        );
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (Member is not { } member)
            return;
        var isSelf = member.Name == API.Role.Name;
        mSelf.SetActive(isSelf);
        // Highlight the members of the player's own group.
        var isInOwnGroup = API.DataService.Running<AllianceService>()?.IsInOwnGroup(member) == true;
        mName.text = API.Text.GetUIString(
            isInOwnGroup && member.PositionID != AllianceOffices.Leader
                ? "StaticsFontColorBlue"
                : "AllianceMemberIdentityID" + Math.Max(0, member.Identity),
            member.Name
        );
        mLevel.text = member.Level.ToString();
        mNobility.text = API.Text.GetUIString(
            Tables.Get<NobilityConfSerializer>()?.GetNobilityInfoById(member.Nobility)?.Name ?? ""
        );
        ShowScore(mTotalContri, mWeekContri, member.TotalContri, member.WeekContri);
        ShowScore(mTotalAtk, mWeekAtk, member.HistoryAtkScore, member.WeekAtkScore);
        ShowScore(mTotalExploit, mWeekExploit, member.TotalExploit, member.WeekExploit);
        mMainPos.text = AllianceMember.FormatPosition(member.MainPosX, member.MainPosY);
        mArea.text = AllianceMember.FindRegionName(member.Area);
        mPosition.text = member.IsNextLeader ? API.Text.GetUIString("UIAlliance_Heir") : member.PositionName;
        mLeadsGroup.SetActive(member is GroupMemberInfo { Leader: ListedGroupMember.Leads });
        mBtnManager.Owner.SetActive(MemberAction.GetAll(member, isInGroup: member is GroupMemberInfo).Any());
        ShowHandOver(member);
    }

    static void ShowScore(CText total, CText week, int totalScore, int weekScore)
    {
        total.text = API.Text.GetUIString("AllianceMember013", Wording.Amount(totalScore)); // "All time {0}"
        week.text = API.Text.GetUIString("AllianceMember014", Wording.Amount(weekScore)); // "This week {0}"
    }

    /// <summary>Shows a countdown in place of the leader's title while the leadership is being handed over.</summary>
    void ShowHandOver(MemberBase member)
    {
        // List rows are reused: this one may still have the countdown of a leader.
        Countdown.End(mPosition);
        if (member.DemiseTime == 0)
            return;
        var title = mPosition.text;
        var length = API.Text.GetGameConfigInt(LeadershipHandover.LengthSetting);
        Countdown.Start(
            mPosition,
            member.DemiseTime + length,
            () => mPosition.text = title,
            remainingSeconds =>
            {
                var remaining = TimeSpan.FromSeconds(remainingSeconds);
                mPosition.text = API.Text.GetUIString(
                    "AllianceMember024", // "Leads for {0}:{1}:{2} more"
                    $"{(long)remaining.TotalHours:00}",
                    $"{remaining.Minutes:00}",
                    $"{remaining.Seconds:00}"
                );
            }
        );
    }
}

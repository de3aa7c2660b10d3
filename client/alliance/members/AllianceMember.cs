/*
 * Shows the alliance's members, groups and applicants on three pages, of which Open activates one
 * at a time. The panel holds no alliance data of its own: AllianceMemberService passes in finished
 * lists, and clicks go back to it as raised events. Applicants' rows raise Accept and Decline
 * themselves, and the panel forwards them. The page of applicants depends on the right to add
 * members, which ShowRights checks whenever it runs. The static helpers at the end format places
 * and open dialogs for the rows, including ApplyCell.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>Three lists: the members, their groups, and the players who want to join.</summary>
[Layout("AllianceMember")]
public sealed class AllianceMember : IPanel, IFollowsRights
{
    /// <summary>
    /// These numbers must match the ToggleIndex of the tab buttons, because OnStart passes that
    /// index straight to Open.
    /// </summary>
    public const int TAB_MEMBER = 0;
    public const int TAB_GROUP = 1;
    public const int TAB_APPLY = 2;

    /// <summary>
    /// Raised with the <see cref="AllianceService.MemberSortType"/> of the column that was clicked.
    /// </summary>
    public const int ON_CLICK_SORT = 2011;

    // Raised when an officer answers one request to join, with the player's name, or all requests.
    public const int Accept = 2012;
    public const int Decline = 2013;
    /// <summary>
    /// Raised without a value, because the service goes through its own list of applicants. It
    /// accepts them one by one, waiting for each answer, but declines them all at once.
    /// </summary>
    public const int AcceptAll = 2014;
    public const int DeclineAll = 2015;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("UIFrame/TabGroup")]
    CToggleGroup mTabs = null!;

    [Child("UIFrame/TabGroup/TabButtonApply")]
    SceneObject mApplyTab = null!;

    [Child("UIFrame/TabGroup/TabButtonApply/RedPoint")]
    SceneObject mApplyRedPoint = null!;

    [Child("UIFrame/Member")]
    SceneObject mMembers = null!;

    [Child("UIFrame/Member/Title")]
    CToggleGroup mMainSortToogle = null!;

    [Child("UIFrame/Member/BtnMe")]
    CButton mFindMe = null!;

    [Child("UIFrame/Member/Scroll")]
    LoopVerticalScrollRect mMemberRect = null!;

    [Child("UIFrame/Group")]
    SceneObject mGroups = null!;

    [Child("UIFrame/Group/Scroll")]
    LoopVerticalScrollRect mGroupRect = null!;

    [Child("UIFrame/Apply")]
    SceneObject mAppliers = null!;

    [Child("UIFrame/Apply/Scroll")]
    LoopVerticalScrollRect mApplyRect = null!;

    [Child("UIFrame/Apply/None")]
    SceneObject mNobody = null!;

    [Child("UIFrame/Apply/BtnAllAgree")]
    CButton mAgreeAll = null!;

    [Child("UIFrame/Apply/BtnAllRefuse")]
    CButton mRefuseAll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mbtnClose.Clicked.Add(Close);
        mTabs.OnNotifyToggleOnEvent.Add(tab => Open(tab.ToggleIndex));
        mMainSortToogle.OnNotifyToggleOnEvent.Add(sort => Raise(ON_CLICK_SORT, sort.ToggleIndex));
        mMemberRect.SetCellClass<MemberCell>();
        mGroupRect.SetCellClass<GroupCell>();
        mApplyRect.SetCellClass<ApplyCell>();
        mFindMe.Clicked.Add(ScrollToOwnRow);
        // The cells raise these events with the applicant's name. Without forwarding, they
        // wouldn't reach the service, which listens to the panel.
        Forward(mApplyRect, Accept);
        Forward(mApplyRect, Decline);
        mAgreeAll.Clicked.Add(() => Raise(AcceptAll));
        mRefuseAll.Clicked.Add(() => Raise(DeclineAll));
    }

    /// <summary>Scrolls to the player's own row.</summary>
    void ScrollToOwnRow()
    {
        // The row is looked up at each click, since sorting and newly loaded pages move it. Before
        // the first fill there may be no data, which counts as an empty list.
        var members = mMemberRect.ObjectData?.OfType<MemberInfo>().ToList() ?? [];
        mMemberRect.GoTo(members.FindIndex(static member => member.Name == API.Role.Name));
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        ShowRights();
        // The red dot stays hidden until OnApplierList brings at least one applicant.
        mApplyRedPoint.SetActive(false);
        Open(TAB_MEMBER);
    }

    public void ShowRights()
    {
        var canAccept = API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_ADD_MEMBER);
        // An active page of applicants means that its tab is open. Select the members' tab first,
        // because the button of the current tab is about to disappear.
        if (!canAccept && mAppliers.ActiveSelf)
            mTabs.SelectedIndex(TAB_MEMBER);
        mApplyTab.SetActive(canAccept);
    }

    /// <summary>
    /// Switches the pages only, without selecting a tab button. A number other than the three
    /// constants would hide every page.
    /// </summary>
    void Open(int tab)
    {
        mMembers.SetActive(tab == TAB_MEMBER);
        mGroups.SetActive(tab == TAB_GROUP);
        mAppliers.SetActive(tab == TAB_APPLY);
    }

    /// <summary>Scrolls to the first member. Called after the sort order has changed.</summary>
    public void GoToTop() => mMemberRect.GoTo(0);

    public void OnMemberList(List<MemberInfo> members)
    {
        mMemberRect.SetObjectsToFill(new List<MemberInfo>(members));
        // Lists arrive repeatedly, page by page and after changes, so the player's scroll position
        // is kept. After a new sort order the service calls GoToTop itself.
        mMemberRect.RefreshKeepingPlace();
    }

    public void OnGroupList(List<GroupInfo> groups) => mGroupRect.Renew(groups);

    public void OnApplierList(List<ApplierInfo> appliers)
    {
        // With 0 applicants the "none" object shows and the red dot is off. With 1 the dot is on,
        // but the buttons for all stay hidden, as the row's own buttons suffice. From 2 on they
        // appear too.
        mApplyRedPoint.SetActive(appliers.Count > 0);
        mNobody.SetActive(appliers.Count == 0);
        mAgreeAll.Owner.SetActive(appliers.Count > 1);
        mRefuseAll.Owner.SetActive(appliers.Count > 1);
        mApplyRect.Renew(appliers);
    }

    /// <summary>
    /// Returns coordinates such as "(12,34)", or a text for players without a city and for hidden places.
    /// </summary>
    internal static string FormatPosition(int x, int y) =>
        (x, y) == default ? API.Text.GetUIString("UIAlliance_NoCity")
        : Island.IsHidden(x, y) ? Wording.HiddenPlace
        : Wording.Place(x, y);

    /// <summary>Returns the name of a region, or an empty text if there is none with this number.</summary>
    internal static string FindRegionName(int region) => API.Text.FindRegionString(PlaceNames.Region(region)) ?? "";

    internal static void AskToGoTo(int x, int y)
    {
        // The coordinates (0,0) stand for a player without a city. In this case and for hidden
        // places FormatPosition shows a text instead of coordinates, so a click on it does
        // nothing.
        if ((x, y) == default || Island.IsHidden(x, y))
            return;
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString("AllianceMember023", x, y), // "Go to this city at ({0},{1})?"
            MessageBoxType.OK_CANCEL,
            _ => API.GoToTools.GoToTile(x, y),
            titleContent: "MainPanel_GoThere"
        );
    }

    /// <summary>
    /// Members shown here belong to the player's own alliance, so its name is taken from the
    /// player's role. Applicants get an empty name.
    /// </summary>
    internal static void ShowCard(string name, int x, int y, int level, bool isMember) =>
        API.UIService.Open<RoleInfoPanelService>(
            new RoleInfoPanelService.Arguments(RoleInfoPanelService.SourceType.FromAlliance, name)
            {
                Alliance = isMember ? API.Role.GuildName : "",
                X = x,
                Y = y,
                Level = level,
            }
        );
}

/*
 * Shows one group's members in a scrolling list under a title and sort headings. OnShow sets the
 * title from the window's arguments, while the rows arrive separately through OnGroupMemberList. A
 * click on a heading only raises ON_CLICK_SORT; AllianceGroupService sorts, fills the list again
 * and then calls GoToTop.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The list of a group's members.</summary>
[Layout("AllianceGroup")]
public sealed class AllianceGroup : IPanel
{
    /// <inheritdoc cref="AllianceMember.ON_CLICK_SORT"/>
    public const int ON_CLICK_SORT = AllianceMember.ON_CLICK_SORT;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("UIFrame/Text")]
    CText mTitle = null!;

    [Child("UIFrame/Member/Title")]
    CToggleGroup mSortToogle = null!;

    [Child("UIFrame/Member/Scroll")]
    LoopVerticalScrollRect mRect = null!;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        mSortToogle.OnNotifyToggleOnEvent.Add(sort => Raise(ON_CLICK_SORT, sort.ToggleIndex));
        mRect.SetCellClass<MemberCell>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<AllianceGroupService.Arguments>() is not var (group, name))
            return;
        // "Members:"
        mTitle.text = group.Length == 0 ? name : API.Text.GetUIString("AllianceMember001") + " " + name;
    }

    /// <inheritdoc cref="AllianceMember.GoToTop"/>
    public void GoToTop() => mRect.GoTo(0);

    /// <summary>
    /// The scroll list gets its own copy, so later changes to the passed list don't alter its rows.
    /// </summary>
    public void OnGroupMemberList(List<GroupMemberInfo> members) => mRect.Fill(new List<GroupMemberInfo>(members));
}

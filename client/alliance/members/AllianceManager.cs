using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The menu of actions for a member, or for the player's own membership.
/// </summary>
[Layout("AllianceManager")]
public sealed class AllianceManager : IPanel
{
    /// <summary>An action that the player can take about a member, shown as a button.</summary>
    /// <param name="Question">The text that the player must confirm first, or empty for actions that can be
    /// undone.</param>
    /// <param name="IsAllowed">Whether the player's office allows the action.</param>
    public sealed record MemberAction(string Label, Action Do, string Question = "", bool IsAllowed = true);

    [Child("Mask")]
    CButton mbtnShade = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("UIFrame")]
    CanvasRect mFrame = null!;

    [Child("UIFrame/Title")]
    CText mTitle = null!;

    [Child("UIFrame/Btns")]
    LoopVerticalScrollRect mButtons = null!;

    /// <summary>The height of a button and the gap below it.</summary>
    const float ButtonStep = 68;

    float maxHeight;
    MemberBase? shownMember;
    bool isInGroup;

    public override void OnStart()
    {
        base.OnStart();
        mbtnShade.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        maxHeight = mFrame.Size.Y;
        mButtons.SetCellClass<MemberActionCell>();
        mButtons.On<MemberAction>(MemberActionCell.Chosen, action =>
        {
            if (!action.IsAllowed)
            {
                API.CommonUI.ShowSystemText(API.Text.GetStringPlus("UIAlliance_NoRight"));
                return;
            }
            Close();
            if (action.Question.Length == 0)
                action.Do();
            // The actions depend on the player's own office, so the question closes if that changes.
            else
                Spending.Ask(action.Question, static () => API.Role.GuildPosition, action.Do);
        });
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<AllianceManagerService.Arguments>() is not { } arguments)
            return;
        shownMember = arguments.Member;
        isInGroup = arguments.IsInGroup;
        mTitle.text = shownMember.Name;
        ShowActions();
    }

    /// <summary>Updates the actions, because the member can have another office or group by now.</summary>
    /// <returns>False if the member has left the alliance.</returns>
    public bool Update(IEnumerable<MemberBase> members)
    {
        if (shownMember is not { Name: var name })
            return true;
        shownMember = members.FirstOrDefault(member => member.Name == name);
        ShowActions();
        return shownMember is not null;
    }

    public void ShowActions()
    {
        if (shownMember is null)
            return;
        var actions = GetActions(shownMember, isInGroup).ToList();
        // Fit the frame to its buttons, up to the height in the layout.
        mFrame.Size = mFrame.Size with
        {
            Y = Math.Min(maxHeight, mFrame.Size.Y - mButtons.Box.Size.Y + actions.Count * ButtonStep),
        };
        mButtons.Fill(actions);
    }

    /// <summary>Returns the actions that the player can take about a member. There can be none.</summary>
    /// <param name="isInGroup">Whether the member is shown in the list of a group.</param>
    public static IEnumerable<MemberAction> GetActions(MemberBase member, bool isInGroup)
    {
        if (member.Name == API.Role.Name)
            return isInGroup ? GetActionsForOwnGroup() : GetActionsForOneself(member);
        var groupActions = GetGroupActions(member);
        return isInGroup ? groupActions : groupActions.Concat(GetOfficeActions(member));
    }

    static bool IsLeader => API.Role.GuildPosition == LeaderID;

    static bool LeadsGroup => API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_GROUP_MANAGER);

    static IEnumerable<MemberAction> GetActionsForOwnGroup()
    {
        if (LeadsGroup)
            yield return new(GetLabel("012"), DissolveGroup, API.Text.GetUIString("UIAlliance_DissolveGroup"));
    }

    static IEnumerable<MemberAction> GetActionsForOneself(MemberBase player)
    {
        if (IsLeader)
            // "Dissolve the alliance? Everything it holds is lost: forts, famous cities, gold mines. You can join…"
            yield return new(GetLabel("005"), Dissolve, API.Text.GetUIString("UIAlliance053", GetWaitingTime()));
        else
            // "Leave the alliance? You can join another one after {0}."
            yield return new(GetLabel("003"), Leave, API.Text.GetUIString("UIAlliance051", GetWaitingTime()));
        if (IsLeader && player.DemiseTime > 0)
            yield return new(GetLabel("013"), CancelHandover);
        if (API.Role.GuildPosition > LeaderID)
            yield return new(GetLabel("004"), Resign, API.Text.GetUIString("UIAlliance_StepDown"));
    }

    /// <summary>Returns the actions with which a group's leader adds the member to the group or removes them.</summary>
    static IEnumerable<MemberAction> GetGroupActions(MemberBase member)
    {
        if (!LeadsGroup)
            yield break;
        if (API.DataService.Running<AllianceService>()?.IsInOwnGroup(member) == true)
            yield return new(GetLabel("011"), () => RemoveFromGroup(member.Name));
        // Members of another group can't be moved to this one.
        else if (member.GroupName.Length == 0)
            yield return new(GetLabel("001"), () => AddToGroup(member.Name));
    }

    /// <summary>
    /// Returns the actions for which the player needs an office: changing the member's office, handing over the
    /// leadership, and expelling the member.
    /// </summary>
    static IEnumerable<MemberAction> GetOfficeActions(MemberBase member)
    {
        if (IsLeader || API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_TABLE_MODIFY))
        {
            // Players can change only the offices of lower-ranking members.
            var ranksLower = GetRank(API.Role.GuildPosition) < GetRank(member.PositionID);
            yield return new(
                GetLabel("009"),
                () => API.UIService.Open<AllianceAssignService>(new AllianceAssignService.Arguments(member.Name)),
                IsAllowed: ranksLower
            );
            if (member.PositionID > LeaderID)
                yield return new(GetLabel("010"), () => RemoveFromOffice(member.Name), IsAllowed: ranksLower);
        }
        // The member who is already the next leader can't be chosen again.
        if (IsLeader && !member.IsNextLeader)
            yield return new(
                GetLabel("006"),
                () => BeginHandover(member.Name),
                API.Text.GetUIString("UIAlliance_HandOver", member.Name)
            );
        if (member.PositionID == MemberID && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_EXPEL_MEMBER))
            yield return new(
                GetLabel("002"),
                () => Expel(member.Name),
                API.Text.GetUIString("UIAlliance052", GetWaitingTime(), member.Name) // "Expel {1}? They can join…"
            );
    }

    static string GetLabel(string number) => API.Text.GetUIString("AllianceManager" + number);

    /// <summary>Returns the rank of an office. A lower number is a higher rank.</summary>
    internal static int GetRank(int office) =>
        Tables.Get<PositionConfSerializer>()?.GetPositionConfInfoByID(office)?.ColorLv ?? 5;

    /// <summary>Returns how long players must wait after leaving before they can join another alliance.</summary>
    static string GetWaitingTime() =>
        API.DataService.Running<WorldTrendDataService>()?.InPeaceWorld() != false
            // "{0} min"
            ? API.Text.GetUIString("TimeType7", API.Text.GetGameConfigString("PeaceEraGuildCD"))
            : API.Text.GetUIString("TimeType8", API.Text.GetGameConfigString("OtherEraGuildCD"), 0);
}

/// <summary>A button of the menu.</summary>
[Layout("MemberActionCell")]
public sealed class MemberActionCell : ScrollCellBase
{
    /// <summary>Raised with the <see cref="AllianceManager.MemberAction"/> that was clicked.</summary>
    public const int Chosen = 1001;

    [Child("Btn")]
    CButton mBtn = null!;

    [Child("Btn/Text")]
    CText mText = null!;

    /// <summary>The red button, which replaces the normal one for actions that can't be undone.</summary>
    [Child("Grave")]
    CButton mGrave = null!;

    [Child("Grave/Text")]
    CText mGraveText = null!;

    public override void Init()
    {
        base.Init();
        foreach (var button in new CButton[] { mBtn, mGrave })
            button.Clicked.Add(() => Raise(Chosen, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AllianceManager.MemberAction action)
            return;
        mText.text = action.Label;
        mGraveText.text = action.Label;
        mBtn.LooksDisabled = !action.IsAllowed;
        mGrave.LooksDisabled = !action.IsAllowed;
        var needsConfirmation = action.Question.Length > 0;
        mBtn.Owner.SetActive(!needsConfirmation);
        mGrave.Owner.SetActive(needsConfirmation);
    }
}

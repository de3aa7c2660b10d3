using static Ordovan.GameLogic.Manager.RolePropertyManager;
using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The menu of actions for a member. The arguments are the member, and 1 if the menu was opened from a group's list.
/// </summary>
[Layout("AllianceManager")]
public sealed class AllianceManager : IPanel
{
    /// <param name="Question">The text that the player must confirm first, or empty for actions that can be
    /// undone.</param>
    public sealed record MemberAction(string Label, Action Do, string Question = "", bool Ready = true);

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
    bool inGroup;

    public override void OnStart()
    {
        base.OnStart();
        mbtnShade.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        maxHeight = mFrame.Size.Y;
        mButtons.SetCellClass<MemberActionCell>();
        mButtons.On<MemberAction>(MemberActionCell.Chosen, action =>
        {
            if (!action.Ready)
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
        if (varStore?.GetObject(0) is not MemberBase member)
            return;
        (shownMember, inGroup) = (member, varStore.GetInt(1) == 1);
        mTitle.text = member.Name;
        ShowActions();
    }

    /// <summary>Updates the actions, because the member can have another office or group by now.</summary>
    /// <returns>False if the member has left the alliance.</returns>
    public bool Renew(IEnumerable<MemberBase> members)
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
        var actions = Actions(shownMember, inGroup).ToList();
        // Fit the frame to its buttons, up to the height in the layout.
        mFrame.Size = mFrame.Size with
        {
            Y = Math.Min(maxHeight, mFrame.Size.Y - mButtons.Box.Size.Y + actions.Count * ButtonStep),
        };
        mButtons.SetObjectsToFill(actions);
        mButtons.RefillCells();
    }

    /// <summary>Returns what the player can do about a member, which can be nothing.</summary>
    public static IEnumerable<MemberAction> Actions(MemberBase member, bool inGroup)
    {
        var name = new WideText(member.Name);
        var isSelf = member.Name == API.Role.Name;
        var isLeader = API.Role.GuildPosition == LeaderID;
        var isGroupLeader = API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_GROUP_MANAGER);
        if (isSelf && inGroup)
        {
            if (isGroupLeader)
                yield return new(
                    Label("012"),
                    () =>
                        Helper.Net.Send(
                            AllianceOrders.CS_GUILD_CLEAR_GROUP_MEMBER,
                            new WideText(API.Role.GuildPositionStr)
                        ),
                    API.Text.GetUIString("UIAlliance_DissolveGroup")
                );
            yield break;
        }
        if (isSelf)
        {
            if (isLeader)
                yield return new(
                    Label("005"),
                    () => Helper.Net.Send(AllianceOrders.CS_GUILD_DISMISS, name),
                    API.Text.GetUIString("UIAlliance053", Pause())
                );
            else
                yield return new(
                    Label("003"),
                    static () => Helper.Net.Send(AllianceOrders.CS_GUILD_QUIT),
                    API.Text.GetUIString("UIAlliance051", Pause())
                );
            if (isLeader && member.DemiseTime > 0)
                yield return new(Label("013"), static () => Helper.Net.Send(AllianceOrders.CS_GUILD_CANCEL_DEMISE));
            if (API.Role.GuildPosition > LeaderID)
                yield return new(
                    Label("004"),
                    static () => Helper.Net.Send(AllianceOrders.CS_GUILD_LEAVE_POS),
                    API.Text.GetUIString("UIAlliance_StepDown")
                );
            yield break;
        }
        if (isGroupLeader)
        {
            var isInOwnGroup =
                API.DataService.Running<AllianceService>()
                    ?.PositionName(member.GroupName)
                    .ContainsKey(API.Role.GuildPosition) == true;
            if (isInOwnGroup)
                yield return new(Label("011"), () => Helper.Net.Send(AllianceOrders.CS_GUILD_MOVE_OUT_GROUP, name));
            // Members of another group can't be moved to this one.
            else if (member.GroupName.Length == 0)
                yield return new(Label("001"), () => Helper.Net.Send(AllianceOrders.CS_GUILD_MOVE_TO_GROUP, name));
        }
        if (inGroup)
            yield break;
        if (isLeader || API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_TABLE_MODIFY))
        {
            // Players can change only the offices of lower-ranking members.
            var higher = Rank(API.Role.GuildPosition) < Rank(member.PositionID);
            yield return new(
                Label("009"),
                () => API.UIService.Open<AllianceAssignService>(VarStores.Of(name)),
                Ready: higher
            );
            if (member.PositionID > LeaderID)
                yield return new(
                    Label("010"),
                    () => Helper.Net.Send(AllianceOrders.CS_GUILD_EXPEL_POS, name),
                    Ready: higher
                );
        }
        // Not offered for the member who is already the successor.
        if (isLeader && !member.IsNextLeader)
            yield return new(
                Label("006"),
                () => Helper.Net.Send(AllianceOrders.CS_GUILD_DO_DEMISE, name),
                API.Text.GetUIString("UIAlliance_HandOver", member.Name)
            );
        if (member.PositionID == MemberID && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_EXPEL_MEMBER))
            yield return new(
                Label("002"),
                () => Helper.Net.Send(AllianceOrders.CS_GUILD_FIRE, name),
                API.Text.GetUIString("UIAlliance052", Pause(), member.Name)
            );

        static string Label(string number) => API.Text.GetUIString("AllianceManager" + number);
    }

    /// <summary>Returns the rank of an office. A lower number is a higher rank.</summary>
    internal static int Rank(int office) =>
        Tables.Get<PositionConfSerializer>()?.GetPositionConfInfoByID(office)?.ColorLv ?? 5;

    /// <summary>Returns how long players must wait after leaving before they can join another alliance.</summary>
    static string Pause() =>
        API.DataService.Running<WorldTrendDataService>()?.InPeaceWorld() != false
            ? API.Text.GetUIString("TimeType7", API.Text.GetGameConfigString("PeaceEraGuildCD"))
            : API.Text.GetUIString("TimeType8", API.Text.GetGameConfigString("OtherEraGuildCD"), 0);
}

[Layout("MemberActionCell")]
public sealed class MemberActionCell : ScrollCellBase
{
    public const int Chosen = 1001;

    [Child("Btn")]
    CButton mBtn = null!;

    [Child("Btn/Text")]
    CText mText = null!;

    /// <summary>The red button, used instead of the normal one for actions that can't be undone.</summary>
    [Child("Grave")]
    CButton mGrave = null!;

    [Child("Grave/Text")]
    CText mGraveText = null!;

    public override void Init()
    {
        base.Init();
        foreach (var button in (CButton[])[mBtn, mGrave])
            button.Clicked.Add(() => Raise(Chosen, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AllianceManager.MemberAction action)
            return;
        mText.text = mGraveText.text = action.Label;
        mBtn.LooksDisabled = mGrave.LooksDisabled = !action.Ready;
        var needsConfirmation = action.Question.Length > 0;
        mBtn.Owner.SetActive(!needsConfirmation);
        mGrave.Owner.SetActive(needsConfirmation);
    }
}

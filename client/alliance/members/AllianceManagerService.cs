namespace Ordovan.GameLogic.Service;

/// <summary>The window with the actions for a member, or for the player's own membership.</summary>
public sealed class AllianceManagerService : AllianceWindowService<AllianceManager>
{
    /// <summary>The member whose actions the window shows.</summary>
    /// <param name="IsInGroup">Whether the player has clicked the member in the list of a group.</param>
    public sealed record Arguments(MemberBase Member, bool IsInGroup);

    MemberBase? member;
    bool isInGroup;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is not { } arguments)
            return;
        (member, isInGroup) = arguments;
        // The available actions depend on the player's own office.
        Follow(RolePropertyManager.GUILDPOSTITON, ShowActions);
    }

    protected override void OnPanel(AllianceManager panel) => panel.On<MemberAction>(AllianceManager.Chosen, Run);

    protected override void OnShown(AllianceManager panel) => ShowActions();

    void ShowActions()
    {
        if (member is not null)
            Shown?.ShowActions(member.Name, [.. MemberAction.GetAll(member, isInGroup)]);
    }

    void Run(MemberAction action)
    {
        if (!action.IsAllowed)
        {
            API.CommonUI.ShowSystemText(API.Text.GetStringPlus(AllianceRefusals.NoRight));
            return;
        }
        RequestClose();
        if (action.Question.Length == 0)
            action.Do();
        // The actions depend on the player's own office, so the question closes if that changes.
        else
            SingleRequest.Ask(action.Label, action.Question, static () => API.Role.GuildPosition, action.Do);
    }

    /// <summary>
    /// Updates the actions, because the member can have another office or group by now. Closes the window if the member
    /// has left.
    /// </summary>
    public void OnMembers(List<MemberInfo> members)
    {
        member = members.Find(current => current.Name == member?.Name);
        if (member is null)
            RequestClose();
        else
            ShowActions();
    }
}

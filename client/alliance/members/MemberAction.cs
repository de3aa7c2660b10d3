namespace Ordovan.GameLogic.Service;

/// <summary>
/// An action that the player can take about a member, or about their own membership. Each is a button of the menu <see
/// cref="AllianceManager"/>.
/// </summary>
/// <param name="Label">The key of the button's text.</param>
/// <param name="Question">The text that the player must confirm first, or empty if the action needs no
/// confirmation.</param>
/// <param name="IsAllowed">Whether the player's office allows the action.</param>
public sealed record MemberAction(string Label, Action Do, string Question = "", bool IsAllowed = true)
{
    static bool IsLeader => API.Role.GuildPosition == AllianceOffices.Leader;

    static bool LeadsGroup => API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_GROUP_MANAGER);

    /// <summary>Returns the actions that the player can take about a member. There can be none.</summary>
    /// <param name="isInGroup">Whether the member is shown in the list of a group.</param>
    public static IEnumerable<MemberAction> GetAll(MemberBase member, bool isInGroup)
    {
        if (member.Name == API.Role.Name)
            return isInGroup ? GetForOwnGroup() : GetForOneself(member);
        var groupActions = GetForGroup(member);
        return isInGroup ? groupActions : groupActions.Concat(GetForOfficers(member));
    }

    static IEnumerable<MemberAction> GetForOwnGroup()
    {
        if (LeadsGroup)
            yield return new(
                "AllianceManager012", // "Dissolve my group"
                static () => Send(AllianceOrders.CS_GUILD_CLEAR_GROUP_MEMBER, API.Role.GuildPositionStr),
                API.Text.GetUIString("UIAlliance_DissolveGroup")
            );
    }

    static IEnumerable<MemberAction> GetForOneself(MemberBase player)
    {
        if (IsLeader)
            yield return new(
                "AllianceManager005", // "Dissolve the alliance"
                static () => Send(AllianceOrders.CS_GUILD_DISMISS, API.Role.Name),
                // "Dissolve the alliance? Everything it holds is lost: forts, famous cities, gold mines. You can join…"
                API.Text.GetUIString("UIAlliance053", GetWaitingTime())
            );
        else
            yield return new(
                "AllianceManager003", // "Leave the alliance"
                static () => Helper.Net.Send(AllianceOrders.CS_GUILD_QUIT),
                // "Leave the alliance? You can join another one after {0}."
                API.Text.GetUIString("UIAlliance051", GetWaitingTime())
            );
        if (IsLeader && player.DemiseTime > 0)
            yield return new(
                "AllianceManager013", // "Keep the leadership"
                static () => Helper.Net.Send(AllianceOrders.CS_GUILD_CANCEL_DEMISE)
            );
        if (API.Role.GuildPosition > AllianceOffices.Leader)
            yield return new(
                "AllianceManager004", // "Step down"
                static () => Helper.Net.Send(AllianceOrders.CS_GUILD_LEAVE_POS),
                API.Text.GetUIString("UIAlliance_StepDown")
            );
    }

    /// <summary>Returns the actions with which a group's leader adds the member to the group or removes them.</summary>
    static IEnumerable<MemberAction> GetForGroup(MemberBase member)
    {
        if (!LeadsGroup)
            yield break;
        if (API.DataService.Running<AllianceService>()?.IsInOwnGroup(member) == true)
            yield return new(
                "AllianceManager011", // "Remove from my group"
                () => Send(AllianceOrders.CS_GUILD_MOVE_OUT_GROUP, member.Name)
            );
        // Members of another group can't be moved to this one.
        else if (member.Group is null)
            yield return new(
                "AllianceManager001", // "Add to my group"
                () => Send(AllianceOrders.CS_GUILD_MOVE_TO_GROUP, member.Name)
            );
    }

    /// <summary>
    /// Returns the actions for which the player needs an office: changing the member's office, handing over the
    /// leadership, and expelling the member.
    /// </summary>
    static IEnumerable<MemberAction> GetForOfficers(MemberBase member)
    {
        if (API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_TABLE_MODIFY))
        {
            var ranksLower = AllianceService.RanksAbove(member.PositionID);
            yield return new(
                "AllianceManager009", // "Appoint"
                () => API.UIService.Open<AllianceAssignService>(new AllianceAssignService.Arguments(member.Name)),
                IsAllowed: ranksLower
            );
            if (member.PositionID > AllianceOffices.Leader)
                yield return new(
                    "AllianceManager010", // "Relieve"
                    () => Send(AllianceOrders.CS_GUILD_EXPEL_POS, member.Name),
                    IsAllowed: ranksLower
                );
        }
        // The member who is already the next leader can't be chosen again.
        if (IsLeader && !member.IsNextLeader)
            yield return new(
                "AllianceManager006", // "Hand over the leadership"
                () => Send(AllianceOrders.CS_GUILD_DO_DEMISE, member.Name),
                API.Text.GetUIString("UIAlliance_HandOver", member.Name)
            );
        if (member.PositionID == AllianceOffices.None && API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_EXPEL_MEMBER))
            yield return new(
                "AllianceManager002", // "Expel"
                () => Send(AllianceOrders.CS_GUILD_FIRE, member.Name),
                API.Text.GetUIString("UIAlliance052", GetWaitingTime(), member.Name) // "Expel {1}? They can join…"
            );
    }

    static void Send(AllianceOrders order, string value) => Helper.Net.Send(order, new WideText(value));

    /// <summary>Returns how long players must wait after leaving before they can join another alliance.</summary>
    static string GetWaitingTime() =>
        Wording.Duration(
            JoinRules.SecondsToWait(
                isPeace: API.DataService.Running<WorldTrendDataService>()?.InPeaceWorld() != false,
                static setting => API.Text.GetGameConfigInt(setting)
            )
        );
}

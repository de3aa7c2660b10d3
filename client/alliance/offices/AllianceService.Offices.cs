namespace Ordovan.GameLogic.Service;

// The offices and groups of the player's alliance.
public sealed partial class AllianceService
{
    /// <summary>Returns whether the player's own office ranks above another one, given by its id.</summary>
    public static bool RanksAbove(int office)
    {
        var offices = Tables.Get<PositionConfSerializer>();
        return AllianceOffices.RanksAbove(
            offices?.GetPositionConfInfoByID(API.Role.GuildPosition)?.ColorLv,
            offices?.GetPositionConfInfoByID(office)?.ColorLv
        );
    }

    /// <summary>Returns whether a member belongs to the group that the player leads.</summary>
    public bool IsInOwnGroup(MemberBase member) =>
        API.Role.GuildPosition != AllianceOffices.None && member.Group?.Id == API.Role.GuildPosition;

    /// <summary>
    /// Returns the name and the chat channel of the player's group, or null if they have none or are alone in it. A
    /// group has the name and the number of the office that leads it.
    /// </summary>
    public static (string Name, ChatTypeData Channel)? GetOwnGroup() =>
        WrittenOffice.Read(API.Role.GroupName) is { Id: var office }
            ? (
                API.ChatDataTool.PositionName(API.Role.GroupName, API.Role.GuildState),
                ChatTypeData.CHATROOMTYPE_NEW_GROUP_BEGIN + office
            )
            : null;
}

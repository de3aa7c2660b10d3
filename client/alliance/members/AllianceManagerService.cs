using static Ordovan.GameLogic.Manager.RolePropertyManager;

namespace Ordovan.GameLogic.Service;

/// <summary>The window with the actions for a member, or for the player's own membership.</summary>
public sealed class AllianceManagerService : AllianceWindowService<AllianceManager>
{
    /// <summary>The member whose actions the window shows.</summary>
    /// <param name="IsInGroup">Whether the player has clicked the member in the list of a group.</param>
    public sealed record Arguments(MemberBase Member, bool IsInGroup);

    // The available actions depend on the player's own office.
    protected override void OnStart(VarStore? varStore) => Follow(GUILDPOSTITON, () => Shown?.ShowActions());

    /// <summary>Updates the actions with a new list of members, and closes the window if the member has left.</summary>
    public void OnMembers(IEnumerable<MemberBase> members)
    {
        if (Shown?.Update(members) == false)
            Dismiss();
    }
}

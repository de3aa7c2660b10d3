using static Ordovan.GameLogic.Manager.RolePropertyManager;

namespace Ordovan.GameLogic.Service;

/// <summary>What the player can do about a member, or about his own place.</summary>
public sealed class AllianceManagerService : AllianceWindowService<AllianceManager>
{
    // Whoever loses his office meanwhile can no longer give it up.
    protected override void OnStart(VarStore? varStore) => Follow(GUILDPOSTITON, () => Shown?.ShowActions());

    /// <summary>The list of members has come anew.</summary>
    public void OnMembers(IEnumerable<MemberBase> members)
    {
        if (Shown?.Renew(members) == false) Dismiss();
    }
}

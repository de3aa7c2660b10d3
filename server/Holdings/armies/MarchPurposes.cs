using Common;
using Server.World;
using static Common.MarchType;

namespace Server.Holdings;

/// <summary>The purposes of marches, and what they mean for the rules.</summary>
public static class MarchPurposes
{
    /// <summary>Returns whether an army that marches for this purpose attacks the place where it arrives.</summary>
    public static bool IsAttack(this MarchType purpose) => purpose is PURPOSE_TYPE_FIGHT or PURPOSE_TYPE_STORM;

    /// <param name="army">The march or the stay of an army.</param>
    public static bool IsAttack(this IPurpose army) => army.Purpose.IsAttack();
}

namespace Common;

/// <summary>The text keys of refusals that several windows and features about alliances share.</summary>
public static class AllianceRefusals
{
    public const string NoAlliance = "AllianceActivityPanel001"; // "You have no alliance."

    /// <summary>The player's office doesn't include the right for the action.</summary>
    public const string NoRight = "UIAlliance_NoRight";

    /// <summary>The alliance that the player has chosen doesn't exist any more.</summary>
    public const string Gone = "UIAlliance_Gone";

    public const string NoMember = "UIAlliance_NoMember"; // "This lord is no longer a member."
    public const string NotPossible = "UIAlliance_NoTie"; // "This isn't possible with that alliance now."

    /// <summary>The relation between two alliances can't change, because they are at war.</summary>
    public const string AtWar = "UIAlliance_AtWar";

    public const string BadName = "AlliancePanel1"; // "This name cannot be used."
    public const string BadShortName = "AlliancePanel9"; // "This short name cannot be used."
}

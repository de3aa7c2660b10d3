namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until alliances have activities.</summary>
public sealed class AllianceActivityPanelService : ShellService
{
    /// <summary>The place of an activity in its list; 0 when it has none.</summary>
    public static int GetActivityIndex(string mainID) => 0;
}

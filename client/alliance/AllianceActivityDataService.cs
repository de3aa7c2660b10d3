namespace Ordovan.GameLogic.Service;

/// <summary>A shell: answers empty until alliances have activities.</summary>
public sealed class AllianceActivityDataService : ShellService
{
    public AllianceActivity? GetAllianceActivity(int id) => null;
}

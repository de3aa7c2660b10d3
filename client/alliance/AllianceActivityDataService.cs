namespace Ordovan.GameLogic.Service;

public sealed class AllianceActivityDataService : ShellService
{
    public AllianceActivity? GetAllianceActivity(int id) => null;
}

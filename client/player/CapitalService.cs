namespace Ordovan.GameLogic.Service;

public sealed class CapitalService : ShellService
{
    public int Silver => 0;
}

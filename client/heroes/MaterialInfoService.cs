namespace Ordovan.GameLogic.Service;

public sealed class MaterialInfoService : ShellService
{
    public int GetMaterialCardCount(string strID) => 0;
}

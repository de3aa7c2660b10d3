namespace Ordovan.GameLogic.Service;

public sealed class HeroCardInfoPanelService : ShellService
{
    public void EquipDataChange(VarStore varStore) { }
}

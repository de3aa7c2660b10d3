namespace Ordovan.GameLogic.Manager;

public sealed class SystemSettingManager
{
    public int BoatType => 0;
    public void Init() { }
    public bool GetViewDistance() => false;
}

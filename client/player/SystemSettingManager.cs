namespace Ordovan.GameLogic.Manager;

public sealed class SystemSettingManager
{
    public void Init() { }
    public bool GetViewDistance() => false;
}

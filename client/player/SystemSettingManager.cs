namespace Ordovan.GameLogic.Manager;

public sealed class SystemSettingManager
{
}

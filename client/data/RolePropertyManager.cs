namespace Ordovan.GameLogic.Manager;

public sealed class RolePropertyManager
{
    public bool Inited => false;
    public void Destroy() { }
}

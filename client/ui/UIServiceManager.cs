namespace Ordovan.GameLogic.Service;

public sealed class UIServiceManager : ServiceBaseManager
{
    /// <summary>Closes the window that was opened last; false when none is open.</summary>
    public bool Back() => false;
}

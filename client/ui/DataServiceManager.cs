/*
 * Inherits the service life cycle; its login and entry calls do nothing.
 */
namespace Ordovan.GameLogic.Service;

public sealed class DataServiceManager : ServiceBaseManager
{
    public void LoginOpen() { }
    public void LoginClose() { }
    public void CloseEntryService() { }
}

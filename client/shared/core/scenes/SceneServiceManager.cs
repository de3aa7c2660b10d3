namespace Ordovan.GameLogic.Service;

/// <summary>The manager that opens and closes the service of each scene.</summary>
public sealed class SceneServiceManager : ServiceBaseManager;

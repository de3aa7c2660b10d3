namespace Ordovan.GameLogic.Service;

/// <summary>Holds the service of the scene that is shown.</summary>
public sealed class SceneServiceManager : ServiceBaseManager;

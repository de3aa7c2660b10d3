namespace Ordovan.GameLogic.Service;

/// <summary>Holds the service of the current scene.</summary>
public sealed class SceneServiceManager : ServiceBaseManager;

namespace Ordovan.GameLogic.Service;

/// <summary>The service of the current scene.</summary>
public sealed class SceneServiceManager : ServiceBaseManager;

namespace Ordovan.GameLogic.Service;

/// <summary>One service for each scene.</summary>
public sealed class SceneServiceManager : ServiceBaseManager;

namespace Ordovan.GameLogic.Service;

public sealed class WorldSceneService : BaseService;

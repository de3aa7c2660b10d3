namespace Ordovan.GameLogic.Service;

public sealed class FightSceneService : BaseService;

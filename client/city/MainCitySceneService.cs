namespace Ordovan.GameLogic.Service;

public sealed class MainCitySceneService : BaseService;

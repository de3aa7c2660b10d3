namespace Ordovan.GameLogic.Service;

public sealed class LoginSceneService : BaseService;

/*
 * Adds nothing to BaseService, so all its behaviour is inherited.
 */
namespace Ordovan.GameLogic.Service;

public sealed class CreatePowerSceneService : BaseService;

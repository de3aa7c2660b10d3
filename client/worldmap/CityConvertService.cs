/*
 * Takes all its behaviour from ShellService and adds no members.
 */
namespace Ordovan.GameLogic.Service;

public sealed class CityConvertService : ShellService;

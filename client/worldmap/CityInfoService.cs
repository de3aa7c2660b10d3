/*
 * Reports no main city: MainCity is null, which callers must handle.
 */
namespace Ordovan.GameLogic.Service;

public sealed class CityInfoService : ShellService
{
    public City? MainCity => null;
}

namespace Ordovan.GameLogic.Service;

/// <summary>Not in use: <see cref="ReleaseOption"/> under other names.</summary>
public enum CityDeclareEnum
{
    Cancel = -1,
    Unable = 0,
    OK = 1,
}

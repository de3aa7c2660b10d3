namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class GeneralInfoService
{
    public List<General> GetHandBookBySoldierType(int type) => GetGeneralsBySoldierType(type, GetHandBookCards);

    public List<General> GetHandBookByColor(int color) =>
        GetGeneralsByColor(color, GetHandBookCards, filterNewWorld: true);

    public List<General> GetMetrialBookByColor(int color) =>
        GetGeneralsByColor(color, GetMetialBookCards, filterNewWorld: false);
}

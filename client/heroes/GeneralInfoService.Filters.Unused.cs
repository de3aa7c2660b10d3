using static Ordovan.GameLogic.Manager.HeroManager;

namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class GeneralInfoService
{
    public List<General> GetGeneralByColor(int color) => [.. GetGeneralAll().Where(hero => hero.nColor == color)];

    /// <summary>
    /// Returns the heroes who lead these soldiers. The filter says whether they must be busy or available.
    /// </summary>
    /// <param name="SoldierTypeGroup">The class of the soldiers. With the filters InArmy and NoArmy, -1 stands for all
    /// classes.</param>
    public List<General> GetGeneralBySoldierType(int SoldierTypeGroup, General.SoldierType type)
    {
        const int allTypes = -1;
        Func<General, bool>? test = type switch
        {
            General.SoldierType.InArmy => hero =>
                GetDutyText(hero) is not null && (SoldierTypeGroup == allTypes || hero.nSoldier == SoldierTypeGroup),
            General.SoldierType.NoArmy => hero =>
                GetDutyText(hero) is null && (SoldierTypeGroup == allTypes || hero.nSoldier == SoldierTypeGroup),
            General.SoldierType.AllSolierType => hero => hero.nSoldier == SoldierTypeGroup,
            _ => null,
        };
        if (test is not null)
            return [.. GetGeneralAll().Where(test)];
        LogHelper.LogError("General.SoldierType is Error!");
        return [];
    }

    public bool GernalsHasSoldierType(string soldierID) => GernalsCanUseSoldierType(soldierID).Count > 0;

    public List<General> GernalsCanUseSoldierType(string soldierID) =>
        SortBestFirst(Owned.Where(hero => HeroSoldierDataService.CanUseManual(hero, soldierID)));

    public List<General> GetSoldierUpgrade(General mine, int soldierLvType) =>
        HeroSoldierDataService.FindTeachers(mine, soldierLvType);

    public sealed partial class HeroFilterClass
    {
        public HeroFilterClass(
            General.SoldierType soldierType,
            int color,
            General_State_Filter state,
            HeroAssistDef.AssistJobType job
        )
            : this([soldierType], [color], [state], [job]) { }
    }
}

namespace Ordovan.GameLogic.Net;

// Members that nothing calls yet.
public partial class General
{
    /// <summary>The highest number of stars with which a hero could get another one.</summary>
    const int LastStage = 4;

    public bool bFlag;

    /// <summary>
    /// Whether the hero's soldiers are cavalry. This depends on what they have been upgraded to, not on their original
    /// type.
    /// </summary>
    public bool IsCavalry =>
        (
            Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(nSoldierLvType) is { } line
                ? Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierType(line.SubType)
                : nSoldier
        ) == (int)SoldierType.SoldierType1;

    /// <summary>Whether the hero could get another star if that took a second card of the same hero.</summary>
    public bool CanPromote =>
        nStage <= LastStage
        && API.DataService.StateRunning<MaterialInfoService>()
        && API.DataService.Running<MaterialInfoService>()!.GetMaterialCardCount(strID) > 0;
}

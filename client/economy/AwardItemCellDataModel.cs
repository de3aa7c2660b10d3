/*
 * Hands back the caller's own list unchanged, or a new empty one for null, without reading the
 * reward ids.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>What rewards hold, by their ids.</summary>
public static class AwardItemCellDataModel
{
    public static List<AwardItemCellData> GetAwardItemCellData(List<string> strAwardList, List<AwardItemCellData>? list, bool combineItemNum)
    {
        Shell.Note("The contents of rewards");
        return list ?? [];
    }
}

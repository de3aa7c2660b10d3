/*
 * Marks a line as spoken, the opposite of a choosable option.
 */
namespace Ordovan.GameLogic.Service;

// Older names.
public sealed partial record DailyAffairsItemData
{
    public bool bHistory => !CanChoose;
}

namespace Ordovan.GameLogic.Service;

public sealed partial record DailyAffairsItemData
{
    public bool bHistory => !CanChoose;
}

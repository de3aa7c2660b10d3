namespace Ordovan.GameLogic.Service;

public sealed partial class GuideDataService
{
    void SetStage(bool on) { }
    void ClearCreatArmy() { }
    void OnCreateArmy(GuidestepInfo step) { }
}

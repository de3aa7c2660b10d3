namespace Ordovan.GameLogic.Service;

// Members that nothing calls.
public sealed partial class AllianceActivityDataService
{
    static void OnBlackPropChange() => MapCurtainService.Update();
}

/*
 * Wraps two region actions as callbacks whose argument, even null, is ignored.
 */
namespace Ordovan.GameLogic.UI;

public sealed partial class CreatPowerPanel
{
    void ToggleMsgOkCallBack1(VarStore? varStore) => FoundCityInRegion();

    void ToggleMsgOkCallBack2(VarStore? varStore) => SelectBestRegion();
}

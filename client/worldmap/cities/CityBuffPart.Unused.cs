/*
 * Forwards each call, with its argument unchanged, to the method that adds the buff lines; a null
 * area or buff object adds none.
 */
namespace Ordovan.GameLogic.UI;

// Older names.
public sealed partial class CityBuffPart
{
    void GetCityStaticBuff(Area? area) => AddLandBuffs(area);

    void GetCapureBuff(int areaId) => AddCaptureBuffs(areaId);

    void GetGainBuff(BuffObject? obj) => AddBuffs(obj);
}

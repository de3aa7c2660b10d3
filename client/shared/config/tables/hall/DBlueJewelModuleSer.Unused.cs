/*
 * Finds the row of hall gifts that holds a given reward id, one column per method, by exact string
 * comparison; the key is passed as an argument, so the static lambdas capture nothing.
 */
namespace Ordovan.GameLogic.Xml.Serializer;

// Members that nothing calls yet.
public sealed partial class DBlueJewelModuleSer
{
    public DBlueJewelModuleInfo? GetByNewHandAwardId(string newhandawardid) =>
        mArrays.First(newhandawardid, static (row, key) => row.NewHandAwardId == key);

    public DBlueJewelModuleInfo? GetByNewHandAwardIdForQQ(string newhandawardidforqq) =>
        mArrays.First(newhandawardidforqq, static (row, key) => row.NewHandAwardIdForQQ == key);

    public DBlueJewelModuleInfo? GetByEverydayIdForQQ(string everydayidforqq) =>
        mArrays.First(everydayidforqq, static (row, key) => row.EverydayIdForQQ == key);
}

/*
 * Exposes the fields of the current arguments, read afresh on each access, and two handlers that
 * both just ask the server again through AskForBuffs.
 */
namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class PlayerBuffPanelService
{
    static BufferSerializer? tempSerializer => Tables.Get<BufferSerializer>();

    PlayerInfoHelper.InfoType mInfoType => arguments.Type;
    int mDataX => arguments.X;
    int mDataY => arguments.Y;
    PlaceKind mCurrentShowType => arguments.CityKind;

    void OnConfigLoadHanlder(string name, object? table, VarStore? args) => AskForBuffs();

    void QueryCityInfo() => AskForBuffs();
}
